#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/items/BagKind.h"

#include <optional>

enum EquipQuality : int {
    EQUIP_QUALITY_WHITE = 1,
    EQUIP_QUALITY_GREEN = 2,
    EQUIP_QUALITY_BLUE = 3,
    EQUIP_QUALITY_PURPLE = 4,
};

/// How good an imbued line's value is, told by its colour.
enum FuMoLevel : int {
    FUMO_NO_LEVEL = 0,
    FUMO_GREEN_LEVEL = 1,
    FUMO_BLUE_LEVEL = 2,
    FUMO_PUPPLE_LEVEL = 3,
    FUMO_ORANGE_LEVEL = 4,
};

/// A hero wears four pieces of equipment, slots 1 to 4, which share one quality, and in slot 5 a divine weapon,
/// whose quality follows from its level. Each has levels, up to three imbued lines, and is refined.
namespace EquipDM {

inline constexpr int EQUIP_TYPE_SHENBING = 5; ///< the divine weapon's slot

/// The quality to which a level belongs; 0 beyond the last.
int getQuality(int slot, int level);
int getEquipQuality(const HeroTable& hero, int slot);
int getEquipMaxLv(int slot);
/// How many marks of its quality a piece shows, and how many the quality has.
int getPlus(int quality, int slot, int level);
int getPromoteUpgradeNum(int quality, int slot);
/// Whether a piece of slots 1 to 4 may still grow within its quality.
bool canEquitUpgrade(int quality, int level);
/// Whether all four have grown as far as their quality lets them, and there is a higher one.
bool canSuitUpgrade(const HeroTable& hero);
/// "" for the first quality.
std::string getSuitName(const HeroTable& hero);

/// One level of a piece.
struct Level {
    int heroLv = 0;            ///< that the hero needs for it
    std::vector<Award> recipe; ///< that leads to the next level
    std::string descs;
    AttributeSums total; ///< what this level and all before it give
};
/// Nothing for a level that doesn't exist.
const Level* getEquipInfo(int64_t equipId, int level);
/// What has no name yet says so.
std::string getEquipName(int64_t equipId, int quality);
/// "image/equips/" + asset + ".jpg".
std::string getEquipAsset(int64_t equipId, int quality);

/// What the next level of a slot takes, in materials and in coins. Half a coin is possible.
const std::vector<Award>& getEquipMergeTable(const HeroTable& hero, int slot);
double getHeroEquipUpgradeCost(const HeroTable& hero, int slot);

/// An imbued line as the player reads it.
struct Imbued {
    int64_t attributeId = 0;
    double value = 0;
    int colour = FUMO_NO_LEVEL;
    double maxValue = 0; ///< that this colour can have
    int line = 0;        ///< its place on the piece, 1 to 3, which locks name
};
/// Nothing for an empty line, and for one that the piece can't have.
std::optional<Imbued> getFuMoAttri(const HeroTable& hero, int slot, const ImbueLine& line);
/// Those that count at the slot's quality; empty lines between them are left out.
std::vector<Imbued> getEquipFuMoAttriInfo(const HeroTable& hero, int slot);
Color getFuMoAttriColor(int colour);
int getFumoLineNum(int quality);
int getFumoNeedStoneNum(int slot, int quality);
/// Whether the next level brings another line.
bool equipOpenFuMo(int quality, int slot, int level);

inline constexpr int EQUIP_PURIFY_MAX_LEVEL = 70;
/// One level of refinement.
struct PurifyLevel {
    int quality = 0; ///< that the piece needs for it
    double exp = 0;  ///< at which it begins, counted from level 1
    AttributeSums total;
};
const PurifyLevel* getEquipPurify(int64_t equipId, int level);
/// Refines a slot as far as its quality allows; returns the levels gained.
int addPurify(HeroTable& hero, int slot, double exp);
/// Whether it can be refined any further.
bool canPurifyUpgrade(const HeroTable& hero, int slot);
/// All experience that went into a slot, as servers count it.
double getPurifyTotal(const HeroTable& hero, int slot);

/// What each slot gives with its level, its imbued lines and its refinement.
std::array<AttributeSums, 5> getHeroEquipAttribute(const HeroTable& hero);

} // namespace EquipDM
