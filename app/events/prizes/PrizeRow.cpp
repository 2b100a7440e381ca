#include "events/prizes/PrizeRow.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeButton.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/text/RichLabel.h"
#include "player/BagBO.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double TextX = 20, ActionRoom = 200;
constexpr double IconScale = 0.44;
constexpr Color GoodOnPaper = {46, 122, 0};

/// The prize's things with their counts. When there are many, they draw together.
void addThings(Node* strip, const std::vector<Award>& awards, Vec2 left, double room, bool lit) {
    auto* line = place(strip->add<Node>(), left);
    double end = 0;
    for (const Award& award : awards) {
        auto* item = line->add<ItemView>(award.kind, award.id);
        item->setScale(IconScale);
        item->extendItemViewToShowTipInfo();
        double width = item->size().width * IconScale;
        place(item, {end + width / 2, 0});
        int quality = BagBO::getItemInfo(award.kind, award.id).quality;
        auto* count = line->add<Label>(fill("x%s", {award.count}), FONTS_SIZE_TINY,
                                       lit ? Hue::Ink : Hue::quality(quality));
        place(count, {end + width + 6, 0}, Left);
        end += width + count->size().width + 24;
    }
    line->setScale(std::min(1.0, room / std::max(end, 1.0)));
}

} // namespace

void PrizeRow::draw(Node* card, const ServerActivity& event, const ServerActivityPrize& prize, bool claims) {
    using enum ServerActivityBO::PrizeState;
    // One that is only told of looks like one that was taken.
    auto state = claims ? ServerActivityBO::getPrizeState(event, prize) : Received;
    bool lit = state == CanReceive;
    Size size = {card->size().width - 6, Height - 6};
    auto* strip = place(card->add<NinePatch>(commonImage(lit ? "info_bg_76.png" : "info_bg_75.png"), size),
                        middleOf(card), Center);

    const EventWords& words = EventWords::of(event.activityId);
    Color good = lit ? GoodOnPaper : Hue::Good, reached = state == Locked ? Hue::Bad : good;
    auto* title = place(strip->add<RichLabel>(), {TextX, size.height - 20});
    if (words.title) words.title({title, lit ? Hue::Ink : Hue::Gold, good, reached}, event, prize);
    addThings(strip, prize.awards, {TextX, 33}, size.width - TextX - (claims ? ActionRoom : 0), lit);
    if (!claims) return;

    Vec2 action = {size.width - ActionRoom / 2, size.height / 2};
    if (words.progress) {
        auto* progress =
            strip->add<Label>(words.progress(event, prize), 16, state == Locked ? Hue::Muted : reached);
        place(progress, {action.x, size.height - 18}, Center);
        action.y -= 10;
    }
    addPrizeButton(strip, action, event, prize);
}
