#include "server/bots/Bots.h"

#include "server/rules/gangs/OwnGang.h"
#include "server/rules/social/FameRules.h"

void addBots(World& world) {
    world.notes().set("seed", world.random() % 1000000 + 1);
    world.answer("getChatList") = Value::record({{"data", Value::list()}});
    world.answer("fameRankAll") = fameBoards();
    OwnGang::beAlone(world);
}

bool hasBots(World& world) {
    return bool(world.notes()["seed"]);
}

std::mt19937 diceAt(World& world, int64_t moment) {
    std::seed_seq seed = {world.notes()["seed"].toInt(), moment};
    return std::mt19937(seed);
}
