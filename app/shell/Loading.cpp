#include "shell/Loading.h"

#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"

#include <algorithm>

namespace {

constexpr int Darkness = 180;

} // namespace

Loading::Loading() {
    setSize(Screen::size());
    setCascadeOpacity(true);
    setOpacity(0);
    onTouch([](const Touch&) { return true; });
}

void Loading::cover() {
    setTouchEnabled(true);
    stopAllActions();
    bool dim = opacity() > 0;
    // Most answers come soon: then it hardly begins.
    run(sequence({delay(dim ? 0 : 0.1), call([this] { addPicture(); }), fadeTo(0.2, 255)}));
}

void Loading::coverClear() {
    setTouchEnabled(true);
    stopAllActions();
    run(fadeOut(0.15));
}

void Loading::brighten() {
    setOpacity(0);
    covers() ? cover() : uncover();
}

void Loading::uncover() {
    setTouchEnabled(false);
    stopAllActions();
    run(sequence({fadeOut(0.15), removeSelf()}));
}

void Loading::darken(int darkness) {
    int least = std::min(255 * darkness / Darkness, 255);
    if (least <= opacity()) return;
    setOpacity(least);
    cover();
}

void Loading::addPicture() {
    if (!children().empty()) return;
    add<ColorLayer>(Color{0, 0, 0}, Darkness);
    Frames::load("image/common/loading.plist", "image/common/loading.png");
    auto* spinner = add<Sprite>();
    spinner->setPosition(size().width / 2, size().height / 2);
    spinner->playFrames(Frames::series("loading%02d.png"));
}
