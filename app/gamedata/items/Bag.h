#pragma once

#include "gamedata/items/BagKind.h"

/// The items that the player holds, in the order in which they came: materials, consumables, souls, pieces,
/// gems, models and creams. One a login: `session<Bag>()`. `player/BagBO.h` changes it.
struct Bag {
    std::vector<Award> stacks;

    Award* find(BagKind kind, int64_t id) {
        for (Award& stack : stacks)
            if (stack.kind == kind && stack.id == id) return &stack;
        return nullptr;
    }
};
