#include "lineup/BattleFlow.h"

#include "gamedata/battle/ModeRow.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"

namespace {

/// Where the way back leads; nothing when the screen beneath the battle is the right one.
Ref<Node> featureScreen(const FightGame& game) {
    const ModeRow& mode = modeRow(game.viewFor);
    if (!*mode.home) return {};
    return Doors::make(mode.home, mode.homeByFought ? Value(game.combatId) : Value(game.viewFor));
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
    ManagerSound::playMusic("main", true);
    ManagerSound::setMusicVolume(ManagerSound::UI_MUSIC_VOLUME);
}

} // namespace

void BattleFlow::enter(Fight game) {
    Ref<Node> battle = FightDoors::make(modeRow(game->viewFor).battle, game);
    if (!battle) return;
    ManagerSound::stopMusic();
    bool inRing = game->viewFor == VIEW_FOR_RING_FIGHT;
    if (inRing || isIndicated(*game)) UIDirector::pop();
    if (inRing) return void(UIDirector::pushUI(battle, UIDirector::UI_LEVEL_SECOND, true));
    UIDirector::pushUI(battle, {}, !isIndicated(*game));
}

void BattleFlow::leave(Fight game) {
    // A conquered manor changes its map.
    bool anew = !isIndicated(*game) || game->viewFor == VIEW_FOR_MANOR;
    replaceBattle(anew ? featureScreen(*game) : Ref<Node>());
}

void BattleFlow::again(Fight game) {
    if (modeRow(game->viewFor).purpose != HERO_FIGHT_FOR_COMBAT) return leave(game);
    replaceBattle(Doors::make("StartGameView", Value::record({{"viewFor", game->viewFor},
                                                              {"combatId", game->combatId},
                                                              {"indicateData", game->indicateData}})));
}
