/*
 * Paints the skill icons from tables. The function given to Family reads heroes, gems and skills,
 * works out for each row of c_skill_view which element, slot, hero, gem or weapon belongs to it,
 * and hands on one picture job with that record. drawIcon() then lays a lit ground, rays or the
 * backdrop of the element, and the subject chosen by the slot, all clipped to a rounded field, and
 * draws the rim last. The record points into the lists of heroes and gems, which the jobs share.
 */
#include "art/Art.h"
#include "art/Table.h"
#include "art/emblem/Gems.h"
#include "art/puppets/Element.h"
#include "art/puppets/Moves.h"
#include "art/puppets/Weapon.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>

// Skill icons: behind is the element that strikes, before it the hero: striking for the main skill, as a shadow
// or by the weapon for the others, in gold for what works unseen. A gem's skill shows it in a golden rim.
namespace {
constexpr int Size = 96;

void backdrop(Canvas& c, const std::string& kind, uint64_t seed) {
    // The backdrop follows from the kind and the seed alone, so an icon can be drawn again with
    // the same result. The numbers come from one sequence: one more call anywhere changes what is
    // drawn after it.
    Random random(seed);
    Colour bright = element::colour(kind).lighter(0.62), pale = rgb(0xfff6d8);
    // Spikes stand evenly round the centre with up to 6 degrees of play, so 11 of them lie about
    // 33 degrees apart. They start `inner` from the middle, and their tips vary from 0.75 to 1.1
    // of `outer`.
    auto burst = [&](int count, double inner, double outer, double width, Colour colour) {
        for (int i = 0; i < count; i++) {
            double r = outer * random.range(0.75, 1.1);
            c.fill(Path()
                       .polygon({{-width, -inner}, {0, -r}, {width, -inner}})
                       .turned(i * 360.0 / count + random.range(-6, 6))
                       .moved(48, 48),
                   colour);
        }
    };
    if (kind == "fire") {
        kit::flame(c, 24, 96, 40, 70, seed);
        kit::flame(c, 70, 96, 46, 88, seed + 1);
        kit::flame(c, 48, 98, 40, 58, seed + 2);
    } else if (kind == "slash") {
        for (int i = 0; i < 2; i++) {
            // The path runs out along one curve and back along another, which makes a blade that
            // is thin at both ends. The second lies flatter, from (8, 70) to (90, 20).
            Path cut = Path()
                           .moveTo(8, 84 - i * 14)
                           .curveTo(30, 80 - i * 18, 74, 50 - i * 16, 90, 8 + i * 12)
                           .curveTo(70, 40 - i * 6, 40, 66 - i * 10, 8, 84 - i * 14)
                           .close();
            c.glow(cut, bright.with(0.7), 6);
            c.fill(cut, pale);
        }
    } else if (kind == "pierce") {
        for (int i = 0; i < 14; i++) {
            // Tips are drawn towards the middle height, keeping 0.35 of their distance: a stripe
            // from y = 102 ends at 48 + 54 * 0.35 = 66.9.
            double y = random.range(-6, 102), end = random.range(30, 78);
            c.fill(Path().polygon({{-4, y - 2.4}, {end, 48 + (y - 48) * 0.35}, {-4, y + 2.4}}),
                   bright.with(0.75));
        }
        c.fill(Path().star(72, 48, 24, 5, 4), pale);
    } else if (kind == "smash" || kind == "hit" || kind == "earth") {
        burst(11, 8, 60, 6, bright.with(0.7));
        for (int i = 0; i < 7; i++) {
            double x = random.range(6, 90), y = 74 + random.range(-8, 16), r = random.range(6, 13);
            Path rock = Path().polygon({{x - r, y + r * 0.5},
                                        {x - r * 0.5, y - r * 0.8},
                                        {x + r * 0.6, y - r * 0.6},
                                        {x + r, y + r * 0.4},
                                        {x, y + r * 0.8}});
            c.fill(rock, Paint::vertical(y - r, y + r, rgb(0xb98f5a), rgb(0x4a3018)));
            c.stroke(rock, palette::ink, 1.4);
        }
    } else if (kind == "thunder") {
        // The middle one comes last, so it lies over the other two.
        for (double x : {22.0, 74.0, 50.0}) {
            Path bolt = Path().polygon({{x + 4, -4},
                                        {x - 12, 44},
                                        {x - 1, 42},
                                        {x - 10, 92},
                                        {x + 15, 32},
                                        {x + 4, 34},
                                        {x + 14, -4}});
            c.glow(bolt, rgb(0xa9b4ff).with(0.8), 6);
            c.fill(bolt, pale);
        }
    } else if (kind == "water") {
        for (int i = 0; i < 4; i++) {
            // Waves start at heights 40, 57, 74 and 91, from back to front; each is filled down
            // past the lower edge and covers the foot of the one before.
            double y = 40 + i * 17;
            Path wave = Path().moveTo(-6, 100);
            wave.lineTo(-6, y);
            for (int k = 0; k < 3; k++)
                wave.curveTo(6 + k * 36, y - 24, 26 + k * 36, y - 20, 22 + k * 36 + i * 3, y + 2)
                    .curveTo(26 + k * 36, y + 4, 30 + k * 36, y + 4, 32 + k * 36, y);
            wave.lineTo(104, 100).close();
            c.fill(wave, Paint::vertical(y - 20, 100, rgb(0x9fdcf4), rgb(0x154a80)));
            c.stroke(wave, pale.with(0.8), 1.5);
        }
    } else if (kind == "wind") {
        for (int i = 0; i < 5; i++) {
            double y = 12 + i * 19, d = (i % 2) * 10;
            c.fill(Path().brush({{-6, y + 12},
                                 {40 + d, y + 6},
                                 {78 - d, y + 2},
                                 {74 - d, y - 12},
                                 {60 - d, y - 6},
                                 {66 - d, y}},
                                {1, 5, 6, 5, 3, 1}),
                   pale.with(0.75));
        }
    } else if (kind == "ice") {
        for (int i = 0; i < 9; i++) {
            // The fan opens from -64 to 64 degrees. Each shard is built upright with its foot at
            // the origin, turned about it, and only then moved to (48, 98), just below the icon's
            // edge.
            double angle = -64 + i * 16, length = random.range(44, 84), w = random.range(6, 10);
            Path shard =
                Path()
                    .polygon(
                        {{-w, 0}, {-w * 0.7, -length * 0.7}, {0, -length}, {w * 0.7, -length * 0.7}, {w, 0}})
                    .turned(angle)
                    .moved(48, 98);
            c.fill(shard, Paint::vertical(20, 98, rgb(0xf2fcff), rgb(0x3f86bc)));
            c.stroke(shard, rgb(0x1c4a70), 1.3);
        }
    } else if (kind == "arrow") {
        for (int i = 0; i < 6; i++) {
            c.push();
            // A fixed scatter that needs no seed: i * 37 modulo 56 gives 0, 37, 18, 55, 36, 17, so
            // neighbours differ in height.
            c.move(8 + i * 17, 18 + (i * 37) % 56);
            c.turn(128 + i * 3);
            c.stroke(Path().moveTo(0, -30).lineTo(0, 12), palette::ink, 4);
            c.stroke(Path().moveTo(0, -30).lineTo(0, 12), rgb(0xe6c489), 2);
            c.fill(Path().polygon({{-5, -26}, {0, -40}, {5, -26}}), pale);
            c.fill(Path().polygon({{0, 4}, {-6, 10}, {-6, 22}, {0, 16}, {6, 22}, {6, 10}}), rgb(0xc8331f));
            c.pop();
        }
    } else if (kind == "heal") {
        kit::rays(c, 48, 50, 62, 14, pale.with(0.55), seed);
        for (int i = 0; i < 9; i++) {
            // `a` is in degrees for turned(); dividing by 57.3 gives radians for the sine and
            // cosine.
            double a = i * 40.0, r = random.range(28, 42);
            Path leaf = Path()
                            .spline({{0, -9}, {4.5, 0}, {0, 10}, {-4.5, 0}}, true)
                            .turned(a + 60)
                            .moved(48 + std::cos(a / 57.3) * r, 50 + std::sin(a / 57.3) * r);
            c.fill(leaf, rgb(0xa8ec9a));
            c.stroke(leaf, rgb(0x1f5c30), 1.2);
        }
    } else if (kind == "poison" || kind == "dark") {
        for (int i = 0; i < 12; i++) {
            double x = random.range(0, 96), y = random.range(20, 96), r = random.range(8, 22);
            c.fill(Path().circle(x, y, r), Paint::radial({x - r * 0.3, y - r * 0.3}, r * 1.2,
                                                         {{0, bright.with(0.85)},
                                                          {0.6, element::colour(kind).with(0.6)},
                                                          {1, element::colour(kind).darker(0.6).with(0.4)}}));
        }
        if (kind == "dark") c.fill(Path().star(48, 34, 40, 9, 8, 11), rgb(0xd9b4ff).with(0.4));
    } else if (kind == "charm") {
        for (int i = 0; i < 10; i++) {
            double x = random.range(4, 92), y = random.range(4, 92), s = random.range(0.5, 1.1);
            Path petal = Path()
                             .spline({{0, 11}, {-10, 0}, {-6, -9}, {0, -4}, {6, -9}, {10, 0}}, true)
                             .scaled(s, s)
                             .turned(random.range(-50, 50))
                             .moved(x, y);
            c.fill(petal, rgb(0xffc0d2));
            c.stroke(petal, rgb(0x8c2448), 1.1);
        }
    } else
        kit::rays(c, 48, 48, 70, 16, pale.with(0.6), seed);
}

struct Skill {
    std::string icon, element;
    int slot = 0; // 0 plain attack, 1 to 4, 5 gem
    // Points into the list that the job holds, and null where no hero was found; that list must
    // not grow once skills point into it.
    const Hero* hero = nullptr;
    const Gem* gem = nullptr;
    std::string weapon; // of plain attacks
};

void drawIcon(Canvas& c, const Skill& s) {
    // Taken from the icon's name, so texture and scatter stay with the icon wherever its row
    // stands in the table.
    uint64_t seed = Random::hash(s.icon) % 1000;
    Colour base = s.gem ? rgb(0x8c2a1c) : element::colour(s.element);
    Path field = Path().roundRect(3, 3, Size - 6, Size - 6, 11);
    c.push();
    c.clip(field);
    c.fill(c.whole(), Paint::hide(base.darker(0.35), double(seed) * 7, double(seed) * 3));
    c.fill(c.whole(), Paint::radial({50, 44}, 66,
                                    {{0, rgb(0xfff0c0).with(0.95)},
                                     {0.35, base.lighter(0.35).with(0.75)},
                                     {1, base.darker(0.75).with(0.85)}}));
    if (s.gem || s.slot == 3)
        kit::rays(c, 48, 48, 74, 18, rgb(0xffe9a8).with(0.5), seed);
    else
        backdrop(c, s.element, seed);

    Pen pen(c);
    // The order of the cases matters: a gem wins over everything, and the cases after the next one
    // use `hero` unchecked, because a skill without a hero has already ended up with the weapon.
    if (s.gem) {
        c.push(), c.move(48, 48), c.scale(0.7, 0.7);
        s.gem->draw(c);
        c.pop();
    } else if (!s.hero || s.slot == 0) {
        static const Hero soldier = [] {
            Hero h;
            h.dress = {"armour", "brown", "iron", "gold"}, h.hat.trim = "vermilion",
            h.face = {"fine", "fair", "calm", "thin", "black"};
            return h;
        }();
        // The innermost move shifts the weapon along its own length, before scaling and turning:
        // long shafts by 46, others by 14.
        c.push(), c.move(40, 62), c.turn(42), c.scale(1.15, 1.15),
            c.move(0, weapon::longShaft(s.weapon) ? 46 : 14);
        weapon::draw(pen, s.weapon, soldier);
        c.pop();
    } else if (s.slot == 1) {
        c.push(), c.move(38, 99), c.scale(0.68, 0.68);
        body::draw(c, *s.hero, striking(*s.hero));
        c.pop();
    } else if (s.slot == 3) {
        // A gilded relief.
        Canvas gold(Size, Size);
        body::drawBust(gold, *s.hero, 47, 60, 0.72);
        gold.shade([](int, int, Colour old) {
            // Brightness picks the tone on a scale from dark brown through gold to pale yellow:
            // 0.25 is half way to the gold, 0.5 the gold itself, where both halves meet, and 0.75
            // half way on to the pale.
            double light = std::clamp(old.r * 0.35 + old.g * 0.5 + old.b * 0.15, 0.0, 1.0);
            Colour tone = light < 0.5 ? rgb(0x4a1c08).mix(rgb(0xd48a26), light * 2)
                                      : rgb(0xd48a26).mix(rgb(0xfff3bc), light * 2 - 1);
            return tone.with(old.a);
        });
        c.fill(c.whole(), base.darker(0.72).with(0.62));
        kit::rays(c, 48, 48, 74, 18, rgb(0xffd98a).with(0.35), seed);
        c.draw(gold, 0, 0);
    } else if (s.slot == 2) {
        // The weapon fills the icon, however small it is in the hand.
        Canvas drawn(400, 400);
        // Drawn large first and measured afterwards, since the extent of the weapon is known only
        // from its paint.
        drawn.move(200, 260), drawn.turn(38), drawn.scale(2, 2);
        Pen large(drawn);
        weapon::draw(large, s.hero->weapon, *s.hero);
        Box full = drawn.drawn();
        bool tall = weapon::longShaft(s.hero->weapon);
        // Brings the longer side to 78 pixels, or to 116 for long shafts, which is more than the
        // icon holds. A sabre whose box is 260 long gets 78 / 260 = 0.3.
        double fit = (tall ? 116 : 78) / std::max(full.w, full.h);
        // For long shafts the point put in the centre lies 46 pixels left of the box's right edge
        // and 50 below its top, measured in the icon, hence the division by `fit`. The upper right
        // corner then lands at (94, -2), and the other end runs out of the icon.
        Point middle = tall ? Point{full.right() - 46 / fit, full.y + 50 / fit} : full.centre();
        c.glow(Path().circle(48, 48, 24), rgb(0xfff0c0).with(0.7), 14);
        c.draw(drawn, 48 - middle.x * fit, 48 - middle.y * fit, fit);
    } else { // a shadow on the screen, the light breaks round its edge
        Canvas shadow(Size, Size);
        shadow.move(38, 98);
        shadow.scale(0.66, 0.66);
        body::Pose pose = striking(*s.hero);
        pose.nearY -= 8;
        body::draw(shadow, *s.hero, pose);
        // tint() changes the canvas in place, so the order counts: the pale shape is laid down
        // three times, up to 1.6 sideways and 2 upwards, then the same shape is darkened and drawn
        // in the middle, which leaves a thin light rim.
        shadow.tint(rgb(0xfff0b8), 1);
        for (Point p : {Point{-1.6, -1}, Point{1.6, -1}, Point{0, -2}}) c.draw(shadow, p.x, p.y);
        shadow.tint(rgb(0x1c0d12), 0.93);
        c.draw(shadow, 0, 0);
    }
    c.innerShadow(field, 9, 0, palette::black.with(0.7));
    c.pop();
    // Comes after the pop, as the clip would cut off the outer half of the rim.
    c.stroke(field, palette::ink, 4);
    if (s.gem) {
        kit::goldLine(c, Path().roundRect(4, 4, Size - 8, Size - 8, 10), 5);
        for (Point corner : {Point{8, 8}, Point{88, 8}, Point{8, 88}, Point{88, 88}})
            kit::sparkle(c, corner.x, corner.y, 7);
    } else
        kit::goldLine(c, field, s.slot == 1 ? 2.6 : 1.4);
}

const Family skills(__FILE__, [](Jobs& jobs) {
    static const std::map<std::string, std::string> weapons = {
        {"attack_hammer", "hammer"}, {"attack_claw", "sickle"},   {"attack_whip", "whip"},
        {"attack_blade", "sabre"},   {"attack_spear", "spear"},   {"attack_sword", "sword"},
        {"attack_bow", "bow"},       {"attack_magic", "talisman"}};
    auto heroes = std::make_shared<std::vector<Hero>>(readHeroes(jobs.resources()));
    auto gems = std::make_shared<std::vector<Gem>>(readGems(jobs.resources()));
    std::map<int, std::string> heroNames;
    std::map<std::string, int> heroIds, firstSkill;
    // If an id repeats, its last asset stays; if an asset repeats, emplace keeps its first id, as
    // it does for the skills below.
    for (const Row& row : readTable(jobs.resources(), "s_hero"))
        heroNames[std::stoi(row.at("heroId"))] = row.at("asset"),
        heroIds.emplace(row.at("asset"), std::stoi(row.at("heroId")));
    for (const Row& row : readTable(jobs.resources(), "s_skill"))
        firstSkill.emplace(row.at("asset"), std::stoi(row.at("skillId")));

    for (const Row& row : readTable(jobs.resources(), "c_skill_view")) {
        Skill s;
        const std::string& asset = row.at("asset");
        // A skill that is never cast shows nothing, but still has its element.
        const std::string& effect =
            row.at(row.at("opp_target_ef").empty() ? "self_target_ef" : "opp_target_ef");
        s.icon = asset.starts_with("skill_") ? asset : "skill_" + asset;
        // skill_fire becomes fire. Anything without the prefix becomes light, which has no branch
        // of its own in backdrop() and ends in the rays.
        s.element = effect.starts_with("skill_") ? effect.substr(6) : "light";
        std::string name;
        if (asset.starts_with("skill_5_")) {
            name = asset.substr(8), s.slot = 5;
            // A hero's gem is found under the hero's id * 100 + 1, so hero 12 has gem 1201.
            for (const Gem& t : *gems)
                if (t.id == heroIds[name] * 100 + 1) s.gem = &t;
        } else if (auto known = weapons.find(row.at("sound")); known != weapons.end())
            s.weapon = known->second;
        else if (auto skill = firstSkill.find(asset); skill != firstSkill.end()) {
            // The id holds the hero in the hundreds and the slot below: 1203 is slot 3 of hero 12.
            // Remainders above 4 count as 4.
            s.slot = std::clamp(skill->second % 100, 0, 4);
            name = heroNames[skill->second / 100];
        }
        for (const Hero& h : *heroes)
            if (h.name == name) s.hero = &h;
        // For rows whose sound names no weapon; drawIcon() shows it when there is no gem and
        // either no hero or slot 0.
        if (s.weapon.empty()) s.weapon = "talisman";
        std::string inputs = s.element + s.weapon + std::to_string(s.slot) + (s.hero ? s.hero->line : "") +
                             (s.gem ? s.gem->thing + s.gem->colour : "");
        // The lists live as long as the jobs.
        jobs.picture(
            "image/skills/" + s.icon, Size, Size, [s, heroes, gems](Canvas& c) { drawIcon(c, s); }, inputs);
    }
});
} // namespace
