#include "server/rules/gangs/LootRules.h"

#include "engine/world/Clock.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "server/bots/Bots.h"
#include "server/rules/Mails.h"
#include "server/rules/gangs/OwnGang.h"
#include "server/rules/gangs/RaidRules.h"

namespace {

enum By : int { Server = 1, HandOfMaster = 2 };

Value loot(World& world) {
    return world.answer("getRewardApply")["data"];
}

Value findLoot(World& world, const Value& param) {
    for (Value item : loot(world).items())
        if (item["type"] == param["type"] && item["item"] == param["item"]) return item;
    return {};
}

Value tellLoot(World& world, const Value&) {
    Value& told = world.answer("getRewardApply");
    if (hasBots(world)) told.set("gangOfficial", OwnGang::self(world)["official"]);
    return {};
}

Value apply(World& world, const Value& param) {
    Value wished = findLoot(world, param);
    if (!wished) return result(0);
    for (const Value& item : loot(world).items())
        removeEntry(item["applyRank"], "lordId", world.lord()["lordId"]);
    if (param["state"] == 1) listIn(wished, "applyRank").push(OwnGang::asMember(world, 0));
    return result(1);
}

void hand(World& world, Value item, const Value& lord, By by) {
    Value prop = Value::record({{"type", item["type"]}, {"item", item["item"]}});
    Value entry = Value::record({{"prop", prop}, {"toName", lord["lordName"]}, {"type", by}});
    listIn(world.answer("getRaidAllotHis"), "data").push(entry.set("time", Clock::now()));
    if (lord["lordId"] == world.lord()["lordId"])
        sendMail(world, by == HandOfMaster ? MailKind::LootFromMaster : MailKind::RaidSpoils,
                 Value::list({Value::list({item["type"], item["item"], 1})}),
                 Value::list({world.lord()["nick"]}));
    item.set("count", item["count"].toInt() - 1);
    removeEntry(item["applyRank"], "lordId", lord["lordId"]);
}

Value allot(World& world, const Value& param) {
    Value item = findLoot(world, param), lord = findEntry(item["applyRank"], "lordId", param["lordId"]);
    if (world.answer("getRewardApply")["gangOfficial"] != OFFICIAL_MASTER || !lord ||
        item["count"].toInt() <= 0)
        return result(0);
    hand(world, item, lord, HandOfMaster);
    return result(1);
}

} // namespace

RuleTable lootRules() {
    return {
        {"getRewardApply", tellLoot},
        {"rewardApply", apply, {"type", "item", "state"}},
        {"masterAllotReward", allot, {"type", "item", "lordId"}},
    };
}

void dropLoot(World& world, int64_t combatId) {
    const std::vector<Award> drops = GangCombatDM::getSection(raidOf(combatId)).drops;
    if (drops.empty()) return;
    const Award& drop = drops[diceAt(world, combatId)() % drops.size()];
    Value kind = Value::record({{"type", drop.kind}, {"item", drop.id}});
    Value item = findLoot(world, kind);
    if (!item) loot(world).push(item = kind.set("count", 0).set("applyRank", Value::list()));
    item.set("count", item["count"].toInt() + 1);
}

void wishForLoot(World& world, const Value& member, std::mt19937& dice) {
    Value items = loot(world);
    for (const Value& item : items.items())
        if (findEntry(item["applyRank"], "lordId", member["lordId"])) return;
    if (items.size() > 0) listIn(items[dice() % items.size()], "applyRank").push(member.copy());
}

void shareLoot(World& world, int64_t time) {
    constexpr int FirstHour = 11;
    Clock::Date date = Clock::date(time);
    if (date.minute != 0 || (date.hour != 0 && date.hour < FirstHour)) return;
    for (const Value& item : loot(world).items())
        if (item["count"].toInt() > 0 && item["applyRank"].size() > 0)
            hand(world, item, item["applyRank"][0].copy(), Server);
}
