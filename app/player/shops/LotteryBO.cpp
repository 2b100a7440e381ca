#include "player/shops/LotteryBO.h"

#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/shops/RecruitInfo.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/HeroRequests.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

namespace {

using LotteryBO::Drawn;
using LotteryBO::Kind;

enum Type : int { Single = 1, Ten = 2 };
constexpr double CoinPrices[] = {10000, 90000}, IngotPrices[] = {288, 2580}, HotHeroPrice = 400;

Type typeOf(int times) {
    return times == 10 ? Ten : Single;
}

Drawn readDrawn(const Value& answer) {
    Drawn drawn{.awards = parseServerOrDBBagData(answer["awards"])};
    for (const Value& heroId : answer["convert"].items()) drawn.convert.push_back(heroId.toInt());
    return drawn;
}

void book(Request& draw, Kind kind, int times, double cost) {
    BagBO::grant(readDrawn(draw.data).awards);
    BagBO::addBag(LotteryBO::getCurrency(kind), 0, -cost);
    int words = kind == Kind::HotHero ? 47 : (kind == Kind::Coin ? 43 : 45) + (times == 10);
    if (kind == Kind::Coin)
        UserInfo::report("useCoin", {{"type", text("TKText", words)}, {"count", cost}});
    else
        TKGame::onPurchase(text("TKText", words), 1, cost);
    GetDayActive::add(TYPE_GO_RECRUIT, times);
}

void applyDraw(Request& draw) {
    Kind kind = draw.param["kind"] == Kind::Coin ? Kind::Coin : Kind::Ingot;
    book(draw, kind, draw.param["type"] == Ten ? 10 : 1, amountOf(draw.param["cost"]));
}

} // namespace

void LotteryBO::connect() {
    Request::onAnswer("doLottery", applyDraw);
    Request::onAnswer("doHotHero", [](Request& draw) { book(draw, Kind::HotHero, 1, HotHeroPrice); });
}

double LotteryBO::getPrice(Kind kind, int times) {
    if (kind == Kind::HotHero) return HotHeroPrice;
    return (kind == Kind::Coin ? CoinPrices : IngotPrices)[typeOf(times) - 1];
}

double LotteryBO::getCost(Kind kind, int times) {
    int number = static_cast<int>(kind);
    bool free = times == 1 && RecruitInfo::isKnown(number, Single) &&
                RecruitInfo::getCdTimes(number, Single) <= 0 &&
                (kind == Kind::Ingot || RecruitInfo::getFreeTimes(number, Single) > 0);
    return free ? 0 : getPrice(kind, times);
}

BagKind LotteryBO::getCurrency(Kind kind) {
    return kind == Kind::Coin ? BAG_KIND_COIN : BAG_KIND_INGOT;
}

void LotteryBO::asynDoLottery(Kind kind, int times, Listener<const Drawn&> done) {
    const char* name = kind == Kind::HotHero ? "doHotHero" : "doLottery";
    auto drawn = [done, name] { done(readDrawn(ManagerData::getCacheData(name).data)); };
    if (kind == Kind::HotHero) return ManagerRequest::requestDoHotRecruit(drawn);
    // Whether it is free is settled now: the answer brings the next wait with it.
    double cost = getCost(kind, times);
    std::function<bool()> isFree;
    if (cost == 0) isFree = [kind, times] { return getCost(kind, times) == 0; };
    ManagerRequest::requestDoRecruit(drawn, static_cast<int64_t>(kind), typeOf(times), cost, isFree);
}
