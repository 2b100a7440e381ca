#include "shell/Loading.h"

#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"

Loading::Loading() {
    setSize(Screen::size());
    onTouch([](const Touch&) { return true; });
    after(0.1, [this] { dim(); });
}

void Loading::dim() {
    add<ColorLayer>(Color{0, 0, 0}, 180);
    Frames::load("image/common/loading.plist", "image/common/loading.png");
    auto* spinner = add<Sprite>();
    spinner->setPosition(size().width / 2, size().height / 2);
    spinner->playFrames(Frames::series("loading%02d.png"));
}
