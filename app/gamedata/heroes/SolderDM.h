#pragma once

#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Attribute.h"

#include <string>
#include <vector>

/// A bond: heroes that are stronger when they fight together. It belongs to one hero, who must have grown to a
/// level, and helps one or several.
struct Solder {
    int64_t solderId = 0;
    std::string name;
    std::string desc;
    std::vector<int64_t> condition; ///< heroes that must all stand in the lineup
    std::vector<int64_t> targets;   ///< whom it helps; with none, all of the three below
    int camp = 0;                   ///< 0: any
    int vocation = 0;
    int position = 0;             ///< `HeroPosition`
    AttributeValues percent = {}; ///< what it adds
    int64_t owner = 0;
    int level = 0; ///< that the owner needs
};

namespace SolderDM {

/// The bonds that a hero owns, by id.
const std::vector<const Solder*>& getHeroSolder(int64_t heroId);

enum class State { Active, HeroMissing, LevelTooLow };
/// How one of a hero's own bonds stands in the player's lineup.
State getHeroSolderState(FormationPurpose purpose, const HeroTable& hero, const Solder& solder);
int getHeroActiveJiPanSkillNum(FormationPurpose purpose, const HeroTable& hero);

bool isHeroSolderActive(const FightList& lineup, const Solder& solder);
/// All that help a hero in a lineup. One that is open to everybody comes up to three times, and counts so.
std::vector<const Solder*> getHeroAllActiveTargetJiPanSkill(const FightList& lineup, const HeroTable& hero);
/// What they add together, in percent.
AttributeValues getHeroJiPanAttr(const FightList& lineup, const HeroTable& hero);

} // namespace SolderDM
