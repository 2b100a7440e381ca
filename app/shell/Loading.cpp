#include "shell/Loading.h"

#include "engine/pictures/Canvas.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Loop.h"
#include "engine/world/Screen.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

constexpr double Darkness = 180 / 255.0;
/// Seconds until it begins to dim, those that it takes, and those in which the screen lights up.
constexpr double Patience = 0.1, Dimming = 0.5, Lighting = 0.15;

struct Shade {
    Handle<Node> node;
    double share;
};
std::vector<Shade>& shades = *new std::vector<Shade>;

double lightLeft() {
    double light = 1;
    for (const auto& [node, share] : shades)
        if (node && node->running() && node->shown()) light *= 1 - share * node->opacity() / 255;
    return light;
}

/// Slow at first: most answers come soon, and then it hardly begins.
double dimmedAfter(double seconds) {
    double part = std::clamp((seconds - Patience) / Dimming, 0.0, 1.0);
    return part * part;
}

} // namespace

Loading::Loading() {
    setSize(Screen::size());
    onTouch([](const Touch&) { return true; });
    setTouchEnabled(false);
    everyStep([this] { follow(); });
}

void Loading::countIn(Node* shade, double share) {
    std::erase_if(shades, [](const Shade& each) { return !each.node; });
    shades.push_back({shade, share});
}

void Loading::cover(const Handle<Node>& sign) {
    setTouchEnabled(true);
    sign_ = sign;
    waited_ = 0;
}

void Loading::uncover() {
    setTouchEnabled(false);
}

void Loading::follow() {
    waited_ += Loop::Step;
    bool dims = covers() && !sign_;
    double due = dimmedAfter(waited_), lit = Loop::Step / Lighting;
    spinning_ = dims ? std::max(spinning_, due) : std::max(spinning_ - lit, 0.0);
    darkness_ = dims ? std::max(darkness_, due * Darkness) : darkness_ - lit * Darkness;
    darkness_ = std::max(darkness_, 1 - lightLeft());
    if (spinning_ > 0) showSpinner();
    if (spinner_) spinner_->setOpacity(static_cast<int>(std::lround(255 * spinning_)));
}

double Loading::dimming() const {
    double light = lightLeft();
    return light > 0 ? std::clamp(1 - (1 - darkness_) / light, 0.0, 1.0) : 0;
}

void Loading::paint(Canvas& canvas) {
    canvas.color = {0, 0, 0};
    canvas.opacity = static_cast<int>(std::lround(255 * dimming()));
    if (canvas.opacity > 0) canvas.rectangle({0, 0, size().width, size().height});
}

void Loading::showSpinner() {
    if (spinner_) return;
    Frames::load("image/common/loading.plist", "image/common/loading.png");
    auto* spinner = add<Sprite>();
    spinner->setPosition(size().width / 2, size().height / 2);
    spinner->playFrames(Frames::series("loading%02d.png"));
    spinner_ = spinner;
}
