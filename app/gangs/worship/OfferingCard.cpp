#include "gangs/worship/OfferingCard.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"
#include "shell/Global.h"
#include "tables/Texts.h"

OfferingCard::OfferingCard(int type, std::string_view gain, const Award& cost, Tapped tapped)
    : ScaleButton("gang/kowtow" + std::to_string(type) + ".png", std::move(tapped)) {
    double middle = size().width / 2;
    auto* words = place(add<Label>(gain, FONTS_SIZE_MEDIUM, Hue::Gold), {middle, size().height - 44}, Center);
    words->setOutline(Hue::Edge, 2);
    auto* plate = place(add<NinePatch>(commonImage("info_bg.png"), Size{210, 40}), {middle, 106});
    if (cost.count <= 0) {
        place(plate->add<Label>(text("GangText", 68), FONTS_SIZE_SMALL, Hue::Good), middleOf(plate), Center);
        return;
    }
    auto* caption =
        place(plate->add<Label>(text("GangText", 174), FONTS_SIZE_SMALL, Hue::Cream), {16, 20}, Left);
    plate->addChild(place(createAwardLine({cost}).get(), {26 + caption->size().width, 20}));
}
