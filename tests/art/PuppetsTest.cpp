#include "engine/pictures/Armature.h"
#include "engine/services/Value.h"
#include "tests/art/Workshop.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <random>
#include <set>
#include <sstream>

namespace {
namespace fs = std::filesystem;
using Workshop::read;

// Width and height stand at fixed places of a PNG file.
std::pair<int, int> pictureSize(const fs::path& file) {
    std::string data = read(file);
    auto number = [&](size_t at) {
        int n = 0;
        for (size_t i = at; i < at + 4 && i < data.size(); ++i)
            n = n * 256 + static_cast<unsigned char>(data[i]);
        return n;
    };
    return {number(16), number(20)};
}

struct Puppets : testing::Test {
    static inline std::map<std::string, std::map<std::string, int>> lengths; // figure kind, movement, frames

    static void SetUpTestSuite() {
        for (const char* pattern :
             {"image/animation/hero/*", "image/head/*", "image/npc/*", "image/common/fight/head/*"})
            Workshop::make(pattern);
        std::ifstream in("res/movements.txt");
        for (std::string line, kind, movement; std::getline(in, line);) {
            std::istringstream words(line);
            int frames;
            if (words >> kind >> movement >> frames && kind[0] != '#') lengths[kind][movement] = frames;
        }
    }

    static void expectFigure(const std::string& name, const std::string& kind) {
        SCOPED_TRACE(name);
        std::string base = (Workshop::Made / "image/animation/hero" / name).string();
        ASSERT_TRUE(Armatures::load(base + ".pvr.ccz", base + ".plist", base + ".xml"));
        Armature figure(name);
        EXPECT_GT(figure.size().height, 80);
        EXPECT_LT(figure.size().height, 190);
        ASSERT_FALSE(lengths[kind].empty());
        for (auto& [movement, frames] : lengths[kind])
            EXPECT_EQ(figure.movementLength(movement), frames) << movement;

        // What plays in a loop ends as it began.
        Value skeleton = Value::parse(read(base + ".xml"))["armatures"][name];
        for (const char* movement : {"wait", "walk"})
            for (auto& [bone, track] : skeleton["movements"][movement]["tracks"].fields()) {
                const Value &first = track[0], &last = track[track.size() - 1];
                EXPECT_NEAR(first[1].toReal(), last[1].toReal(), 0.5) << movement << " " << bone;
                EXPECT_NEAR(first[2].toReal(), last[2].toReal(), 0.5) << movement << " " << bone;
                double turn = std::remainder(first[3].toReal() - last[3].toReal(), 360);
                EXPECT_NEAR(turn, 0, 0.8) << movement << " " << bone;
            }
    }
};

TEST_F(Puppets, HaveEveryPictureAndMovementThatTheTablesName) {
    struct Picture {
        std::string path;
        std::pair<int, int> size;
    };
    for (const Value& row : Value::parse(read("res/tables/c_hero_view.json"))["records"].items()) {
        std::string name = row[0].text();
        for (const Picture& picture : {Picture{"image/head/hero/r_", {140, 140}},
                                       {"image/head/r_", {140, 140}},
                                       {"image/common/fight/head/h_", {130, 130}},
                                       {"image/npc/npc_", {160, 170}}})
            EXPECT_EQ(pictureSize(Workshop::Made / (picture.path + name + ".png")), picture.size)
                << picture.path << name;
        std::string kind = name == "muren" || name == "meinv" ? "dummy" : "hero";
        if (name == "zhouyu") {
            expectFigure("zhouyu1", kind);
            expectFigure("zhouyu2", kind);
        } else
            expectFigure(name, kind);
    }
    std::set<std::string> actors;
    for (const Value& row : Value::parse(read("res/tables/c_skill_view.json"))["records"].items())
        if (row[2].isText()) actors.insert(row[2].text());
    for (const std::string& actor : actors) {
        bool stages = actor == "diaochan_skill_cqyw" || actor == "weiyan_skill_crzw";
        std::string kind = stages ? "stages" : actor.ends_with("_b") ? "active" : "skill";
        if (actor.starts_with("zhouyu")) {
            expectFigure(actor + "1", kind);
            expectFigure(actor + "2", kind);
        } else
            expectFigure(actor, kind);
    }
}

TEST_F(Puppets, ComeOutAlikeEachTime) {
    fs::path again = fs::temp_directory_path() / ("puppets" + std::to_string(std::random_device{}()));
    for (const char* pattern :
         {"image/animation/hero/guanyu*", "image/animation/buff/zhuoshao*", "sound/ui_hero_*"})
        Workshop::make(pattern, again);
    for (auto& entry : fs::recursive_directory_iterator(again))
        if (entry.is_regular_file() && entry.path().filename() != ".art") {
            EXPECT_EQ(read(entry.path()), read(Workshop::Made / fs::relative(entry.path(), again)))
                << entry.path();
        }
    fs::remove_all(again);
}
} // namespace
