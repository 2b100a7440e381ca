#include "art/Art.h"
#include "art/puppets/Skeleton.h"
#include "art/puppets/Stance.h"

#include <filesystem>
#include <set>

namespace {
// The lamp behind the oiled paper screen, its light coloured a little by the figure before it.
void screen(Canvas& c, const Hero& h) {
    double w = c.width(), t = c.height();
    Colour tone = dye(h.dress.main).mix(rgb(0x6a2a12), 0.45);
    c.fill(c.whole(), Paint::paper(Random::hash(h.name) % 700, 60));
    c.fill(c.whole(), Paint::radial({w * 0.56, t * 0.42}, w * 0.86,
                                    {{0, rgb(0xfff0bf).with(0.85)},
                                     {0.32, rgb(0xf6c568).with(0.8)},
                                     {0.66, tone.mix(rgb(0xb8551c), 0.35).with(0.88)},
                                     {1, tone.darker(0.72).with(0.97)}}));
}

// The battle figure and its skills share their parts, but each has files of its own.
void animations(Jobs& jobs, const Hero& h, const std::set<std::string>& skills,
                const std::map<std::string, std::vector<Length>>& lengths) {
    struct Figure {
        std::string name;
        std::vector<Length> lengths;
        bool skill, grand;
    };
    auto of = [&](const char* group) { return lengths.at(group); };
    std::vector<Figure> figures{{h.name, of(h.wooden() || h.name == "meinv" ? "dummy" : "hero"), false, false}};
    std::string hero = h.name, look;
    if (hero == "zhouyu1" || hero == "zhouyu2") look = hero.back(), hero.pop_back();
    for (const std::string& skill : skills) {
        if (!skill.starts_with(hero + "_skill")) continue;
        bool stages = skill == "diaochan_skill_cqyw" || skill == "weiyan_skill_crzw";
        figures.push_back({skill + look, of(stages ? "stages" : "skill"), true, !skill.ends_with("_b")});
    }
    std::vector<std::string> paths;
    std::string inputs = h.line, folder = "image/animation/hero/";
    for (const Figure& f : figures) {
        for (const char* ending : {".pvr.ccz", ".plist", ".xml"}) paths.push_back(folder + f.name + ending);
        for (const Length& l : f.lengths)
            inputs += l.movement + std::to_string(l.frames) + "," + std::to_string(l.blow);
    }
    jobs.files(
        paths,
        [=](const std::string& out) {
            PuppetSet set(h);
            std::string base = out + folder;
            set.atlas().saveSet(base + h.name);
            for (const Figure& f : figures) {
                auto moves = f.skill ? skillMoves(h, f.lengths, f.grand) : battleMoves(h, f.lengths);
                saveSkeleton(base + f.name, {set.armature(f.name, moves)});
                for (const char* ending : {".pvr.ccz", ".plist"})
                    if (f.skill)
                        std::filesystem::copy_file(base + h.name + ending, base + f.name + ending,
                                                   std::filesystem::copy_options::overwrite_existing);
            }
        },
        inputs);
}

const Family figures(__FILE__, [](Jobs& jobs) {
    auto lengths = readMovements(jobs.resources());
    std::set<std::string> skills;
    for (const Row& row : readTable(jobs.resources(), "c_skill_view"))
        if (!row.at("actor").empty()) skills.insert(row.at("actor"));
    for (const Hero& h : readHeroes(jobs.resources())) {
        if (h.name == "adviser") break; // from here on they only speak
        if (h.name != "zhouyu") animations(jobs, h, skills, lengths);
        // zhouyu1 and zhouyu2 are two looks of one figure on the battlefield only.
        if (h.name == "zhouyu1" || h.name == "zhouyu2") continue;
        for (const char* folder : {"image/head/hero/r_", "image/head/r_"})
            jobs.picture(
                folder + h.name, 140, 140,
                [h](Canvas& c) {
                    // The frame in the colour of its quality lies behind the portrait and shows round it.
                    Path field = Path().roundRect(9, 9, 122, 122, 6);
                    c.clip(field);
                    screen(c, h);
                    body::drawBust(c, h, 69, 80, 0.9);
                    c.innerShadow(field, 12, 0, palette::darkLacquer.with(0.75));
                },
                h.line);
        jobs.picture(
            "image/common/fight/head/h_" + h.name, 130, 130,
            [h](Canvas& c) {
                c.push();
                c.clip(Path().circle(65, 65, 62));
                screen(c, h);
                body::drawBust(c, h, 63, 74, 0.94);
                c.innerShadow(Path().circle(65, 65, 62), 10, 0, palette::darkLacquer.with(0.8));
                c.pop();
            },
            h.line);
        jobs.picture(
            "image/npc/npc_" + h.name, 160, 170,
            [h](Canvas& c) {
                c.move(80, 168);
                c.scale(0.88, 0.88);
                body::draw(c, h, stance(h));
            },
            h.line);
    }
});
} // namespace
