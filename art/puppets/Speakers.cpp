#include "art/Art.h"
#include "art/puppets/Stance.h"

#include <algorithm>
#include <stdexcept>

// Large figures: those who speak in the guide, keep the shops and wait in the recruit hall.
namespace {
struct Speaker {
    const char* path;
    int width, height;
    const char* hero;
    bool half; // from the hip upwards
};
constexpr Speaker Speakers[] = {
    {"common/newer/0", 300, 300, "guanyu", true},
    {"common/newer/1", 340, 370, "zhangfei", true},
    {"common/newer/2", 340, 360, "zhaoyun", true},
    {"common/newer/3", 340, 370, "liubei", true},
    {"common/newer/4", 400, 400, "lvbu", true},
    {"common/newer/5", 360, 400, "zhugeliang", true},
    {"common/newer/6", 320, 310, "diaochan", true},
    {"common/newer/7", 240, 240, "adviser", true},
    {"common/newer/8", 300, 300, "zhangjiao", true},
    {"common/newer/9", 300, 300, "caocao", true},
    {"common/newer/10", 300, 300, "sunquan", true},
    {"common/newer/11", 400, 400, "dongzhuo", true},
    {"common/newer/12", 320, 300, "simayi", true},
    {"common/newer/13", 300, 300, "zhouyu", true},
    {"common/newer/14", 320, 340, "xiaoqiao", true},
    {"common/npc_1", 220, 260, "adviser", true},
    {"common/npc_4", 330, 560, "pedlar", false},
    {"common/npc_6", 330, 560, "smuggler", false},
    {"common/npc_7", 330, 560, "veteran", false},
    {"common/npc_8", 330, 560, "keeper", false},
    {"common/npc_9", 330, 560, "steward", false},
    {"common/activity/npc_3", 200, 300, "banker", false},
    {"common/recruit/common_1", 330, 520, "squire", false},
    {"common/recruit/high_1", 330, 520, "noblelady", false},
    {"common/recruit/mystery_1", 330, 520, "masked", false},
};

const Family speakers(__FILE__, [](Jobs& jobs) {
    std::vector<Hero> heroes = readHeroes(jobs.resources());
    for (const Speaker& s : Speakers) {
        auto found =
            std::find_if(heroes.begin(), heroes.end(), [&](const Hero& h) { return h.name == s.hero; });
        if (found == heroes.end()) throw std::runtime_error(std::string("puppets.txt lacks ") + s.hero);
        jobs.picture(
            std::string("image/") + s.path, s.width, s.height,
            [h = *found, half = s.half](Canvas& c) { body::drawFitted(c, h, stance(h), half); }, found->line);
    }
});
} // namespace
