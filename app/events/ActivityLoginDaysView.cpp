#include "events/ActivityLoginDaysView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

using enum ServerActivityBO::PrizeState;

constexpr size_t Days = 7;
constexpr double CardPitch = 134;
constexpr Size Cards = {Days * CardPitch, 312};
constexpr double CardsY = 206, StripY = 102;
constexpr Size Strip = {960, 148};
constexpr double PrizePitch = 140, PrizeRoom = 740;

ServerActivityBO::PrizeState stateOf(const ServerActivityPrize& day) {
    const ServerActivity* event = ServerActivityBO::getActivityById(ACTIVITY_ID_SEVEN_LOGIN);
    return event ? ServerActivityBO::getPrizeState(*event, day) : Locked;
}

void addDisplay(Node* card, const Award& prize, Vec2 at) {
    if (prize.kind == BAG_KIND_YUANSHEN) {
        auto* head = place(card->add<HeroHead>(heroKind(prize.id)), at, Center);
        head->setScale(0.74);
        head->extendItemViewToShowTipInfo();
    } else {
        auto* item = place(card->add<ItemView>(prize.kind, prize.id), at);
        item->setScale(0.84);
        item->extendItemViewToShowTipInfo();
    }
}

void addDay(Node* card, const ServerActivityPrize& gift) {
    auto* sheet = place(card->add<Sprite>(commonImage("activity/cell_bg_9.png")), middleOf(card));
    Size size = sheet->size();
    const std::string& name = textItem("Activity7DaysText", 1, gift.key);
    place(sheet->add<Label>(name, FONTS_SIZE_SMALL, Hue::Gold), {size.width / 2, size.height - 32}, Center);
    if (!gift.display.empty()) addDisplay(sheet, gift.display[0], {size.width / 2, 168});
    auto* words = sheet->add<Label>(gift.desc, 16, Hue::Cream);
    words->setBox({100, 54});
    words->setAlign(Align::Center, VerticalAlign::Middle);
    place(words, {size.width / 2, 62}, Center);
    if (stateOf(gift) == Received)
        place(sheet->add<Sprite>(commonImage("activity/cell_bg_10.png")), middleOf(sheet));
}

} // namespace

ActivityLoginDaysView::ActivityLoginDaysView()
    : UIView("ActivityLoginDaysView", commonImage("activity/7_day_award.jpg")) {
    hasPanel(false);
    double middle = Screen::size().width / 2;
    cards_ = add<CardList<ServerActivityPrize>>(
        Rect{middle - Cards.width / 2, GAME_ORIGIANL_Y + CardsY, Cards.width, Cards.height}, 1, CardPitch,
        addDay, GridList::DIRECTION_HORIZONTAL);
    cards_->setMark(make<NinePatch>(commonImage("chose_bg_2.png"), Size{136, 308}, Rect{26, 27, 1, 1}));
    cards_->whenTapped([this](const ServerActivityPrize&) { showChoseItem(); });
    strip_ =
        place(add<NinePatch>(commonImage("info_bg_75.png"), Strip), {middle, GAME_ORIGIANL_Y + StripY}, Center);
    auto now = [] {
        const ServerActivity* event = ServerActivityBO::getActivityById(ACTIVITY_ID_SEVEN_LOGIN);
        return event ? *event : ServerActivity();
    };
    follow(this, now, [this](const ServerActivity& event) { showUI(event); });
}

void ActivityLoginDaysView::showUI(const ServerActivity& event) {
    // What is over stays to be seen.
    if (event.activityId != 0) cards_->fill(event.prizes);
    const std::vector<ServerActivityPrize>& days = cards_->things();
    auto next = std::ranges::find_if(days, [](const auto& day) { return stateOf(day) != Received; });
    cards_->select(next == days.end() ? days.size() - 1 : static_cast<size_t>(next - days.begin()));
    showChoseItem();
}

void ActivityLoginDaysView::showChoseItem() {
    strip_->removeAllChildren();
    if (!cards_->chosen()) return;
    const ServerActivityPrize& day = *cards_->chosen();
    const std::vector<Award>& awards = day.awards;
    // Many draw together.
    double scale = std::min(1.0, PrizeRoom / PrizePitch / std::max(1.0, static_cast<double>(awards.size())));
    double middle = Strip.height / 2, x = 8 + PrizePitch * scale / 2;
    for (const Award& award : awards) {
        auto* item = place(strip_->add<ItemView>(award), {x, middle});
        item->setScale(scale);
        item->extendItemViewToShowTipInfo();
        x += PrizePitch * scale;
    }
    auto* button = strip_->add<MenuButton>(
        "btn_2", [this, day] { receive(day); }, text("Activity7DaysText", 5));
    place(button, {Strip.width - 108, middle})->setEnabled(stateOf(day) == CanReceive);
}

void ActivityLoginDaysView::receive(const ServerActivityPrize& day) {
    // It may have ended while the screen is open.
    if (stateOf(day) != CanReceive) return Toast::show(text("ActivityText", 11));
    ServerActivityBO::asynReceiveActivity(ACTIVITY_ID_SEVEN_LOGIN, day.key, {});
}
