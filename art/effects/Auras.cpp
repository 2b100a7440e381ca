#include "art/effects/Light.h"
#include "art/effects/Stage.h"

namespace {
const Family auras(__FILE__, [](Jobs& jobs) {
    effect(jobs, "buff/zhuoshao", "zhuoshao", [](Stage& s) {
        s.pages("fire", 20, {-55, -130, 110, 140}, [](Canvas& c, double t) {
            light::burn(c, t, light::tones("fire"), [](double x, double y) {
                double u = -y / 120, w = 46 * (1 - u * 0.6);
                return (1 - u) * 1.1 * std::max(0.0, 1 - x * x / (w * w)) - (y > 0 ? y / 10 : 0);
            });
        });
        s.movement("start");
        s.leaf("fire", 0, 60, 1, [](double) { return put(0, 0); });
    });
});
} // namespace
