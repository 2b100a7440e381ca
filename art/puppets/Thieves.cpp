#include "art/Art.h"
#include "art/Kit.h"
#include "art/puppets/PuppetSet.h"
#include "art/puppets/Stance.h"

#include <cmath>

// The thieves of the gangs' grain: running with their sacks, and on cards to choose from.
namespace {
// A thief runs with the near hand at the shoulder that carries the sack.
std::function<body::Pose(double)> loaded(const Hero& h, int frames, int strides) {
    return [steps = run(h, frames, strides)](double f) {
        body::Pose q = steps(f);
        q.nearX = 5, q.nearY = 2, q.nearAngle = 6 + 4 * q.y, q.lean += 6;
        return q;
    };
}

void addBones(Armature& all, const Armature& one, const std::string& mark) {
    for (Bone b : one.bones) {
        b.name += mark;
        if (!b.parent.empty()) b.parent += mark;
        all.bones.push_back(b);
    }
    for (auto [bone, keys] : one.movements[0].tracks) all.movements[0].tracks.emplace_back(bone + mark, keys);
}

const Family thieves(__FILE__, [](Jobs& jobs) {
    std::vector<Hero> cast;
    std::string lines;
    for (const Hero& h : readHeroes(jobs.resources()))
        if (h.name.starts_with("thief")) cast.push_back(h), lines += h.line;
    for (size_t i = 0; i < cast.size(); i++)
        jobs.picture(
            "image/common/gang/capture" + std::to_string(i + 1), 210, 250,
            [h = cast[i]](Canvas& c) {
                Path card = Path().roundRect(4, 4, 202, 242, 10);
                c.fill(card, Paint::vertical(4, 246, rgb(0x3a4a7c), rgb(0x141a34)));
                c.push();
                c.clip(card);
                kit::rays(c, 105, 110, 180, 20, rgb(0x9ab4f0).with(0.16), 4);
                c.fill(Path().ellipse(105, 262, 150, 44), rgb(0x0c1024).with(0.8));
                c.move(110, 234);
                c.scale(1.32, 1.32);
                body::Pose pose = stance(h);
                pose.nearX = 5, pose.nearY = 2, pose.nearAngle = 4;
                body::draw(c, h, pose);
                c.pop();
                kit::goldLine(c, card, 3);
            },
            cast[i].line);

    std::string folder = "image/animation/effect/", runner = folder + "ui_gang_run",
                theft = folder + "ui_gang_steal_power";
    jobs.files(
        {runner + ".pvr.ccz", runner + ".plist", runner + ".xml"},
        [=](const std::string& out) {
            PuppetSet set(cast[0]);
            set.atlas().saveSet(out + runner);
            saveSkeleton(out + runner, {set.armature("tjb_paobu2_mc",
                                                     {{"start", 36, true, loaded(cast[0], 36, 2), {}, {}}})});
        },
        lines);
    jobs.files(
        {theft + ".pvr.ccz", theft + ".plist", theft + ".xml"},
        [=](const std::string& out) {
            constexpr int Length = 90;
            PuppetSet set(cast[0]);
            Armature all{"tjb_touliang_mc", 1136, 200, {}, {{"start", Length, {}}}};
            // One behind the other across the screen, the last in a hurry.
            for (int i = 0; i < 3; i++) {
                double first = -640 - i * 150.0, last = 940 - i * 130.0;
                auto pose = [=, step = loaded(cast[0], Length, 5)](double f) {
                    body::Pose q = step(std::fmod(f + i * 7, Length));
                    q.moveX = first + (last - first) * f / Length + 14 * std::sin(f / 9 + i);
                    q.moveY = 70 + i * 16;
                    return q;
                };
                addBones(all, set.armature("", {{"start", Length, false, pose, {}, {}}}), std::to_string(i));
            }
            set.atlas().saveSet(out + theft);
            saveSkeleton(out + theft, {all});
        },
        lines);
});
} // namespace
