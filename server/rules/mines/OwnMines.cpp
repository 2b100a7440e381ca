#include "server/rules/mines/OwnMines.h"

#include "gamedata/items/BagKind.h"
#include "gamedata/mines/TreasureDM.h"
#include "server/Calendar.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

Value OwnMines::mines(World& world) {
    return world.answer("getMyTreasures")["treasures"];
}

Value OwnMines::mineOf(World& world, const Value& treasureId) {
    return findEntry(mines(world), "treasureId", treasureId);
}

Value OwnMines::yieldOf(const Value& mine, double count) {
    constexpr int64_t ExpPill = 3;
    // Item type and id, by the type of the ore.
    constexpr std::pair<int64_t, int64_t> Things[] = {
        {ITEM_TYPE_COIN, 0}, {ITEM_TYPE_PROP, ExpPill}, {ITEM_TYPE_INGOT, 0}};
    auto ore = static_cast<size_t>(DataBase::table("s_ore").byId(mine["oreId"])["type"].toInt());
    const auto& [type, id] = Things[ore - 1];
    return Value::list({Value::list({type, id, std::floor(count)})});
}

double OwnMines::speedAt(const Value& oreId, const Value& post) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(oreId.toInt());
    return ore ? TreasureDM::getFactSpeed(*ore, post["heros"].size()) : 0;
}

int64_t OwnMines::ageOf(const Value& mine) {
    return TreasureDM::MINING_TIME - mine["remainTime"].toInt();
}

double OwnMines::dugAt(const Value& mine, const Value& post, int64_t age) {
    int64_t worked = std::max<int64_t>(0, age - post["since"].toInt());
    return post["dug"].toReal() + speedAt(mine["oreId"], post) * static_cast<double>(worked) / Calendar::Hour;
}

Value OwnMines::ownPost(World& world, const Value& mine) {
    return findEntry(mine["defenders"], "lordId", world.lord()["lordId"]);
}
