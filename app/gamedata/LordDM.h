#pragma once

#include <cstdint>
#include <string>

/// The features that open one after another.
enum Module : int {
    MODULE_DAILY = 1,
    MODULE_TRIGGER = 2, ///< encounters
    MODULE_MANOR = 3,
    MODULE_AREAN = 4,
    MODULE_FRAME = 5, ///< hall of fame
    MODULE_RING = 6,
    MODULE_JIGUANYING = 7, ///< martial field
    MODULE_GANG = 8,
    MODULE_BAGUAZHEN = 9,
    MODULE_TOWER = 10,
    MODULE_ORE = 11, ///< treasure mines
    MODULE_GEM = 12,
    MODULE_CHAT_WORLD = 13,
    MODULE_SHENBING = 14, ///< divine weapons
    MODULE_TRAIN = 15,
    MODULE_DESTINY = 16,
    MODULE_EQUIP_PROMOTE = 19,
    MODULE_SKILL_UPGRADE = 20,
    MODULE_HERO_PROMOTE = 21, ///< raising a hero's star
    MODULE_EQUIP_FUMO = 22,   ///< imbuing
    MODULE_EQUIP_PURIFY = 23, ///< refining
};

/// From which level of the lord a feature opens, and from which level of a hero it lets that hero in.
struct ModuleRow {
    int lordLv = 0;
    int heroLv = 0;
    std::string name;
    std::string asset;
};
ModuleRow ModuleOpen(int module);

/// What the lord's level means.
namespace LordDM {

/// Whether the player's level opens a feature.
bool isOpen(int module);
/// What a player reads who comes too early.
std::string lockText(int module);

int getLordMaxLevel();
/// What it takes to leave a level; 0 at the last.
int64_t getExpByLevel(int level);
struct Growth {
    int64_t exp;
    int level;
};
/// Carries whole levels over. The last level keeps no experience.
Growth addExp(int level, int64_t exp, int64_t gain);

int64_t getLevelMaxPower(int level);
/// The power that passing this level gives.
int64_t getBackPowerByLevel(int level);
int getHeroMaxLevel(int level);
/// By the player's VIP level.
int64_t getMaxSkillPoint();

/// Pictures of a lord by the number of its portrait; another number, such as an enemy's, shows the second.
std::string headPicture(int64_t portrait);
std::string bodyPicture(int64_t portrait);

} // namespace LordDM
