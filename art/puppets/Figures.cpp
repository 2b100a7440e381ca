/*
 * Turns the hero list and the skill table into jobs for the portraits and animation sets of the
 * figures. The registered function reads the movement lengths and the skills' elements first, then
 * walks the heroes and hands both to animations, which queues a battle set and one set for each
 * skill that belongs to the hero. Portraits with a ground share screen, and the pictures pass
 * h.line as the inputs of their job.
 */
#include "art/Art.h"
#include "art/puppets/PuppetSet.h"
#include "art/puppets/Stance.h"

#include <map>

namespace {
// The lamp behind the oiled paper screen, its light coloured a little by the figure before it.
void screen(Canvas& c, const Hero& h) {
    double w = c.width(), t = c.height();
    Colour tone = dye(h.dress.main).mix(rgb(0x6a2a12), 0.45);
    // The paper's number, 0 to 699, comes from the hero's name, so a hero keeps its paper wherever
    // it stands in the list.
    c.fill(c.whole(), Paint::paper(double(Random::hash(h.name) % 700), 60));
    c.fill(c.whole(), Paint::radial({w * 0.56, t * 0.42}, w * 0.86,
                                    {{0, rgb(0xfff0bf).with(0.85)},
                                     {0.32, rgb(0xf6c568).with(0.8)},
                                     {0.66, tone.mix(rgb(0xb8551c), 0.35).with(0.88)},
                                     {1, tone.darker(0.72).with(0.97)}}));
}

using Movements = std::map<std::string, std::vector<Length>>;

// An animation set: the figure in battle, or one of its skills with the light of its element.
void animation(Jobs& jobs, const Hero& h, const std::string& name, const std::string& element,
               const std::vector<Length>& lengths) {
    std::string base = "image/animation/hero/" + name, inputs = h.line + element;
    // Frames and blows join the hero's line and the element in the inputs, so a changed length
    // gives a different string.
    for (const Length& l : lengths)
        inputs += " " + l.movement + std::to_string(l.frames) + "," + std::to_string(l.blow);
    jobs.files(
        {base + ".pvr.ccz", base + ".plist", base + ".xml"},
        [=](const std::string& out) {
            PuppetSet set(h, element);
            set.atlas().saveSet(out + base);
            // An empty element marks the figure's own battle set; skills arrive here with one.
            auto moves =
                element.empty() ? battleMoves(h, lengths) : skillMoves(h, lengths, !name.ends_with("_b"));
            saveSkeleton(out + base, {set.armature(name, moves)});
        },
        inputs);
}

void animations(Jobs& jobs, const Hero& h, const std::map<std::string, std::string>& skills,
                const Movements& lengths) {
    animation(jobs, h, h.name, "", lengths.at(h.wooden() || h.name == "meinv" ? "dummy" : "hero"));
    std::string hero = h.name, look;
    // zhouyu1 becomes zhouyu with look 1, so both looks find the skills listed under zhouyu and
    // write them with their digit at the end of the name.
    if (hero == "zhouyu1" || hero == "zhouyu2") look = hero.back(), hero.pop_back();
    for (auto& [skill, element] : skills) {
        if (!skill.starts_with(hero + "_skill")) continue;
        bool stages = skill == "diaochan_skill_cqyw" || skill == "weiyan_skill_crzw";
        const char* kind = stages ? "stages" : skill.ends_with("_b") ? "active" : "skill";
        animation(jobs, h, skill + look, element, lengths.at(kind));
    }
}

const Family figures(__FILE__, [](Jobs& jobs) {
    auto lengths = readMovements(jobs.resources());
    std::map<std::string, std::string> skills; // with their elements
    for (const Row& row : readTable(jobs.resources(), "c_skill_view")) {
        const std::string& effect = row.at("opp_target_ef");
        // emplace keeps the first row of an actor, later rows change nothing. An effect skill_fire
        // gives fire, one without the prefix counts as light.
        if (!row.at("actor").empty())
            skills.emplace(row.at("actor"), effect.starts_with("skill_") ? effect.substr(6) : "light");
    }
    for (const Hero& h : readHeroes(jobs.resources())) {
        // This ends the whole loop, so the order of the hero list matters: a row moved below
        // adviser loses its pictures and animations.
        if (h.name == "adviser") break; // from here on they only speak
        if (h.name != "zhouyu") animations(jobs, h, skills, lengths);
        // zhouyu1 and zhouyu2 are two looks of one figure on the battlefield only.
        if (h.name == "zhouyu1" || h.name == "zhouyu2") continue;
        // A hero's head lies on a ground in the colour of its quality, the bare portrait has its own.
        for (bool hasGround : {false, true})
            jobs.picture((hasGround ? "image/head/r_" : "image/head/hero/r_") + h.name, 140, 140,
                         [h, hasGround](Canvas& c) {
                             Path field = Path().roundRect(9, 9, 122, 122, 6);
                             c.clip(field);
                             if (hasGround) screen(c, h);
                             body::drawBust(c, h, 69, 80, 0.9);
                             if (hasGround) c.innerShadow(field, 12, 0, palette::darkLacquer.with(0.75));
                         },
                         h.line);
        jobs.picture(
            "image/common/fight/head/h_" + h.name, 130, 130,
            [h](Canvas& c) {
                c.push();
                c.clip(Path().circle(65, 65, 62));
                screen(c, h);
                body::drawBust(c, h, 63, 74, 0.94);
                // The shadow follows the bust, so that the rim darkens the figure as well as the
                // ground.
                c.innerShadow(Path().circle(65, 65, 62), 10, 0, palette::darkLacquer.with(0.8));
                c.pop();
            },
            h.line);
        jobs.picture(
            "image/npc/npc_" + h.name, 160, 170,
            [h](Canvas& c) {
                // The feet stand at y 0 of the figure's own space, so this puts them 2 above the
                // lower edge. Scaling after the move shrinks the figure about that point and
                // leaves the feet in place.
                c.move(80, 168);
                c.scale(0.88, 0.88);
                body::draw(c, h, stance(h));
            },
            h.line);
    }
});
} // namespace
