#include "battle/view/HpBar.h"

#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "kit/Place.h"

#include <algorithm>

HpBar::HpBar(bool friendly, double share, double width) {
    constexpr double height = 12;
    constexpr Rect centre = {7, 0, 7, 12};
    setSize({width, height});
    setAnchor(Bottom);
    setCascadeOpacity(true);
    auto part = [&](const char* name) {
        auto* patch = add<NinePatch>(commonImage(std::string("fight/fight_hp_") + name + ".png"),
                                     Size{width, height}, centre);
        return place(patch, {0, height / 2}, Left);
    };
    part("bg");
    golden_ = part("golden");
    bar_ = part(friendly ? "green" : "red");
    for (NinePatch* filled : {golden_, bar_}) filled->setScale(std::clamp(share, 0.0, 1.0), 1);
}

void HpBar::setValue(double share) {
    share = std::clamp(share, 0.0, 1.0);
    bar_->setScale(share, 1);
    golden_->stopAllActions();
    golden_->run(sequence({delay(0.2), scaleTo(0.5, share, 1)}));
}
