#pragma once

#include "gamedata/heroes/Attribute.h"

struct HeroTable;

/// How far pills can raise five values of a hero, in the order of `HeroTable::train`.
namespace TrainDM {

inline constexpr std::array<Attribute, 5> trained = {Attribute::maxHp, Attribute::attack, Attribute::hurtDr,
                                                     Attribute::magAtk, Attribute::magDef};
/// In percent of what the hero has at the highest level. `fosterId` names the value, from 1.
double getHeroTrainMaxValue(int64_t heroId, int fosterId);
/// The same in points, for the hero's stars: as much as a full bar shows.
double getHeroTrainLimit(const HeroTable& hero, int fosterId);

} // namespace TrainDM
