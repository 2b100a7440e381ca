#pragma once

#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/BagKind.h"

/// The player's heroes, `session<Roster>()`, and lineups, `session<Formations>()`. Heroes that the player
/// doesn't own are left alone.
namespace UserData {

bool hasHero(int64_t heroId);
/// The hero joins at its first star. False when the player has it or can't have it.
bool recruitHero(int64_t heroId);
/// Heroes that can be had, but aren't yet.
std::vector<const HeroKind*> getUnRecruitHeros();
/// How many heroes wear equipment of at least this quality.
int getHeroNumByEquipQuality(int quality);

/// Returns the levels gained; the lord's level limits them.
int heroAddExp(int64_t heroId, int64_t exp);
bool isHeroExpFull(int heroLv, int64_t heroExp);

/// Skills 1 to 4 can be raised.
bool canHeroSkillUpgrade(int64_t heroId, int index);
/// The hero's level that the skill's next level needs.
int getSkillUpgradeMinHeroLevel(int64_t heroId, int index);
void upgradeHeroSkill(int64_t heroId, int index);
/// `fosterId` 1 to 5 names the trained value, which never falls below 0.
void upgradeHeroTrainAttr(int64_t heroId, int fosterId, double value);

// Lineups. Slots count from 1 to 6: the fronts of the three lanes, then their rears.

/// The player's own hero in a slot; nothing for an empty slot or a hired hero, of which `HeroDM` knows.
HeroTable* getFightHeroAtIndex(FormationPurpose purpose, int slot);
/// The slot of a hero; 0: none. With `hired`, only of the player's own or only of the hired one.
int getFightIndex(FormationPurpose purpose, int64_t heroId, std::optional<bool> hired = {});
void setFightHeroAtIndex(FormationPurpose purpose, int slot, int64_t heroId, bool hired = false);
void clearMember(FormationPurpose purpose);
bool hasMember(FormationPurpose purpose);
int getFightHeroNum(FormationPurpose purpose);
/// Which of its two heroes a lane lets cast first, as their kinds suggest.
void updateDefaultSkillOrder(FormationPurpose purpose, int lane);

/// They are kept on the device, for each lord and server.
void readFightList();
void writeFightList();

} // namespace UserData
