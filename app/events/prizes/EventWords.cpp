#include "events/prizes/EventWords.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/RichLabel.h"
#include "player/BagBO.h"
#include "shell/Doors.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>

namespace {

using Prize = EventWords::Prize;
using Line = EventWords::Line;

const std::string& words(int key) {
    return text("ActivityText", key);
}

void print(const Line& line, std::string_view words, Color color) {
    line.label->print(words, FONTS_SIZE_BIG, color);
}

std::string progressOf(const ServerActivity& event, const Prize& prize) {
    return fill("%s/%s", {event.status, prize.need});
}

// The server counts payments in yuan; players know them as ingots.
constexpr double IngotsPerYuan = 10;

Ref<Node> heading(const std::string& words) {
    return make<Label>(words, FONTS_SIZE_BIG, Hue::Gold);
}

std::string aboutRecharge(const ServerActivity& event) {
    return words(ServerActivityDM::getConfigById(event.activityId)->desc);
}

void headRecharge(const Line& line, const ServerActivity&, const Prize& prize) {
    constexpr int Digits = 8;
    print(line, words(8) + " ", Hue::Gold);
    line.label->addIcon(make<BitmapLabel>(numberFont(Digits), fill("%s", {prize.need * IngotsPerYuan})));
    Ref<Sprite> ingot = createItemSprite(BAG_KIND_INGOT);
    ingot->setScale(0.6);
    line.label->addIcon(ingot);
    print(line, words(9), Hue::Gold);
}

/// By the item's quality; the sixth prize shines as a whole.
Color colorRecharge(const Prize& prize, const Award& award) {
    constexpr Color colors[] = {{255, 255, 255}, {109, 151, 17}, {70, 127, 241}, {199, 74, 246}, {248, 176, 1}};
    constexpr int64_t Best = 6;
    int quality = prize.key == Best ? 5 : BagBO::getItemInfo(award.kind, award.id).quality;
    return colors[std::clamp(quality, 1, 5) - 1];
}

std::string tellRecharge(const ServerActivity& event, const Prize& prize) {
    return words(10) + fill("%s/%s", {event.status * IngotsPerYuan, prize.need * IngotsPerYuan});
}

void leadToRecharge(const ServerActivity&) {
    UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_MIN, true);
}

void headLogins(const Line& line, const ServerActivity& event, const Prize& prize) {
    print(line, words(16) + progressOf(event, prize) + words(17), line.reached);
}

void headTask(const Line& line, const ServerActivity&, const Prize& prize) {
    print(line, prize.desc, line.reached);
}

/// So many days have pictures of their own.
constexpr int64_t DayPictures = 7;

Ref<Node> headDay(const ServerActivity&, const Prize& prize) {
    if (prize.key > DayPictures) return heading(fill("%s", {prize.key}) + words(17));
    auto day = make<Sprite>(commonImage(fill("activity/%s_day.png", {prize.key})));
    day->setScale(0.8);
    return day;
}

Ref<Node> pictureOfDay(const ServerActivity&, const Prize& prize) {
    return make<Sprite>(commonImage(fill("activity/%s_day_award.png", {(prize.key - 1) % DayPictures + 1})));
}

Ref<Node> headLevelGift(const ServerActivity&, const Prize& prize) {
    return heading(fill("%s", {prize.need}) + words(13));
}

Ref<Node> pictureOfGift(const ServerActivity&, const Prize&) {
    return make<Sprite>(commonImage("activity/award_1.png"));
}

std::string nameOfToken(const ServerActivity& event) {
    return BagBO::getItemInfo(BAG_KIND_XIAOHAOPIN, event.itemId).name;
}

std::string aboutTokens(const ServerActivity& event) {
    return fill(words(18), {nameOfToken(event)}) + fill(":%s", {event.status});
}

std::string tellTokens(const ServerActivity& event, const Prize& prize) {
    return words(19) + nameOfToken(event) + "\n(" + progressOf(event, prize) + ")";
}

Ref<Node> headExchange(const ServerActivity&, const Prize& prize) {
    if (prize.awards.empty()) return {};
    const Award& first = prize.awards[0];
    return heading(BagBO::getItemInfo(first.kind, first.id).name + fill("x%s", {first.count}));
}

Ref<Node> pictureOfExchange(const ServerActivity&, const Prize& prize) {
    if (prize.awards.empty()) return {};
    const Award& first = prize.awards[0];
    Ref<Sprite> icon = createItemSprite(first.kind, first.id);
    ItemView::extendItemViewToShowTipInfo(icon.get(), first.kind, first.id);
    return icon;
}

void refuseTokens(const ServerActivity& event) {
    Toast::show(fill(words(20), {nameOfToken(event)}));
}

template<int Key>
void say(const ServerActivity&) {
    Toast::show(words(Key));
}

} // namespace

const EventWords& EventWords::of(int64_t activityId) {
    static const EventWords recharge = {.about = aboutRecharge,
                                        .progress = tellRecharge,
                                        .refuse = leadToRecharge,
                                        .opensAtClaim = true,
                                        .title = headRecharge,
                                        .iconScale = 0.5,
                                        .countColor = colorRecharge};
    static const std::map<int64_t, EventWords> events = {
        {ACTIVITY_ID_RECHARGE_DAILY, {.heading = headDay, .picture = pictureOfDay, .inTurn = true}},
        {ACTIVITY_ID_RECHARGE_TOTAL, recharge},
        {ACTIVITY_ID_LEVEL, {.heading = headLevelGift, .picture = pictureOfGift, .tellsOfGifts = true}},
        {ACTIVITY_ID_LOGINS, {.refuse = say<21>, .opensAtClaim = true, .title = headLogins}},
        {ACTIVITY_ID_TOKENS,
         {.about = aboutTokens,
          .aboutColor = ServerActivityDM::getConfigById(ACTIVITY_ID_TOKENS)->titleColor,
          .progress = tellTokens,
          .refuse = refuseTokens,
          .heading = headExchange,
          .picture = pictureOfExchange}},
        {ACTIVITY_ID_CHAPTERS, {.refuse = say<68>, .title = headTask, .times = "x"}},
        {ACTIVITY_ID_RECHARGE_FESTIVAL, recharge},
        {ACTIVITY_ID_RECHARGE_TOTAL_V6, recharge},
    };
    static const EventWords silent;
    auto words = events.find(activityId);
    return words == events.end() ? silent : words->second;
}
