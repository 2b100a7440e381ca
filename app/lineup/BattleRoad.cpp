#include "lineup/BattleRoad.h"

#include "gamedata/gangs/GangCombatDM.h"
#include "player/battle/FightGameBO.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"

namespace {

const char* battleScreen(const FightGame& game) {
    switch (game.viewFor) {
    case VIEW_FOR_CHAPTER:
    case VIEW_FOR_ELITE:
    case VIEW_FOR_PURGATORY: return "CombatBattleView";
    case VIEW_FOR_YANWU_MUREN:
    case VIEW_FOR_YANWU_MEIREN: return "ArmsDrillView";
    case VIEW_FOR_BAGUA_GOLD:
    case VIEW_FOR_BAGUA_WOOD:
    case VIEW_FOR_BAGUA_WATER:
    case VIEW_FOR_BAGUA_FIRE:
    case VIEW_FOR_BAGUA_EARTH: return "EightDiagramsView";
    case VIEW_FOR_TOWER: return "DemonTowerView";
    case VIEW_FOR_ARENA_ATK: return "ArenaBattleView";
    case VIEW_FOR_ORE_ATK: return "MineBattleView";
    case VIEW_FOR_RING_FIGHT: return "ChallengeBattleView";
    case VIEW_FOR_GANG_COMBAT: {
        const GangCombat* combat = GangCombatDM::getCombatDataById(game.combatId);
        return combat && combat->combatType == GangCombat::Boss ? "UnionBossBattleView" : "UnionBattleView";
    }
    case VIEW_FOR_MANOR: return "ManorBattleView";
    case VIEW_FOR_PARTY_CAPTURE: return "PartyCaptureBattleView";
    case VIEW_FOR_PARTY_BOSS: return "PartyBossBattleView";
    default: return "";
    }
}

/// Where the way back leads; nothing when the screen beneath the battle is the right one.
Ref<Node> featureScreen(BattleMode mode) {
    switch (mode) {
    case VIEW_FOR_CHAPTER:
    case VIEW_FOR_ELITE:
    case VIEW_FOR_PURGATORY:
    case VIEW_FOR_GANG_COMBAT: return Doors::make("ChoseLevelView", mode);
    case VIEW_FOR_YANWU_MUREN:
    case VIEW_FOR_YANWU_MEIREN: return Doors::make("MartialFieldView");
    case VIEW_FOR_BAGUA_GOLD:
    case VIEW_FOR_BAGUA_WOOD:
    case VIEW_FOR_BAGUA_WATER:
    case VIEW_FOR_BAGUA_FIRE:
    case VIEW_FOR_BAGUA_EARTH: return Doors::make("BaGuaView");
    case VIEW_FOR_TOWER: return Doors::make("MonsterTowerView");
    case VIEW_FOR_ARENA_ATK: return Doors::make("ArenaView");
    case VIEW_FOR_ORE_ATK: return Doors::make("MyTreasuresView", session<FightGame>().combatId);
    case VIEW_FOR_MANOR: return Doors::make("ManorView");
    default: return {};
    }
}

/// The player came by a shortcut from the screens beneath.
bool isIndicated(const FightGame& game) {
    return game.indicateData["indicate"] == true;
}

/// Puts a screen in place of the battle.
void replaceBattle(const Ref<Node>& screen) {
    int level = UIDirector::getCurUILevel();
    UIDirector::pop();
    if (screen) UIDirector::pushUI(screen, level);
    ManagerUI::clearImageCache();
    ManagerSound::setMusicVolume(ManagerSound::UI_MUSIC_VOLUME);
}

} // namespace

void BattleRoad::enter() {
    const FightGame& game = session<FightGame>();
    Ref<Node> battle = Doors::make(battleScreen(game));
    if (!battle) return;
    ManagerSound::stopMusic();
    bool inRing = game.viewFor == VIEW_FOR_RING_FIGHT;
    if (inRing || isIndicated(game)) UIDirector::pop();
    if (inRing) return void(UIDirector::pushUI(battle, UIDirector::UI_LEVEL_SECOND, true));
    UIDirector::pushUI(battle, {}, !isIndicated(game));
}

void BattleRoad::leave() {
    const FightGame& game = session<FightGame>();
    // A conquered manor changes its map.
    bool anew = !isIndicated(game) || game.viewFor == VIEW_FOR_MANOR;
    replaceBattle(anew ? featureScreen(game.viewFor) : Ref<Node>());
    ManagerSound::playMusic("main", true);
}

void BattleRoad::again() {
    const FightGame& game = session<FightGame>();
    if (modeRow(game.viewFor).purpose != HERO_FIGHT_FOR_COMBAT) return leave();
    replaceBattle(Doors::make("StartGameView", Value::record({{"viewFor", game.viewFor},
                                                              {"combatId", game.combatId},
                                                              {"indicateData", game.indicateData}})));
}
