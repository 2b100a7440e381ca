#include "events/prizes/PrizeRow.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeButton.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/text/RichLabel.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double Gap = 5;
constexpr double TextX = 20, ActionRoom = 210;

/// The prize's things with their counts. When there are many, they draw together.
void addThings(Node* strip, const EventWords& words, const ServerActivityPrize& prize, Vec2 left, double room) {
    auto* line = place(strip->add<Node>(), left);
    double end = 0;
    for (const Award& award : prize.awards) {
        auto* item = line->add<ItemView>(award.kind, award.id);
        item->setScale(words.iconScale);
        item->extendItemViewToShowTipInfo();
        double width = item->size().width * words.iconScale;
        place(item, {end + width / 2, 0});
        Color color = words.countColor ? words.countColor(prize, award) : Hue::Cream;
        auto* count = line->add<Label>(words.times + fill("%s", {award.count}), FONTS_SIZE_SMALL, color);
        place(count, {end + width + 6, 0}, Left);
        end += width + count->size().width + 24;
    }
    line->setScale(std::min(1.0, room / std::max(end, 1.0)));
}

/// Some titles are the server's own words.
void keepShort(RichLabel* title, double room) {
    double end = 1;
    for (const Ref<Node>& piece : title->children()) {
        Rect box = piece->boxInParent();
        end = std::max(end, box.x + box.width);
    }
    title->setScale(std::min(1.0, room / end));
}

} // namespace

void PrizeRow::draw(Node* card, const ServerActivity& event, const ServerActivityPrize& prize,
                    std::function<void()> claim) {
    bool reached = ServerActivityBO::getPrizeState(event, prize) != ServerActivityBO::PrizeState::Locked;
    Size size = {card->size().width - 6, Height - Gap};
    auto* strip = place(card->add<NinePatch>(commonImage("info_bg_75.png"), size), middleOf(card), Center);

    const EventWords& words = EventWords::of(event.activityId);
    auto* title = place(strip->add<RichLabel>(), {TextX, size.height - 24});
    words.title({title, reached ? Hue::Good : Hue::Bad}, event, prize);
    keepShort(title, size.width - TextX - ActionRoom);
    // A badge may stand before the button.
    addThings(strip, words, prize, {TextX, 42}, size.width - TextX - ActionRoom - 12);

    Vec2 action = {size.width - ActionRoom / 2, size.height / 2};
    if (words.progress) {
        auto* progress = strip->add<Label>(words.progress(event, prize), FONTS_SIZE_TINY,
                                           reached ? Color{87, 241, 33} : Hue::Cream);
        place(progress, {action.x, size.height - 22}, Center);
        action.y -= 14;
    }
    addPrizeButton(strip, action, event, prize, std::move(claim));
}
