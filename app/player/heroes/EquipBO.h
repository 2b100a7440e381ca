#pragma once

#include "gamedata/items/EquipDM.h"
#include "protocol/Listener.h"

/// What the player does with the equipment of the own heroes. Slots count from 1; what they are worth is in
/// `gamedata/items/EquipDM.h`.
namespace EquipBO {

/// Applies answers; once, at the start of the program.
void connect();

/// Whether a slot can have its next level.
enum class Readiness {
    Missing,    ///< materials are short, even those that could be merged; or there is no such hero
    Ready,      ///< now
    Mergeable,  ///< once materials are merged
    QualityCap, ///< the whole suit must be promoted first
    HeroLevel,  ///< the hero must have grown, or the lord for a divine weapon
    Full,
};
Readiness isHeroEquipCanMerge(int64_t heroId, int slot);
/// The hero's level that the next level of a slot needs.
int getUpgradeHeroLevel(const HeroTable& hero, int slot);

struct Place {
    int64_t heroId;
    int slot;
};
/// Where the materials for the next level are there or can be merged.
std::vector<Place> getMergeCondEnough();
bool haveAnyEquipCanUpgrade();
/// Whether the lord may promote suits yet, and this one has grown as far as its quality lets it.
bool canShenJie(const HeroTable& hero);
bool haveAnyEquipCanShenJie();

void asynUpgradeEquip(int64_t heroId, int slot, Listener<> done);
void asynEquipPromote(int64_t heroId, Listener<> done);

using Lines = std::array<ImbueLine, 3>;
struct ImbueCost {
    int stones = 0;    ///< from the bag
    double ingots = 0; ///< for locked lines and, from a VIP level on, for missing stones
};
/// Locked lines, 1 to 3, stay as they are.
ImbueCost getImbueCost(const HeroTable& hero, int slot, const std::vector<int64_t>& locked);
/// Proposes new lines. They count from when they are accepted.
void asynFuMo(int64_t heroId, int slot, const std::vector<int64_t>& locked, Listener<const Lines&> done);
void asynSaveFuMo(int64_t heroId, int slot, const Lines& lines, Listener<> done);

/// Refines with stones from the bag; calls with the levels gained, or with an error's code.
void asynEquipPurify(int64_t heroId, int slot, const std::vector<Award>& stones, Listener<int> done,
                     Listener<int64_t> failed);

} // namespace EquipBO
