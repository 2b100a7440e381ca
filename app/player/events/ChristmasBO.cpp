#include "player/events/ChristmasBO.h"

#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr int64_t Coupon = 999;
/// The first packs are limited, the others are there for everybody.
constexpr size_t LimitedGifts = 2;

struct Winner {
    std::string nick;
    Award award;
};

struct Christmas {
    Countdown left;
    double coupons = 0;
    std::vector<ChristmasGift> gifts;
    std::vector<Winner> winners;
};

Christmas& christmas() {
    return session<Christmas>();
}

void readChristmas(Request& answer) {
    Christmas& event = christmas();
    event.left.start(within<int64_t>(answer.data["cd"], 0, INT32_MAX));
    event.coupons = amountOf(answer.data["giftRemain"]);
    event.gifts.clear();
    for (const Value& gift : answer.data["giftRewards"].items())
        event.gifts.push_back({.id = gift["id"].toInt(),
                               .price = amountOf(gift["price"]),
                               .limited = event.gifts.size() < LimitedGifts,
                               .stock = countOf(gift["count"]),
                               .left = countOf(gift["count"])});
    event.winners.clear();
    for (const Value& winner : answer.data["history"].items())
        if (std::vector<Award> awards = parseServerOrDBBagData(winner["rewards"]); !awards.empty())
            event.winners.push_back({winner["nick"].toText(), awards[0]});
}

ChristmasGift* findGift(int64_t id) {
    auto gift = std::ranges::find(christmas().gifts, id, &ChristmasGift::id);
    return gift == christmas().gifts.end() ? nullptr : &*gift;
}

void receiveGift(Request& answer) {
    const ChristmasGift* gift = findGift(answer.param["id"].toInt());
    if (!gift || !BagBO::isClaimed(answer)) return;
    Christmas& event = christmas();
    event.coupons = std::max(event.coupons - gift->price, 0.0);
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, Coupon, -gift->price);
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, answer.data["propId"].toInt(), 1);
    for (size_t i = 0; i < std::min(event.gifts.size(), answer.data["count"].size()); ++i)
        event.gifts[i].left = countOf(answer.data["count"][i]);
    Doors::open("Toast", text("FundText", 27));
}

/// The number of what the player is told instead; 0: nothing stands in the way.
int whyNot(const ChristmasGift& gift) {
    if (ChristmasBO::getRemainTime() <= 0) return 20;
    if (gift.limited && gift.stock <= 0) return 33;
    return ChristmasBO::getCoupons() < gift.price ? 28 : 0;
}

} // namespace

void ChristmasBO::connect() {
    Request::onAnswer("christmasData", readChristmas);
    Request::onAnswer("buyChristmasGift", receiveGift);
    Request::onRefusal("buyChristmasGift", {{"christmasData"}});
}

void ChristmasBO::asynGetChristmasData(Listener<> done) {
    ManagerRequest::requestChristmasData(done);
}

int64_t ChristmasBO::getRemainTime() {
    return christmas().left.left();
}

double ChristmasBO::getCoupons() {
    return christmas().coupons;
}

const std::vector<ChristmasGift>& ChristmasBO::getGifts() {
    return christmas().gifts;
}

std::vector<std::string> ChristmasBO::getChristmasHistory() {
    std::vector<std::string> words;
    for (const auto& [nick, award] : christmas().winners)
        words.push_back(
            fill(text("FundText", 34), {nick, BagBO::getItemInfo(award.kind, award.id).name, award.count}));
    return words;
}

void ChristmasBO::asynBuyGift(int64_t id, Listener<> done) {
    const ChristmasGift* gift = findGift(id);
    if (!gift) return;
    if (int reason = whyNot(*gift)) return void(Doors::open("Toast", text("FundText", reason)));
    ManagerRequest::requestBuyChristmasGift(done, id);
}
