#pragma once

#include "server/World.h"
#include "tables/Table.h"

#include <vector>

/// Things that are one among many: boxes hold them, and shops sell them.
namespace Draws {

/// One of some rows, each as often as a column says; nothing when it says 0 of all.
Table::Row byWeight(const std::vector<Table::Row>& rows, const char* weight, int64_t luck);

/// Ids that stand for one drawn from all of a kind.
enum Any : int64_t {
    AnyHero = -1,   ///< souls
    HeroOfA = -2,   ///< souls of a hero of two stars by birth
    HeroOfS = -3,   ///< of three
    HeroOfB = -13,  ///< of one
    AnyWeapon = -4, ///< pieces of a divine weapon
    WeaponOfA = -5,
    WeaponOfS = -6,
    AnyPill = -7, ///< for training
    AnyIron = -8, ///< plain materials
    FineIron = -9,
    RareIron = -10,
    AnyCream = -11,
    AnyModel = -12, ///< of a gem
};
/// The id itself, or that of the thing drawn.
int64_t draw(World& world, int64_t id);

} // namespace Draws
