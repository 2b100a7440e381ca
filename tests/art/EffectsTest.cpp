#include "engine/pictures/Armature.h"
#include "engine/services/Value.h"
#include "tests/art/Workshop.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <set>
#include <sstream>

namespace {
namespace fs = std::filesystem;
using Workshop::read;

struct Length {
    std::string movement;
    int frames = 0;
    bool loop = false;
};

struct Effects : testing::Test {
    static inline std::map<std::string, std::vector<Length>> lengths; // as written for the workshop
    static inline std::map<std::string, fs::path> skeletons;          // by the figures in them

    static void SetUpTestSuite() {
        for (const char* part : {"effect", "skill", "buff", "sb"})
            Workshop::make("image/animation/" + std::string(part) + "/*");
        std::ifstream in("res/movements.txt");
        for (std::string line; std::getline(in, line);) {
            std::istringstream words(line);
            std::string figure, last;
            Length length;
            if (!(words >> figure >> length.movement >> length.frames) || figure[0] == '#') continue;
            length.loop = words >> last && last == "loop";
            lengths[figure].push_back(length);
        }
        for (auto& entry : fs::recursive_directory_iterator(Workshop::Made / "image/animation"))
            if (entry.path().extension() == ".xml" && entry.path().parent_path().filename() != "hero")
                for (auto& [name, figure] : Value::parse(read(entry.path()))["armatures"].fields())
                    skeletons[name] = entry.path();
    }

