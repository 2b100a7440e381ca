#pragma once

#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"
#include "tables/Table.h"

/// The row of the field in which a hero stands: `HeroKind::pos`.
enum HeroPosition : int { HERO_POSITION_FRONT = 1, HERO_POSITION_REAR = 2 };

/// How heroes grow and what that costs; and the heroes for hire. What is fixed about a hero: `heroKind(id)`.
namespace HeroDM {

inline constexpr int heroMaxStar = 7;
inline constexpr int heroStarStep = 10; ///< steps from one star to the next

/// Every hero that can be collected.
std::vector<const HeroKind*> getAllHero();
/// By a hero's `asset`: its voices and the names of its equipment suits, `suit2` to `suit4`.
Table::Row getHeroView(const std::string& asset);

/// What level and star give: whole numbers.
AttributeValues getHeroAttribute(int64_t heroId, int star, int starStep, int level);

/// What each level adds at a star, on top of what the hero has by nature.
AttributeValues getAttrStar(int64_t heroId, int star, int starStep);

int getHeroMaxLevel();
/// What it takes to leave a level; 0 at the last.
int64_t getExpByLevel(int level);
struct Growth {
    int64_t exp;
    int level;
};
/// Carries whole levels over, up to the level that the lord allows: there a hero stays one point short of the
/// next. One that is above it already stays there.
Growth addExp(int level, int64_t exp, int64_t gain);

/// Souls between two stars; from star 0 for a hero that isn't there yet. 0 for stars that don't exist.
int64_t getUpgradeYuanshenNum(int from, int to);
/// In coins, for a hero of that first star.
double getHeroRecruitCost(int defaltStar);
struct StepCost {
    double souls = 0;
    double coins = 0;
};
/// One step from a star towards the next; nothing at the last.
StepCost getStarStepCost(int star);
/// Souls in place of a hero that the player has already.
inline constexpr double heroExchangeYuanShen = 10;

/// The hero hired for one kind of battle; nothing when there is none. Its `heroHp` is what it has left.
const HeroTable* getEmployHero(EmployType type);
void setEmployHero(EmployType type, std::optional<HeroTable> hero);
void updateEmployHeroHp(EmployType type, std::optional<int64_t> hp);

/// A hero that another member of the gang lends.
struct HireOffer {
    HeroTable hero; ///< `lordName` lends it
    int64_t lordId = 0;
    double price = 0; ///< coins

    bool operator==(const HireOffer&) const = default;
};
const std::vector<HireOffer>& getAllCanEmployHero();
void setAllCanEmployHero(std::vector<HireOffer> offers);

} // namespace HeroDM
