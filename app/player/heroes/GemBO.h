#pragma once

#include "gamedata/items/GemDM.h"
#include "protocol/Listener.h"

#include <array>

/// What can be done with a gem slot of a hero; what can't be done now is negative.
enum GemStatus : int {
    HERO_GEM_NONE = 0, ///< the hero is too young for gems
    HERO_GEM_CAN_UPGRADE_STAR = 1,
    HERO_GEM_CAN_NOT_UPGRADE_STAR = -1, ///< for want of cream, or because it is full
    HERO_GEM_CAN_UPGRADE_QUALITY = 2,
    HERO_GEM_CAN_NOT_UPGRADE_QUALITY = -2,
    HERO_GEM_CAN_EQUIP = 3, ///< empty, and there is a gem for it
    HERO_GEM_CAN_NOT_EQUIP = -3,
    HERO_GEM_CAN_MADE = 4,  ///< empty, and there is a model for it that can be made
    HEAR_GEM_HAS_MODEL = 5, ///< but the cream is short
};

/// The gems of the own heroes, and the star platform, where immortals turn materials into models and cream.
namespace GemBO {

/// Applies answers; once, at the start of the program.
void connect();

enum class Open { Yes, NoHero, LordLevel, HeroLevel };
Open isGemOpen(int64_t heroId);

struct Slot {
    GemStatus status = HERO_GEM_NONE;
    std::vector<Award> models = {}; ///< that an empty slot could be filled with
    bool operator==(const Slot&) const = default;
};
std::array<Slot, 3> getHeroGemStatus(int64_t heroId);
/// Whether anything can be done with any slot.
bool haveAnyGemCanGrow();

/// A hero's fifth skill is as good as the worst of its three gems.
void updateGemSkillLevel(HeroTable& hero);
bool canPay(const Award& cream);

/// Puts a gem from the bag into its slot, for good.
void asynEquip(int64_t keyId, Listener<> done);
/// The gem grows where it is: on its hero, or in the bag. Calls with its new key.
void asynUpgradeStar(int64_t keyId, bool equiped, Listener<int64_t> done);
/// Swallows other gems of its quality.
void asynUpgradeQuality(int64_t keyId, bool equiped, const std::vector<int64_t>& gems, Listener<int64_t> done);
/// Makes a gem of a model. That may fail, but what it cost is gone.
void asynMade(int64_t modelId, Listener<bool> done);

/// The immortal who is there, and for how many conversions.
struct Npc {
    int64_t npcId = 0;
    int left = 0;
};
Npc getNpc();
void asynSeek(GemDM::NpcCostType cost, Listener<> done);
/// What five materials of one quality were turned into. A success may bring nothing, too.
struct Conversion {
    bool success = false;
    std::vector<Award> brought = {};
};
using Conversions = std::vector<Conversion>;
void asynConvert(const std::vector<Award>& materials, Listener<const Conversions&> done);

} // namespace GemBO
