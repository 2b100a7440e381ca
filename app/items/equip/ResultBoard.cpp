#include "items/equip/ResultBoard.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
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

void addLine(Node* box, double y, const std::vector<ColoredText>& parts, double fontSize) {
    constexpr double Gap = 6;
    auto* line = box->add<Node>();
    double width = 0;
    for (const ColoredText& part : parts) {
        auto* label = place(line->add<Label>(part, fontSize), {width, 0}, Left);
        width += label->size().width + Gap;
    }
    place(line, {(box->size().width - width + Gap) / 2, y});
}

void addSkill(Node* box, const Skill* skill) {
    if (!skill) return;
    auto* icon = place(box->add<Sprite>(SkillDM::getSkillAsset(*skill)), {box->size().width / 2, 174});
    icon->setScale(120 / std::max(icon->size().height, 1.0));
}

void addOkButton(Node* board, std::function<void()> pressed) {
    auto* button = board->add<MenuButton>("btn_2", std::move(pressed), text("DialogText", 1));
    place(button, {board->size().width / 2, 66});
}
