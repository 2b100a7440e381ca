#include "entry/Petals.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Loop.h"
#include "engine/world/Screen.h"
#include "kit/Place.h"

#include <cmath>
#include <random>

namespace {

constexpr int Count = 16;

} // namespace

Petals::Petals() {
    std::minstd_rand random;
    auto between = [&random](double low, double high) {
        return std::uniform_real_distribution(low, high)(random);
    };
    Size screen = Screen::size();
    for (int i = 0; i < Count; ++i) {
        auto* petal = add<Sprite>(commonImage("login/petal.png"));
        petal->setScale(between(0.4, 0.9));
        petals_.push_back({.node = petal,
                           .start = {screen.width + 20, between(0.3, 1.3) * screen.height},
                           .way = {-screen.width - 40, between(-0.7, -0.4) * screen.height},
                           .seconds = between(14, 26),
                           .phase = between(0, 1)});
    }
    drift();
    everyStep([this] { drift(); });
}

void Petals::drift() {
    double now = static_cast<double>(Loop::stepCount()) * Loop::Step;
    for (const Petal& petal : petals_) {
        double passed = std::fmod(petal.phase + now / petal.seconds, 1);
        double swing = std::sin((passed * 3 + petal.phase) * 2 * M_PI);
        petal.node->setPosition(petal.start + petal.way * passed + Vec2{0, 26 * swing});
        petal.node->setRotation(passed * 1080 + 40 * swing);
    }
}