    // The engine reads it, every picture is in the atlas, and it moves for as long as battles and screens wait.
    static void expectFigure(const std::string& name, const std::string& atlas,
                             const std::vector<Length>& moves) {
        SCOPED_TRACE(name);
        ASSERT_TRUE(skeletons.count(name)) << "nobody has drawn it in art/effects";
        std::string base = (Workshop::Made / "image/animation" / atlas).string();
        Value frames = Value::parse(read(base + ".plist"))["frames"];
        ASSERT_GT(frames.fields().size(), 0u) << atlas;
        for (const Value& bone : Value::parse(read(skeletons[name]))["armatures"][name]["bones"].items())
            EXPECT_TRUE(bone["frame"].isAbsent() || frames[bone["frame"].text()].isList())
                << bone["frame"].text() << " in " << atlas;
        ASSERT_TRUE(Armatures::load(base + ".pvr.ccz", base + ".plist", skeletons[name].string()));
        Armature figure(name);
        for (const Length& length : moves)
            EXPECT_EQ(figure.movementLength(length.movement), length.frames) << length.movement;
    }
};

TEST_F(Effects, ExistForEveryRowThatNamesOne) {
    std::set<std::string> strikes, buffs;
    for (const Value& row : Value::parse(read("res/tables/c_skill_view.json"))["records"].items())
        for (size_t column : {3, 4, 6, 7, 8, 10}) {
            std::istringstream names(row[column].text());
            for (std::string name; std::getline(names, name, '|');)
                // A scripted one is made of the halberd's phantoms.
                strikes.insert(name.find("Movie") == std::string::npos ? name : "skill_lvbu_zskw");
        }
    for (const Value& row : Value::parse(read("res/tables/c_buffer_view.json"))["records"].items())
        if (row[5].isText()) buffs.insert(row[5].text());
    ASSERT_GT(strikes.size(), 20u);
    ASSERT_GT(buffs.size(), 20u);
    for (const std::string& name : strikes)
        expectFigure(name, "skill/" + name, lengths[lengths.count(name) ? name : "strike"]);
    for (const std::string& name : buffs)
        expectFigure(name, "buff/" + name, lengths[lengths.count(name) ? name : "buff"]);
}

TEST_F(Effects, ExistForAllThatScreensPlay) {
    // Skeletons that share the atlas of another; the rest have one of their own name.
    const std::pair<const char*, const char*> shared[] = {{"ui_logo_", "ui_logo"},
                                                          {"ui_home_btn_", "ui_home_btn"},
                                                          {"ui_home_view_", "ui_home_view"},
                                                          {"ui_suit_upgrade_", "ui_suit_upgrade"},
                                                          {"ui_upgrade_star_", "ui_upgrade_star"},
                                                          {"ui_qiyu_baoxiang", "ui_qiyu_baoxiang_libao_zhaomu"},
                                                          {"ui_qiyu_libao", "ui_qiyu_baoxiang_libao_zhaomu"},
                                                          {"ui_qiyu_zhaomu", "ui_qiyu_baoxiang_libao_zhaomu"},
                                                          {"ui_tower_box_", "ui_box"},
                                                          {"ui_fight_vs_", "ui_fight_vs"},
                                                          {"ui_fight_hero_type_", "ui_fight_hero_type"},
                                                          {"ui_manor_", "ui_manor"},
                                                          {"ui_ring_", "ui_ring_effect"},
                                                          {"ui_shop_", "ui_shop"}};
    for (auto& [name, skeleton] : skeletons) {
        std::string part = skeleton.parent_path().filename().string(), file = skeleton.stem().string();
        if (part != "effect" && part != "sb") continue;
        for (auto& [start, atlas] : shared)
            if (file.starts_with(start)) file = atlas;
        expectFigure(name, part + "/" + file, lengths[name]);
    }
    for (auto& [figure, moves] : lengths)
        EXPECT_TRUE(figure.find('_') == std::string::npos || skeletons.count(figure)) << figure;
}

// The step from the last picture to the first must not be larger than others in the same movement.
TEST_F(Effects, CloseTheirLoopsWithoutAJump) {
    using Pose = std::vector<double>;
    auto poseAt = [](const Value& track, double frame) {
        Pose pose{0, 0, 0, 1, 1, 1};
        size_t next = 0;
        while (next < track.size() && track[next][0].toReal() <= frame) ++next;
        if (track.size() == 0) return pose;
        const Value &a = track[next ? next - 1 : 0], &b = track[std::min(next, track.size() - 1)];
        double from = a[0].toReal(), to = b[0].toReal(),
               share = to > from ? std::max(0.0, (frame - from) / (to - from)) : 0;
        for (size_t i = 0; i < pose.size(); ++i) {
            double u = a[i + 1].toReal(pose[i]), v = b[i + 1].toReal(pose[i]);
            pose[i] = u + (v - u) * share;
        }
        return pose;
    };
    // How far the eye is startled: movement counts as much as there is to be seen of it.
    auto step = [](const Pose& a, const Pose& b) {
        double turn = std::abs(std::remainder(a[2] - b[2], 360));
        return std::min(a[5], b[5]) *
                   (std::hypot(a[0] - b[0], a[1] - b[1]) + turn / 4 + 40 * std::abs(a[3] - b[3])) +
               40 * std::abs(a[5] - b[5]);
    };
    for (auto& [name, skeleton] : skeletons) {
        std::string kind = lengths.count(name)                           ? name
                           : skeleton.parent_path().filename() == "buff" ? "buff"
                                                                         : "strike";
        for (const Length& length : lengths[kind]) {
            if (!length.loop) continue;
            Value tracks =
                Value::parse(read(skeleton))["armatures"][name]["movements"][length.movement]["tracks"];
            // Things that go round may take each other's places.
            std::map<std::string, std::vector<Pose>> beginnings;
            auto picture = [](const std::string& bone) { return bone.substr(0, bone.rfind('_')); };
            for (auto& [bone, track] : tracks.fields()) beginnings[picture(bone)].push_back(poseAt(track, 0));
            for (auto& [bone, track] : tracks.fields()) {
                double largest = 2, seam = 1e9;
                for (int f = 1; f < length.frames; ++f)
                    largest = std::max(largest, step(poseAt(track, f - 1), poseAt(track, f)));
                for (const Pose& first : beginnings[picture(bone)])
                    seam = std::min(seam, step(poseAt(track, length.frames - 1), first));
                EXPECT_LE(seam, largest * 1.5) << name << " " << bone;
            }
        }
    }
}
} // namespace
