#include "server/rules/gangs/RaidRules.h"

#include "engine/services/Nth.h"
#include "engine/world/Clock.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "gamedata/items/BagKind.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/Mails.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/LootRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <optional>

namespace {

enum Field : size_t { Position = 0, HeroId = 1, Hp = 14, MaxHp = 15, Group = 16 }; // of an enemy
constexpr int64_t FightsADay = 2;
constexpr int64_t QuickDays = 7; ///< a chapter that is won so soon pays more

Value chapterOf(World& world, const Value& raidId) {
    return findEntry(world.answer("getRaidStatus")["data"], "raidId", raidId);
}

bool isIn(const Value& city, const Value& raidId) {
    return raidOf(city["combatId"]) == raidId.toInt();
}

/// Type 0 opens a chapter, type 1 begins one anew.
Value openRaid(World& world, const Value& param) {
    Value gang = OwnGang::record(world), chapter = chapterOf(world, param["raidId"]);
    bool anew = chapter["status"] != 0;
    GangCombatDM::Section section = GangCombatDM::getSection(param["raidId"].toInt32());
    int64_t cost = anew ? section.refreshNeed : section.openNeed;
    if (!chapter || OwnGang::self(world)["official"].toInt() < OFFICIAL_ELDER ||
        gang["gangAllActive"].toInt() < cost || param["type"] != int(anew))
        return result(0);
    gang.set("gangAllActive", gang["gangAllActive"].toInt() - cost);
    chapter.set("status", 1).set("progress", 0).set("opened", Clock::now());
    if (!hasBots(world)) return result(1);
    removeEntries(world.answer("getRaidData")["combats"],
                  [&param](const Value& city) { return isIn(city, param["raidId"]); });
    OwnGang::tell(world, anew ? OwnGang::RaidReset : OwnGang::RaidOpened, section.name, Clock::now());
    return result(1);
}

/// Each chapter has fights of its own every day.
int64_t fightsLeft(World& world, const Value& chapter) {
    return std::max<int64_t>(0, world.answer("getRaidData")["times"].toInt() - chapter["fought"].toInt());
}

Value tellRaid(World& world, const Value& param) {
    Value chapter = chapterOf(world, param["raidId"]), told = world.answer("getRaidData").copy();
    told.set("times", fightsLeft(world, chapter));
    if (!hasBots(world)) return told;
    int64_t left = chapter["opened"].toInt() + QuickDays * Calendar::Day - Clock::now();
    return told.set("awardTime", std::max<int64_t>(0, left));
}

/// As the client reads enemies: position, hero, level, star, five skills, quality, four pieces of equipment,
/// hit points left, all of them, wave.
Value defenders(const Table::Row& row) {
    Value all = Value::list();
    int64_t wave = 0;
    for (const char* group : {"group1", "group2", "group3"}) {
        ++wave;
        for (const Value& each : Value::parse(row[group].toText()).items()) {
            const Value& level = row["monsterLv"];
            int64_t skill = level.toInt() / 2, equipment = level.toInt() - 10, hp = each[4].toInt() * 3 / 4;
            all.push(
                Value::list({each[0], each[1], level, each[2], skill, skill, skill, skill, 0,
                             row["equipQuality"], equipment, equipment, equipment, equipment, hp, hp, wave}));
        }
    }
    return all;
}

/// Each city has its own defenders, of whom a standing answer may tell at first.
Value city(World& world, const Value& combatId) {
    Value cities = world.answer("getRaidData")["combats"];
    if (!findEntry(cities, "combatId", combatId))
        cities.push(Value::record({{"combatId", combatId}, {"progress", 0}}));
    Value found = findEntry(cities, "combatId", combatId);
    if (found["enemyList"]) return found;
    if (hasBots(world)) {
        found.set("enemyList", defenders(DataBase::table("s_party_combat").byId(combatId))).set("group", 1);
    } else {
        const Value& siege = world.answer("getCombatData", Value::record({{"combatId", combatId}}));
        found.set("enemyList", siege["enemyList"].copy()).set("group", siege["group"]);
    }
    return found;
}

Value tellSiege(World& world, const Value& param) {
    Value there = city(world, param["combatId"]);
    Value told = hasBots(world) ? Value::record({{"state", 0}}) : world.answer("getCombatData", param).copy();
    return told.set("process", there["progress"])
        .set("group", there["group"])
        .set("enemyList", there["enemyList"]);
}

Value prepareFight(World& world, const Value& param) {
    enum Result { Ready = 1, SomebodyFights = 2, NoFightsLeft = 3 };
    if (!hasBots(world) && world.answer("getCombatData", param)["state"] != 0) return result(SomebodyFights);
    return result(fightsLeft(world, chapterOf(world, raidOf(param["combatId"]))) > 0 ? Ready : NoFightsLeft);
}

Value beginFight(World& world, const Value& param) {
    Value there = city(world, param["combatId"]);
    if (Value chapter = chapterOf(world, raidOf(param["combatId"]))) raise(chapter, "fought");
    return Value::record({{"group", there["group"]}, {"enemyList", there["enemyList"]}});
}

/// Who did how much there.
void writeHurt(Value there, const Value& lord, double damage) {
    Value rows = listIn(there, "hurt"), row = findEntry(rows, "lordId", lord["lordId"]);
    if (!row) rows.push(row = lord.copy().set("damage", 0));
    row.set("damage", row["damage"].toInt() + static_cast<int64_t>(damage));
}

/// The sums of all cities of a chapter.
Value chapterHurt(World& world, const Value& raidId) {
    Value sums = Value::record();
    for (const Value& each : world.answer("getRaidData")["combats"].items())
        if (isIn(each, raidId))
            for (const Value& row : each["hurt"].items()) writeHurt(sums, row, row["damage"].toReal());
    return sums["hurt"] ? sums["hurt"] : Value::list();
}

/// The lord's place among those who fought, from 0; nothing if he didn't.
std::optional<size_t> placeOfLord(World& world, const Value& hurt) {
    Value own = findEntry(hurt, "lordId", world.lord()["lordId"]);
    if (!own) return {};
    return std::ranges::count_if(
        hurt.items(), [&own](const Value& row) { return row["damage"].toInt() > own["damage"].toInt(); });
}

/// Coins for whoever fought there; for the first of them also one of the things that the city's sheet shows,
/// and gang coins for the last blow.
void payForCity(World& world, const Value& there, const Value& last) {
    constexpr double Coins[] = {50000, 40000, 30000, 20000}, LastBlow = 50;
    constexpr size_t First = 3;
    std::optional<size_t> place = placeOfLord(world, there["hurt"]);
    if (!place) return;
    Value prizes =
        Value::list({Value::list({ITEM_TYPE_COIN, 0, Coins[std::min(*place, std::size(Coins) - 1)]})});
    const GangCombat* city = GangCombatDM::getCombatDataById(there["combatId"].toInt());
    if (*place < First && city && !city->drops.empty()) {
        const Award& drop = city->drops[diceAt(world, city->combatId)() % city->drops.size()];
        prizes.push(Value::list({drop.kind, drop.id, 1}));
    }
    if (last["lordId"] == world.lord()["lordId"]) prizes.push(Value::list({ITEM_TYPE_PARTY_COIN, 0, LastBlow}));
    sendMail(world, MailKind::RaidSpoils, prizes);
}

/// When the last city of a chapter has fallen, all members are paid, and more within seven days. So are those
/// who did most.
void winChapter(World& world, int64_t combatId, int64_t time) {
    constexpr double GangCoins = 100, ForFirst[] = {150, 100, 50, 0};
    int raidId = raidOf(combatId);
    Value chapter = chapterOf(world, raidId), cities = world.answer("getRaidData")["combats"];
    double fallen = 0, all = 0;
    for (const GangCombat* each : GangCombatDM::getCombatsBySectionId(raidId)) {
        all += 1;
        fallen += std::min(1.0, findEntry(cities, "combatId", each->combatId)["progress"].toReal());
    }
    if (!chapter || all == 0) return;
    chapter.set("progress", fallen / all);
    if (fallen < all) return;
    GangCombatDM::Section section = GangCombatDM::getSection(raidId);
    bool quick = time - chapter["opened"].toInt() < QuickDays * Calendar::Day;
    size_t last = std::size(ForFirst) - 1,
           place = placeOfLord(world, chapterHurt(world, raidId)).value_or(last);
    double coins = GangCoins + (quick ? section.partyCoin : 0) + ForFirst[std::min(place, last)];
    OwnGang::tell(world, OwnGang::RaidWon, section.name, time);
    sendMail(world, MailKind::RaidSpoils, Value::list({Value::list({ITEM_TYPE_PARTY_COIN, 0, coins})}));
    if (Value next = chapterOf(world, raidId + 1); next && next["status"] == 0)
        next.set("status", 1).set("opened", time);
}

/// Of all its defenders: `Hp` or `MaxHp`.
double sumOf(const Value& there, Field points) {
    double sum = 0;
    for (const Value& enemy : there["enemyList"].items()) sum += enemy[points].toReal();
    return sum;
}

/// How far the city has come, after its defenders were hurt.
void judge(World& world, Value there, const Value& fighter, double hpBefore, int64_t time) {
    double hp = sumOf(there, Hp), all = sumOf(there, MaxHp);
    writeHurt(there, fighter, hpBefore - hp);
    there.set("progress", all > 0 ? 1 - hp / all : 1);
    if (hp > 0 || !hasBots(world)) return;
    dropLoot(world, there["combatId"].toInt());
    payForCity(world, there, fighter);
    winChapter(world, there["combatId"].toInt(), time);
}

void wound(World& world, Value there, const Value& group, const Value& lives) {
    double before = sumOf(there, Hp);
    if (before <= 0) return;
    for (Value enemy : there["enemyList"].items())
        if (enemy[Group] == group)
            enemy.setItem(
                Hp, std::clamp<int64_t>(nth(lives, enemy[Position].toInt())[1].toInt(), 0, enemy[Hp].toInt()));
    judge(world, there, OwnGang::asMember(world, 0), before, Clock::now());
}

Value goOn(World& world, const Value& param) {
    Value there = city(world, param["combatId"]);
    wound(world, there, param["group"], Value::list());
    there.set("group", param["group"].toInt() + 1);
    return Value::record();
}

Value endFight(World& world, const Value& param) {
    dismissHired(world, GANG_COMBAT_EMPLOY);
    wound(world, city(world, param["combatId"]), param["group"], param["enemy"]);
    return Value::record();
}

Value tellChapterRank(World& world, const Value& param) {
    if (!hasBots(world)) return {};
    return Value::record({{"data", chapterHurt(world, param["raidId"])}});
}

Value tellCityRank(World& world, const Value& param) {
    if (!hasBots(world)) return {};
    Value rows = city(world, param["combatId"])["hurt"].copy();
    for (Value row : rows.items()) row.set("gangName", world.lord()["partyName"]);
    return Value::record({{"data", rows ? rows : Value::list()}});
}

Value tellFighter(World&, const Value& param) {
    if (!Lords::isOne(param["lordId"])) return {};
    return Value::record({{"heroList", Lords::lineup(Lords::find(param["lordId"]))}});
}

/// After two free draws a day each one is dearer. Rings have other ones.
Value drawBuff(World& world, const Value& param) {
    constexpr int64_t FirstBuff = 999901, Buffs = 8;
    constexpr int OfRaids = 1;
    if (param["type"] != OfRaids) return {};
    Value& buff = world.answer("getBuff", param);
    if (buff["free"].toInt() > 0) {
        raise(buff, "free", -1);
    } else {
        int n = buff["refreshCount"].toInt32() + 1;
        if (!world.pay(ITEM_TYPE_INGOT, 0, GangCombatDM::refreshBuffNeed(n))) return TooFewIngots;
        raise(buff, "refreshCount");
    }
    return buff.set("buffer", Value::list({Value::list({FirstBuff + world.random() % Buffs})})).copy();
}

} // namespace

