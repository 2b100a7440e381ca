#include "tasks/GoalCard.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Strip = {896, 114};
constexpr double TextX = 134, ActionX = Strip.width - 100;

} // namespace

void GoalCard::draw(Node* card) const {
    auto* strip =
        place(card->add<NinePatch>(commonImage(canReceive ? "info_bg_76.png" : "info_bg_75.png"), Strip),
              middleOf(card), Center);
    Color ink = canReceive ? Hue::Ink : Hue::Cream;
    place(strip->add<Sprite>(picture), {68, Strip.height / 2})->setScale(0.88);

    auto* plate = place(strip->add<NinePatch>(commonImage("info_bg_65.png"), Size{210, 34}), {TextX, 90}, Left);
    place(plate->add<Label>(name, FONTS_SIZE_SMALL, Hue::Gold), middleOf(plate), Center);
    place(strip->add<Label>(words, FONTS_SIZE_SMALL, ink), {TextX, 57}, Left);
    Color caption = canReceive ? textColor("TaskText", 1) : Hue::Muted;
    auto* label = place(strip->add<Label>(text("TaskText", 1), FONTS_SIZE_SMALL, caption), {TextX, 25}, Left);
    Ref<Node> line = createAwardLine(prize, ink);
    strip->addChild(place(line.get(), {TextX + label->size().width + 6, 25}));

    if (canReceive) {
        auto* seal = place(strip->add<Sprite>(commonImage("signet_receive.png")), {ActionX, Strip.height / 2});
        seal->setScale(1.2);
        seal->run(
            repeatForever(sequence({scaleTo(0.7, 1.3, Ease::SineInOut), scaleTo(0.7, 1.2, Ease::SineInOut)})));
    } else if (goThere) {
        place(strip->add<MenuButton>("btn_1", goThere, text("TaskText", 3)), {ActionX, Strip.height / 2});
    }
}
