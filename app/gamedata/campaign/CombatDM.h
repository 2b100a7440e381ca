#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/battle/Wave.h"
#include "gamedata/items/BagKind.h"

#include <string>
#include <vector>

enum CombatType : int { COMBAT_TYPE_ONCE = 1, COMBAT_TYPE_ELITE = 2 };

/// A stage of the campaign. The chapters lead through all of them, once each; elite and purgatory lead through
/// those of the elite type again, against stronger enemies.
struct Combat {
    int64_t combatId = 0; ///< they grow along the campaign
    int sectionId = 0;    ///< the chapter
    std::string combatName;
    int combatType = COMBAT_TYPE_ONCE;
    int powerCost = 0; ///< in the chapters; twice as much elsewhere
    std::string descs;
    std::string asset;   ///< its button: "_open.png" or "_close.png" follow
    int64_t eliteBg = 0; ///< its button elsewhere: "btn_elite_" + number + "_normal.png"
    std::string pic;     ///< the battlefield
    std::string time;    ///< when it happened; mostly empty
    Vec2 place;          ///< of the button on the chapter's map
    int combatIndex = 0; ///< from 0, among all stages
    int eliteIndex = -1; ///< from 0, among those of the elite type
    bool isElite() const { return combatType == COMBAT_TYPE_ELITE; }
};

/// The stages of the campaign and the maps on which they lie.
namespace CombatDM {

/// All in order; chapters follow one another without gaps.
const std::vector<Combat>& getAll();
/// Nothing for an id that no stage has.
const Combat* getById(int64_t combatId);
std::vector<const Combat*> getCombatsByChapter(int chapter);
std::vector<const Combat*> getElites();
std::vector<const Combat*> getElitesByChapter(int chapter);
const Combat* getGameLastCombat();
/// The elite stage before one in the same chapter.
const Combat* getLastEliteInChapter(const Combat& elite);

// The modes are chapter, elite and purgatory.
std::vector<Wave> getCombatFighters(BattleMode mode, int64_t combatId);
/// What a stage's chest holds; empty: it has none.
std::vector<Award> getPassAward(BattleMode mode, int64_t combatId);
/// The materials and pieces that may drop.
std::vector<int64_t> getMetaDrops(int64_t combatId);
/// What elite and purgatory stages are known for.
std::vector<Award> getCombatShowDrop(BattleMode mode, int64_t combatId);

int getChapterNum();
/// The lord's level that a chapter asks for; 0: any.
int getChapterLevelLimit(int chapter);
struct Chapter {
    std::string title; ///< pictures
    std::string asset;
};
Chapter getChapter(int chapter);

} // namespace CombatDM
