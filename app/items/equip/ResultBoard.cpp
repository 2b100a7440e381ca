#include "items/equip/ResultBoard.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "tables/Texts.h"

#include <algorithm>

Node* addResultBox(Node* board, ResultBox which) {
    Rect place = which == ResultBox::Left ? Rect{56, 118, 434, 290} : Rect{508, 118, 314, 290};
    auto* box = board->add<NinePatch>(commonImage("info_bg_8.png"), Size{place.width, place.height});
    box->setAnchor(LowerLeft);
    box->setPosition(place.x, place.y);
    return box;
}

void addChange(Node* box, Ref<Node> before, Ref<Node> now) {
    double middle = box->size().width / 2, row = box->size().height - 86;
    box->addChild(place(before.get(), {middle - 116, row}));
    place(box->add<Sprite>(commonImage("arrow_4.png")), {middle, row});
    box->addChild(place(now.get(), {middle + 116, row}));
}

void addSkill(Node* box, const Skill* skill, const std::string& words, double fontSize) {
    double middle = box->size().width / 2;
    if (skill) {
        auto* icon = place(box->add<Sprite>(SkillDM::getSkillAsset(*skill)), {middle, 174});
        icon->setScale(120 / std::max(icon->size().height, 1.0));
    }
    place(box->add<Label>(words, fontSize, Hue::Gold), {middle, 66}, Center);
}

void addOkButton(Node* board, std::function<void()> pressed) {
    auto* button = board->add<MenuButton>("btn_2", std::move(pressed), text("DialogText", 1));
    place(button, {board->size().width / 2, 66});
}
