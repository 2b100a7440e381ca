#include "server/rules/mines/MineFightRules.h"

#include "engine/services/Nth.h"
#include "engine/world/Clock.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/mines/TreasureDM.h"
#include "player/heroes/HeroRecord.h"
#include "player/mines/Mine.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/bots/Lords.h"
#include "server/rules/Mails.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/mines/OwnMines.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

namespace {

using namespace OwnMines;

/// What the page of a mine promises to whoever takes it.
double plunderOf(const Value& mine) {
    constexpr double Share = 0.4;
    double gathered = 0;
    for (const Value& post : mine["defenders"].items()) gathered += post["topup"].toReal();
    return mine["state"] == Mine::Hostile ? std::floor(gathered * Share + 0.5) : 0;
}

/// The attack is on the mine that was asked about last. Both sides begin it as the one before has left them.
Value lookAtMine(World& world, const Value& param) {
    // Who guards a mine has some energy already: a third of what a lane can hold.
    constexpr const char* Unfought = R"({"heros": [], "grids": [0, 0, 0], "enemyGrids": [
        [300, 300, 300], [300, 300, 300], [300, 300, 300]]})";
    Value mine = mineOf(world, param["treasureId"]);
    if (!mine) return NoMine;
    Value& record = world.answer("getTreasureHeroRecord");
    if (record["treasureId"] != param["treasureId"])
        record = Value::parse(Unfought).set("treasureId", param["treasureId"]);
    Value lives = Value::list({0, 0, 0, 0, 0, 0});
    for (const Value& hero : findEntry(mine["defenders"], "position", param["position"])["heros"].items())
        lives.setItem(static_cast<size_t>(hero["position"].toInt() - 1), hero["hp"]);
    record.set("enemyHp", lives);
    return {};
}

/// For the next attack on the same mine.
void keepAttack(Value record, const Value& param) {
    Value heroes = record["heros"], energies = record["enemyGrids"];
    record.set("grids", param["grids"]);
    energies.setItem(static_cast<size_t>(param["position"].toInt() - 1), param["enemyGrids"]);
    for (const Value& life : param["heros"].items()) {
        if (life[0].toInt() <= 0) continue;
        removeEntry(heroes, "heroId", life[0]);
        heroes.push(Value::record({{"heroId", life[0]}, {"hp", life[1]}}));
    }
}

Value attackedMine(World& world) {
    return mineOf(world, world.answer("getTreasureHeroRecord")["treasureId"]);
}

Value beginAttack(World& world, const Value&) {
    Value mine = attackedMine(world);
    if (!mine) return NoMine;
    if (mine["status"] != 1) mine.set("status", 1).set("cdTime", 600);
    return {};
}

/// The time to take it is over. A minute more or less is the clocks'.
bool isOver(const Value& mine) {
    constexpr int64_t Tolerance = 60;
    return !mine || (mine["status"] == 1 && mine["cdTime"].toInt() <= Tolerance);
}

Value endAttack(World& world, const Value& param) {
    Value mine = attackedMine(world), post = findEntry(mine["defenders"], "position", param["position"]);
    // Whoever comes too late may end his fight, but takes nothing.
    bool tooLate = param["isLast"] != 1 && isOver(mine);
    if (!post && !tooLate) return NoMine;
    keepHired(world, CAIHUANG_EMPLOY, param["employ"]);
    keepAttack(world.answer("getTreasureHeroRecord"), param);
    if (!mine) return {};
    bool won = param["star"].toInt() > 0;
    const Value& left = param["enemy"];
    for (Value hero : post["heros"].items())
        hero.set("hp", won ? Value(0) : nth(left, hero["position"].toInt())[1]);
    bool fallen = true;
    for (const Value& each : mine["defenders"].items())
        for (const Value& hero : each["heros"].items()) fallen = fallen && hero["hp"] == 0;
    if (fallen && tooLate) {
        mine.set("cdTime", 0);
        return {};
    }
    if ((param["isLast"] == 1) != fallen) return WrongParameter;
    if (!fallen) return {};
    dismissHired(world, CAIHUANG_EMPLOY);
    double plunder = plunderOf(mine);
    mine.set("state", Mine::Held).set("status", 0).set("defenders", Value::list());
    mine.set("remainTime", TreasureDM::MINING_TIME).set("noDispatchTime", 600);
    mine.set("ends", Clock::now() + TreasureDM::MINING_TIME);
    if (plunder > 0) world.giveAll(yieldOf(mine, plunder));
    return Value::record({{"count", plunder}});
}

