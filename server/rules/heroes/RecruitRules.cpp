#include "server/rules/heroes/RecruitRules.h"

#include "engine/world/Clock.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/items/BagKind.h"
#include "player/shops/LotteryBO.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

enum DrawType : int { Single = 1, Ten = 2 };

/// All who can be won, of so many stars by birth; 0: of any.
std::vector<Table::Row> heroesOf(int stars) {
    std::vector<Table::Row> heroes = DataBase::table("s_hero").all("canGet", 0);
    std::erase_if(heroes, [stars](const Table::Row& hero) { return stars > 0 && hero["defaltStar"] != stars; });
    return heroes;
}

Value drawHero(World& world, int stars) {
    std::vector<Table::Row> heroes = heroesOf(stars);
    return heroes[world.random() % heroes.size()]["heroId"];
}

/// Of whatever stars, and new to the lord unless he has nearly all.
Value drawNewcomer(World& world) {
    Value heroId = drawHero(world, 0);
    for (int again = 20; again > 0 && world.hero(heroId); --again) heroId = drawHero(world, 0);
    return heroId;
}

/// As the client shows a draw: {awards, convert}. A hero who is owned already comes as souls.
class Drawn {
public:
    explicit Drawn(World& world)
        : world_(world) {}

    void addHero(const Value& heroId) {
        if (!world_.hero(heroId)) return add(ITEM_TYPE_HERO, heroId, 1);
        converted_.push(heroId);
        add(ITEM_TYPE_YUANSHEN, heroId, static_cast<int64_t>(HeroDM::heroExchangeYuanShen));
    }
    void add(int itemType, const Value& id, int64_t count) {
        Value award = Value::record({{"type", itemType}, {"item", id}, {"count", count}});
        world_.giveAll(Value::list({award}));
        awards_.push(award);
    }
    Value answer() const { return Value::record({{"awards", awards_}, {"convert", converted_}}); }

private:
    World& world_;
    Value awards_ = Value::list(), converted_ = Value::list();
};

/// What the recruiting hall's scroll promises with the draw that comes next, as stars by birth: 1 is a hero of
/// any, 0 nothing but luck.
int promisedStars(LotteryBO::Kind kind, DrawType type, bool first) {
    if (type == Ten) return kind == LotteryBO::Kind::Ingot ? 3 : first ? 2 : 0;
    return kind == LotteryBO::Kind::Ingot && first ? 1 : 0;
}

/// Souls, now and then a whole hero; ingots find better ones, and more of them. What coins find sells for less
/// than the draw costs.
void drawByLuck(World& world, Drawn& drawn, LotteryBO::Kind kind) {
    bool ingots = kind == LotteryBO::Kind::Ingot;
    uint32_t heroOnceIn = ingots ? 5 : 15, luck = world.random() % 100;
    int stars = luck < (ingots ? 30U : 60U) ? 1 : luck < (ingots ? 75U : 92U) ? 2 : 3;
    Value heroId = drawHero(world, stars);
    if (world.random() % heroOnceIn == 0) return drawn.addHero(heroId);
    drawn.add(ITEM_TYPE_YUANSHEN, heroId, ingots ? 2 + world.random() % 3 : 1 + world.random() % 2);
}

/// Who has few heroes gets new ones, but none whom a task will bring him.
bool drawCompanion(World& world, Drawn& drawn) {
    constexpr size_t Few = 3;
    if (world.answer("getHeroList")["heroList"].size() >= Few) return false;
    auto comes = [&world](const Value& heroId) {
        return world.hero(heroId) || DataBase::table("s_task").first("hero", heroId);
    };
    Value heroId = drawHero(world, 1);
    while (comes(heroId)) heroId = drawHero(world, 1);
    drawn.addHero(heroId);
    return true;
}

/// Seconds until the next free draw. When the day's are used up, it comes at midnight.
int64_t waitAfter(int64_t freeLeft) {
    constexpr int64_t BetweenDraws = 600;
    int64_t now = Clock::now();
    return freeLeft > 0 ? BetweenDraws : Calendar::midnight(now) + Calendar::Day - now;
}

Value recruit(World& world, const Value& param) {
    auto kind = static_cast<LotteryBO::Kind>(param["kind"].toInt32());
    auto type = static_cast<DrawType>(param["type"].toInt32());
    bool coins = kind == LotteryBO::Kind::Coin;
    int draws = type == Single ? 1 : 10;
    Value state;
    for (const Value& each : world.answer("getLotteryInfo")["lotteryInfo"].items())
        if (each["kind"] == param["kind"] && each["type"] == param["type"]) state = each;
    bool free = type == Single && state["cdt"].toInt() <= 0 && (!coins || state["freeTimes"].toInt() > 0);
    if (int64_t left = state["freeTimes"].toInt() - 1; free)
        state.set("freeTimes", left).set("cdt", waitAfter(left));
    else if (!world.pay(coins ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, LotteryBO::getPrice(kind, draws)))
        return coins ? TooFewCoins : TooFewIngots;

    Drawn drawn(world);
    int promised = promisedStars(kind, type, state["isFrist"].toInt() > 0);
    auto kept = static_cast<int>(world.random() % static_cast<uint32_t>(draws));
    for (int i = 0; i < draws; ++i) {
        if (promised > 0 && i == kept)
            drawn.addHero(promised > 1 ? drawHero(world, promised) : drawNewcomer(world));
        else if (!drawCompanion(world, drawn))
            drawByLuck(world, drawn, kind);
    }
    state.set("isFrist", 0);
    world.count(Deeds::Recruited, draws);
    return drawn.answer();
}

/// One hero for the week, and souls of some others for the day.
Value tellHotHeroes(World& world, const Value&) {
    constexpr size_t ADay = 4;
    if (!hasBots(world)) return {};
    int64_t now = Clock::now();
    std::mt19937 week = diceAt(world, Calendar::monday(now)), day = diceAt(world, Calendar::midnight(now));
    std::vector<Table::Row> great = heroesOf(3), good = heroesOf(2);
    Value souls = Value::list();
    for (size_t first = day(); souls.size() < std::min(ADay, good.size());)
        souls.push(Value::list({ITEM_TYPE_YUANSHEN, good[(first + souls.size()) % good.size()]["heroId"], 5}));
    return world.answer("hotHero") =
               Value::record({{"weekHot", great[week() % great.size()]["heroId"]}, {"dayHot", souls}});
}

/// Sometimes the week's hero, else twice the souls of one of the day's.
Value recruitHotHero(World& world, const Value&) {
    constexpr uint32_t HeroOnceIn = 5;
    if (!world.pay(ITEM_TYPE_INGOT, 0, LotteryBO::getPrice(LotteryBO::Kind::HotHero, 1))) return TooFewIngots;
    world.count(Deeds::Recruited);
    tellHotHeroes(world, {});
    const Value &hot = world.answer("hotHero"), &souls = hot["dayHot"];
    Drawn drawn(world);
    if (world.random() % HeroOnceIn == 0 || souls.size() == 0) {
        drawn.addHero(hot["weekHot"]);
    } else {
        const Value& day = souls[world.random() % souls.size()];
        drawn.add(ITEM_TYPE_YUANSHEN, day[1], 2 * day[2].toInt());
    }
    return drawn.answer();
}

} // namespace

RuleTable recruitRules() {
    return {
        {"doLottery", recruit, {{"kind", 1, 2}, {"type", 1, 2}}},
        {"hotHero", tellHotHeroes},
        {"doHotHero", recruitHotHero},
    };
}
