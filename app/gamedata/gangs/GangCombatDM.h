#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/items/BagKind.h"

#include <optional>
#include <string>
#include <vector>

/// A city that a gang lays siege to. Its defenders keep their wounds, whoever fights them.
struct GangCombat {
    enum Type : int { TYPE_NORMAL = 1, TYPE_BOSS = 2 };
    int64_t combatId = 0;
    int sectionId = 0; ///< the raid chapter
    int combatType = TYPE_NORMAL;
    std::string combatName;
    int groups = 0;            ///< waves of defenders, up to 3
    std::vector<int64_t> boss; ///< the slots of bosses in the last wave
    std::vector<Award> drops;  ///< kinds and ids
    std::optional<Vec2> place; ///< of the button on the chapter's map
    std::string pic;           ///< of the button: "_open.png" or "_close.png" follow
    std::string bgPic;         ///< the battlefield
};

/// The raids of gangs: chapters of the campaign's map, besieged by all members together.
namespace GangCombatDM {

inline constexpr int FirstChapter = 7;
int getChapterNum(); ///< the last one

/// Nothing for an unknown city.
const GangCombat* getCombatDataById(int64_t combatId);
/// In the order of their ids.
std::vector<const GangCombat*> getCombatsBySectionId(int chapter);

struct Section {
    std::string name;
    std::string bossPic;      ///< a portrait's name
    double partyCoin = 0;     ///< more for all who clear it within seven days
    std::vector<Award> drops; ///< kinds and ids
    int64_t openNeed = 0;     ///< the gang's activity points that open it
    int64_t refreshNeed = 0;  ///< or reset it
};
Section getSection(int chapter);

/// A member's own advantage in raids.
struct Buff {
    std::string bufferName;
    std::string descs;
    std::string title; ///< pictures
    std::string icon;
};
Buff getBuffInfo(int64_t bufferId);
/// Ingots for drawing another one, the n-th time today.
double refreshBuffNeed(int n);

/// "1天1小时" until the rewards are shared out.
std::string transSecToDay(int64_t seconds);

} // namespace GangCombatDM
