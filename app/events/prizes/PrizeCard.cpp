#include "events/prizes/PrizeCard.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeButton.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Place.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr double Head = 32; // its middle, from the upper edge
constexpr double NameRoom = 184;
constexpr Size PictureRoom = {180, 130};
constexpr double Margin = 4;

void addFitting(Node* on, const Ref<Node>& node, Vec2 at, Size room) {
    if (!node) return;
    Size size = node->size();
    double scale = std::min({node->scale(), room.width / size.width, room.height / size.height});
    node->setScale(scale);
    on->addChild(place(node.get(), at, Center));
}

} // namespace

void PrizeCard::draw(Node* card, const ServerActivity& event, const ServerActivityPrize& prize,
                     std::function<void()> claim) {
    using enum ServerActivityBO::PrizeState;
    auto state = ServerActivityBO::getPrizeState(event, prize);
    const ServerActivityConfig* look = ServerActivityDM::getConfigById(event.activityId);
    const EventWords& words = EventWords::of(event.activityId);

    // Its head and rim keep their size.
    std::string picture = std::string("activity/") + (*look->cell ? look->cell : "cell_bg_2") + ".png";
    Size size = {213, card->size().height - 4};
    auto* sheet =
        place(card->add<NinePatch>(commonImage(picture), size, Rect{60, 100, 93, 120}), middleOf(card), Center);
    double middle = size.width / 2, foot = words.progress ? 126 : 84;
    addFitting(sheet, words.heading(event, prize), {middle, size.height - Head}, {NameRoom, 46});
    Ref<Node> gift = words.picture(event, prize);
    double top = size.height - 2 * Head;
    addFitting(sheet, gift, {middle, (top + foot) / 2},
               {PictureRoom.width, std::min(PictureRoom.height, top - foot - Margin)});
    if (words.progress) {
        Color reached = state == Locked ? look->badColor : look->okColor;
        auto* progress = sheet->add<Label>(words.progress(event, prize), FONTS_SIZE_TINY, reached);
        progress->setAlign(Align::Center);
        place(progress, {middle, 100}, Center);
    }
    if (state == Received && !event.isExtend)
        place(sheet->add<NinePatch>(commonImage("activity/cell_bg_7.png"), size), middleOf(sheet), Center);
    addPrizeButton(sheet, {middle, 46}, event, prize, std::move(claim));
}
