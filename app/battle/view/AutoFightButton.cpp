#include "battle/view/AutoFightButton.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"

AutoFightButton::AutoFightButton(std::function<void()> tapped) {
    auto picture = [](const char* name) {
        return make<Sprite>(commonImage(std::string("fight/fight_auto") + name + ".png"));
    };
    looks_ = {add<MenuButton>(ButtonLook(picture("1"), picture("1_e")), tapped),
              add<MenuButton>(ButtonLook(picture("2"), picture("2_e")), tapped),
              add<Sprite>(commonImage("fight/fight_auto3.png"))};
    setState(Manual);
}

void AutoFightButton::setState(State state) {
    for (Node* look : looks_) look->setVisible(look == looks_[state]);
}