RuleTable raidRules() {
    return {
        {"openGangRaid", openRaid, {"raidId", "type"}},
        {"getRaidData", tellRaid, {"raidId"}},
        {"getCombatData", tellSiege, {"combatId"}},
        {"prepareGangCombat", prepareFight, {"combatId"}},
        {"beginGangCombat", beginFight, {"combatId"}},
        {"combatHp", goOn, {"combatId", "group"}},
        {"endGangCombat", endFight, {"combatId", "group", {"enemy", Needed::List}}},
        {"getRaidRank", tellChapterRank, {"raidId"}},
        {"getCombatRank", tellCityRank, {"combatId"}},
        {"getCombatRankAll", tellCityRank, {"combatId"}},
        {"getCombatRankAllHero", tellFighter, {"lordId"}},
        {"getNewBuff", drawBuff, {"type"}},
    };
}

void beginRaids(World& world) {
    Value chapters = Value::list();
    for (int chapter = GangCombatDM::FirstChapter; chapter <= GangCombatDM::getChapterNum(); ++chapter)
        chapters.push(Value::record({{"raidId", chapter}, {"status", 0}, {"progress", 0}}));
    world.answer("getRaidStatus") = Value::record({{"data", chapters}});
    world.answer("getRaidData") =
        Value::record({{"times", FightsADay}, {"result", 1}, {"awardTime", 0}, {"combats", Value::list()}});
}

void renewRaids(World& world) {
    world.answer("getRaidData").set("times", FightsADay);
    for (Value chapter : world.answer("getRaidStatus")["data"].items()) chapter.set("fought", 0);
}

void visitRaids(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    constexpr int64_t EachLevel = 1000;
    for (const Value& chapter : world.answer("getRaidStatus")["data"].items()) {
        if (chapter["status"] == 0 || chapter["progress"].toReal() >= 1) continue;
        for (const GangCombat* each : GangCombatDM::getCombatsBySectionId(chapter["raidId"].toInt32())) {
            Value there = city(world, each->combatId);
            double before = sumOf(there, Hp);
            if (before <= 0) continue;
            int64_t damage = member["lordLevel"].toInt() * EachLevel * (50 + dice() % 101) / 100;
            for (Value enemy : there["enemyList"].items()) {
                int64_t hit = std::min(damage, enemy[Hp].toInt());
                enemy.setItem(Hp, enemy[Hp].toInt() - hit);
                if (damage > 0) there.set("group", enemy[Group]);
                damage -= hit;
            }
            return judge(world, there, member, before, time);
        }
    }
}