/// The lord's own heroes there, and half of what companions could send.
int64_t strengthOf(World& world, const Value& mine) {
    int64_t all = 0;
    for (const Value& post : mine["defenders"].items()) {
        if (Lords::isOne(post["lordId"])) all += Lords::fightValue(Lords::find(post["lordId"])) / 2;
        if (post["lordId"] != world.lord()["lordId"]) continue;
        for (const Value& guard : post["heros"].items())
            if (Value hero = world.hero(guard["heroId"]))
                all += HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero));
    }
    return all;
}

void keepDefence(World& world, const Value& mine, const Lords::Lord& attacker, bool held, int64_t time) {
    constexpr size_t Remembered = 20;
    constexpr int Held = 1, Lost = 2;
    int64_t id = nextNumber(world, "defences");
    Value record = Value::record({{"recordId", id}, {"battleId", attacker.id}, {"data", 0}});
    record.set("icon", attacker.icon).set("level", attacker.level).set("lordName", attacker.name);
    record.set("result", held ? Held : Lost).set("oreId", mine["oreId"]).set("at", time);
    remember(world.answer("getTreasureDefendRecords")["records"], record, Remembered);
    world.answer("hasNewDefend").set("hasNewDefend", 1);
}

/// The latest first. Each tells how long ago it was.
Value tellDefences(World& world, const Value&) {
    Value::List told = world.answer("getTreasureDefendRecords")["records"].items();
    for (Value record : told)
        if (record["at"]) record.set("time", Clock::now() - record["at"].toInt());
    std::ranges::stable_sort(told, {}, [](const Value& record) { return record["time"].toInt(); });
    world.answer("hasNewDefend").set("hasNewDefend", 0);
    return Value::record({{"records", Value::list(std::move(told))}});
}

} // namespace

RuleTable mineFightRules() {
    return {
        {"getTreasureHeroRecord", lookAtMine, {"treasureId", {"position", 1, TreasureDM::MAX_DEFEND_COUNT}}},
        {"beginTreasure", beginAttack},
        {"endTreasure",
         endAttack,
         {{"position", 1, TreasureDM::MAX_DEFEND_COUNT},
          "isLast",
          "star",
          {"employ", Needed::List},
          {"grids", Needed::List},
          {"enemyGrids", Needed::List},
          {"heros", Needed::List},
          {"enemy", Needed::List}}},
        {"getTreasureDefendRecords", tellDefences},
    };
}

bool defendMine(World& world, Value mine) {
    constexpr int64_t Nearby = 10, LeastLuck = 50, MoreLuck = 60;
    constexpr double Kept = 0.6;
    std::mt19937 dice = diceAt(world, mine["treasureId"].toInt());
    int64_t hidden = DataBase::table("s_ore").byId(mine["oreId"])["protectTime"].toInt(),
            open = TreasureDM::MINING_TIME - hidden, left = mine["remainTime"].toInt();
    auto foundAt = static_cast<int64_t>(dice() % static_cast<uint64_t>(2 * open));
    // What befell companions before the lord came to help them is over.
    bool earlier = ownPost(world, mine)["since"].toInt() > TreasureDM::MINING_TIME - foundAt;
    if (mine["found"] || foundAt >= open || left > foundAt || earlier || strengthOf(world, mine) == 0)
        return true;
    mine.set("found", 1);
    int64_t level = world.lord()["level"].toInt() - Nearby + static_cast<int64_t>(dice() % Nearby);
    Lords::Lord attacker = Lords::ofLevel(level, dice());
    int64_t luck = LeastLuck + static_cast<int64_t>(dice() % MoreLuck);
    bool held = strengthOf(world, mine) * 100 >= Lords::fightValue(attacker) * luck;
    int64_t now = Clock::now(), moment = std::min(now, mine["ends"].toInt(now + foundAt) - foundAt);
    keepDefence(world, mine, attacker, held, moment);
    if (held) return true;
    double dug = dugAt(mine, ownPost(world, mine), TreasureDM::MINING_TIME - foundAt);
    double kept = std::floor(dug * Kept);
    sendMail(world, MailKind::MineLost, kept >= 1 ? yieldOf(mine, kept) : Value::list())
        .set("time", Calendar::date(moment));
    return false;
}
