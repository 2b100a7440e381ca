#include "shell/Loading.h"

#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

namespace {

constexpr int Darkness = 180;

/// How the last one that dimmed the screen left it.
struct {
    const Scene* scene = nullptr;
    int64_t step = 0;
    int darkness = 0;
} last;

} // namespace

Loading::Loading() {
    setSize(Screen::size());
    onTouch([](const Touch&) { return true; });
    // One answer often leads to the next question. The screen doesn't flash up in between.
    if (last.scene == Scene::running() && Loop::stepCount() <= last.step + 1)
        dim(last.darkness);
    else
        after(0.1, [this] { dim(0); });
}

void Loading::onExit() {
    if (shade_) last = {Scene::running(), Loop::stepCount(), shade_->opacity()};
}

void Loading::dim(int darkness) {
    // Most answers come soon: then it hardly begins.
    constexpr double Dimming = 0.2;
    shade_ = add<ColorLayer>(Color{0, 0, 0}, darkness);
    shade_->run(fadeTo(Dimming, Darkness));
    Frames::load("image/common/loading.plist", "image/common/loading.png");
    auto* spinner = add<Sprite>();
    spinner->setPosition(size().width / 2, size().height / 2);
    spinner->setOpacity(255 * darkness / Darkness);
    spinner->run(fadeTo(Dimming, 255));
    spinner->playFrames(Frames::series("loading%02d.png"));
}
