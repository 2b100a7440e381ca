#include "kit/Whirl.h"

#include "engine/pictures/Armature.h"
#include "engine/world/Action.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "shell/ManagerUI.h"

namespace {

constexpr int AboveAll = 60;

} // namespace

Whirl::Whirl(Size size, std::function<void()> ended)
    : ended_(std::move(ended)) {
    setSize(size);
    setZ(AboveAll);
    onTouch([](const Touch&) { return true; });
    Armature* lights = addLoop(this, middleOf(this), {"ui_ore_find", "ui_ore_find"});
    seconds_ = lights->movementLength(lights->movement()) / 60.0;
    fadeTogether(this);
    setOpacity(0);
    run(fadeIn(0.15));
    ManagerUI::waitWith(this);
    turn();
}

void Whirl::turn() {
    after(seconds_, [this] {
        if (ManagerUI::hasShadow()) return turn();
        ManagerUI::waitWith(nullptr);
        run(sequence({fadeOut(0.3), removeSelf()}));
        ended_();
    });
}
