#include "server/rules/fights/Victory.h"

#include "server/rules/ErrorCode.h"

#include <algorithm>

int64_t Victory::firstShare(int64_t power) {
    return (power + 2) / 5;
}

bool Victory::wasLeft(World& world, const char* begin, const Value& param) {
    const Value& fight = world.notes()["fight"];
    return fight["begin"] == begin && fight["param"] == param && !fight["end"];
}

void Victory::shareHeroExp(World& world, const Value& heroIds, int64_t exp) {
    int64_t fighters = std::count_if(heroIds.items().begin(), heroIds.items().end(),
                                     [](const Value& id) { return id.toInt() != 0; });
    for (const Value& id : heroIds.items())
        if (Value hero = world.hero(id)) world.giveHeroExp(hero, exp / fighters);
}

Value Victory::beginTrial(World& world, const Table::Row& trial) {
    int64_t power = trial["powerCost"].toInt();
    if (world.lord()["power"].toInt() < power) return NoPower;
    world.payPower(firstShare(power));
    return {};
}

void Victory::winTrial(World& world, const Table::Row& trial, const Value& heroIds, const Value& awards) {
    int64_t power = trial["powerCost"].toInt();
    world.payPower(power - firstShare(power));
    shareHeroExp(world, heroIds, awards["heroExpAward"].toInt());
    world.giveExp(awards["expAward"].toInt());
    world.giveAll(awards["items"]);
}
