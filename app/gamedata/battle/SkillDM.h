#pragma once

#include "gamedata/heroes/Hero.h"
#include "tables/Table.h"

enum SkillType : int {
    SKILL_TYPE_NORMAL = 0,  ///< the plain attack
    SKILL_TYPE_MAIN = 1,    ///< costs energy
    SKILL_TYPE_ACTIVE = 2,  ///< in its turn
    SKILL_TYPE_PASSIVE = 3, ///< when its owner enters
    SKILL_TYPE_FORMULA = 6, ///< replaces the damage formula of the skill that `condition` names
};

/// What a fighter can do. Battles keep copies of their own and change them. Times are in seconds.
struct Skill {
    int64_t skillId = 0;
    std::string skillName = {};
    int skillType = SKILL_TYPE_NORMAL;
    /// Where a passive skill works, and where others must be to get any skill's buffs: 0 on the field, 1 off
    /// it, 2 anywhere.
    int validType = 0;
    int breakOther = 0; ///< each hit breaks what its target does: 1 it flinches, 2 flies up, 3 is thrown back
    int beBreak = 0;    ///< when it is broken itself: 0 it ends, 1 begins anew, 2 goes on
    /// Whom it strikes: 0 nobody, it only leaves its buffs; 1 the opponent; 2 all enemies; 3 one at random; 4
    /// two; 5 the weakest; 6 the strongest; 7 all, the others less than the opponent; 100 whom another tells.
    int target = 0;
    /// Of a type 6 skill: the skill whose formula it replaces. Else 1: cast with its owner's last breath.
    int64_t condition = 0;
    int dmgHit = 0;         ///< 1: can't be dodged
    int64_t dmgFormula = 0; ///< 0: does no damage
    int dmgCount = 0;       ///< hits; 0 counts as 1
    double skillTime = 0;   ///< of the whole movement
    double actTime = 0;     ///< until it strikes
    double breakTime = 0;   ///< until which it can be broken
    double hurtTime = 0;    ///< between two hits
    double godTime = 0;     ///< from here to `godTime2` nothing hurts its caster
    double godTime2 = 0;
    double totalTime = 0; ///< for which a main skill's lane rests
    std::vector<int64_t> buffers = {};
    /// How likely its buffs are to land: 1 always; 2 as a blow; 3 as a spell; 4 by the skill's level against
    /// the target's; 5 `bufferHitting`, a share of 1; 6 and 7 as 4, with 20 and 40 levels more.
    int bufferHitType = 0;
    double bufferHitting = 0;
    std::string descs = {};
    std::vector<std::string> upTip = {}; ///< what a level changes
    int hitDescs = 0;                    ///< 1: the tip tells that it can't miss lower levels
    std::string asset = {};

    int skillLevel = 1; ///< of the fighter; no table tells it
    bool isSb = false;  ///< of a divine weapon
    double prob = 0;    ///< in percent; for those
};

/// Skills, and how far the player's heroes can learn them. A hero has skills 1 to 4 to raise, and a fifth that
/// its gems give.
namespace SkillDM {

/// Nothing for an id without a row.
const Skill* getData(int64_t skillId);
/// How a skill looks and sounds, by its `asset`.
Table::Row getAsset(const std::string& asset);
/// The file of its picture.
std::string getSkillAsset(const Skill& skill);
/// What a hero's divine weapon does at a level.
const Skill* getShenBingSkillById(int64_t heroId, int level);

/// How far a skill can be raised at a hero's level; the third and fourth stay behind it and may give less
/// than 0.
int getMaxLevel(int index, int heroLv);
/// The hero's level that the next level of a skill needs.
int getUpgradeMinHeroLevel(int index, int skillLv);
/// The quality of the equipment opens skills.
bool isSkillOpen(const HeroTable& hero, int index);
/// Coins to leave a level.
double getSkillUpCost(int index, int skillLv);

} // namespace SkillDM
