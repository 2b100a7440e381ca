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

void addPrizeButton(Node* on, Vec2 at, const ServerActivity& event, const ServerActivityPrize& prize) {
    using enum ServerActivityBO::PrizeState;
    auto state = ServerActivityBO::getPrizeState(event, prize);
    if (state == Received) {
        place(on->add<Sprite>(commonImage("activity/got_award.png")), at);
        return;
    }
    if (state == Locked && event.isPlan) {
        place(on->add<Label>(text("FundText", 18), FONTS_SIZE_MEDIUM, Hue::Bad), at, Center);
        return;
    }
    const std::string& words = event.isPlan ? text("FundText", 16) : text("ActivityText", 4);
    auto refuse = EventWords::of(event.activityId).refuse;
    if (state == Locked && !refuse) {
        // Only a picture of a button: a tap there belongs to the card, which tells what the gift holds.
        auto* dark = place(on->add<Sprite>(commonImage("btn_1_disabled.png")), at);
        place(dark->add<Label>(words, FONTS_SIZE_SMALL, Hue::Muted), middleOf(dark), Center);
        return;
    }
    auto* button = place(on->add<MenuButton>(state == CanReceive ? "btn_2" : "btn_1", nullptr, words), at);
    if (event.activityId == ACTIVITY_ID_RECHARGE_TOTAL_V6)
        place(button->add<Sprite>(commonImage("achievement/v6.png")), {-20, button->size().height / 2});
    if (state == CanReceive) {
        setRedDot(button, true);
        button->whenTapped(
            [id = event.activityId, key = prize.key] { ServerActivityBO::asynReceiveActivity(id, key, {}); });
    } else {
        button->whenTapped([refuse, event] { refuse(event); });
    }
}
