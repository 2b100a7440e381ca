#include "events/prizes/PrizeButton.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "events/prizes/EventWords.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

/// Only the picture of a button: a tap there belongs to the card.
void addDarkButton(Node* on, Vec2 at, const std::string& words) {
    auto* dark = place(on->add<Sprite>(commonImage("btn_1_disabled.png")), at);
    place(dark->add<Label>(words, FONTS_SIZE_SMALL, Hue::Muted), middleOf(dark), Center);
}

} // namespace

void addPrizeButton(Node* on, Vec2 at, const ServerActivity& event, const ServerActivityPrize& prize,
                    std::function<void()> claim) {
    using enum ServerActivityBO::PrizeState;
    auto state = ServerActivityBO::getPrizeState(event, prize);
    const std::string& words = text("ActivityText", 4);
    if (state == Received && !event.isExtend) {
        place(on->add<Sprite>(commonImage("activity/got_award.png")), at);
        return;
    }
    auto refuse = EventWords::of(event.activityId).refuse;
    if (state == Received || (state == Locked && !refuse)) return addDarkButton(on, at, words);
    auto* button = place(on->add<MenuButton>(state == CanReceive ? "btn_2" : "btn_1", nullptr, words), at);
    if (event.activityId == ACTIVITY_ID_RECHARGE_TOTAL_V6)
        place(button->add<Sprite>(commonImage("achievement/v6.png")), {-20, button->size().height / 2});
    if (state == Locked) return button->whenTapped([refuse, event] { refuse(event); });
    setRedDot(button, event.isExtend);
    button->whenTapped(std::move(claim));
}
