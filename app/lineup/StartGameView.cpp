#include "lineup/StartGameView.h"

#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/trials/TrialDM.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "lineup/BattleRoad.h"
#include "lineup/EmployListView.h"
#include "lineup/HeroListView.h"
#include "lineup/ground/EnemyShowView.h"
#include "lineup/ground/FightShowView.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/arena/ArenaBO.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "player/campaign/CombatBO.h"
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/guide/NewerDM.h"
#include "player/heroes/HeroBO.h"
#include "player/mines/TreasureBO.h"
#include "player/mines/TreasureFightBO.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TowerBO.h"
#include "player/trials/TrialBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// How far the two sides stand from each other.
constexpr double Distance = 511;

bool isCampaign(BattleMode mode) {
    return modeRow(mode).purpose == HERO_FIGHT_FOR_COMBAT;
}

bool isTrial(BattleMode mode) {
    return mode >= VIEW_FOR_YANWU_MUREN && mode <= VIEW_FOR_BAGUA_EARTH;
}

/// The last wave is the one to fear; where wounds stay, it is the one that is met first.
size_t shownWave(const FightGame& game) {
    bool last = isCampaign(game.viewFor) || game.viewFor == VIEW_FOR_MANOR ||
                (isTrial(game.viewFor) && !TrialDM::isDrill(game.viewFor));
    if (last) return game.groups.size() - 1;
    return game.viewFor == VIEW_FOR_GANG_COMBAT ? static_cast<size_t>(std::max(game.curGroupId, 1) - 1) : 0;
}

int64_t powerCost(const FightGame& game) {
    if (isCampaign(game.viewFor)) return CombatBO::combatTakeAction(game.viewFor, game.combatId);
    return isTrial(game.viewFor) ? TrialDM::getById(game.viewFor, game.combatId).powerCost : 0;
}

} // namespace

StartGameView::StartGameView(const Value& data)
    : LineupView("StartGameView") {
    auto mode = static_cast<BattleMode>(data["viewFor"].toInt());
    FightGameBO::startManager(mode, data["combatId"].toInt(), data);
    session<FightGame>().indicateData = data["indicateData"];
    addLineup(make<FightShowView>(FightGameBO::getHeroFightFor()));
    for (int slot = 1; slot <= 6; ++slot)
        if (!NewerDM::isPositionOpen(slot)) lineup()->showLock(slot);
    addTactics();
    addEnemies();
    showWounds();
    if (modeRow(mode).employ != NO_EMPLOY && session<Lord>().partyId != 0) addEmployButton();

    auto* fight = add<MenuButton>("btn_fight", [this] { gotoFight(); });
    fight->setSound("ui_fight_btn");
    place(fight, {size().width / 2 + 420, GAME_ORIGIANL_Y + 88});
    NotificationData::bindUpdate(this, EmployHeroEvent, [this] {
        if (employList_) employList_->showHeroes();
    });
}

void StartGameView::addEnemies() {
    const FightGame& game = session<FightGame>();
    size_t wave = shownWave(game);
    FightList heroes = wave < game.groups.size() ? heroesOf(game.groups[wave]) : FightList();
    enemies_ = place(add<EnemyShowView>(heroes), lineup()->position() + Vec2{Distance, 0});
}

void StartGameView::showWounds() {
    const FightGame& game = session<FightGame>();
    if (modeRow(game.viewFor).carriesHp || game.viewFor == VIEW_FOR_GANG_COMBAT) enemies_->showHeroHp();
    if (game.viewFor != VIEW_FOR_TOWER && game.viewFor != VIEW_FOR_ORE_ATK) return;
    lineup()->showHeroHp();
    lineup()->showPositionMp(game.energies.mine);
    enemies_->showPositionMp(game.energies.enemy);
}

void StartGameView::addEmployButton() {
    employButton_ = add<MenuButton>(
        "btn_1", [this] { toggleEmploy(); }, text("StartGameText", 17));
    place(employButton_, {size().width / 2 + 420, GAME_ORIGIANL_Y + 196});
    employIcon_ = employButton_->add<Sprite>(commonImage("icon_employ_1.png"));
    place(employIcon_, {6, employButton_->size().height - 4});
}

void StartGameView::toggleEmploy() {
    if (employList_ && employList_->visible()) return showEmployList(false);
    if (offersAsked_ || FightGameBO::getEmployHeroTable()) return showEmployList(true);
    HeroBO::asynEmployHeroList({this, [this] {
                                    offersAsked_ = true;
                                    showEmployList(true);
                                }});
}

void StartGameView::showEmployList(bool shown) {
    if (!employList_) {
        Size panel = listPanel()->size();
        employList_ = listPanel()->add<EmployListView>(Rect{16, 10, panel.width - 32, panel.height - 20});
    }
    employList_->setVisible(shown);
    employList_->refresh();
    employIcon_->setVisible(!shown);
    heroList()->setVisible(!shown);
    employButton_->setLabel(text("StartGameText", shown ? 18 : 17));
}

void StartGameView::onFightEvent(const FightEvent& event) {
    LineupView::onFightEvent(event);
    if (employList_) employList_->refresh();
    playGreeting(event);
}

void StartGameView::gotoFight() {
    const FightGame& game = session<FightGame>();
    if (game.viewFor == VIEW_FOR_ORE_ATK) {
        const Mine* mine = TreasureBO::getTreasureById(game.combatId);
        if (!mine || mine->over) return Toast::show(text("ErrorText", "text281"));
    }
    UserData::writeFightList();
    if (!lineup()->hasMember()) return Toast::show(text("StartGameText", 1));
    if (!enemies_->hasMember()) return Toast::show(text("StartGameText", 7));
    bool someWait = static_cast<size_t>(lineup()->getFightMemberNum()) < heroList()->count();
    if (lineup()->getFreePositionNum() == 0 || !someWait) return begin();
    if (question_) return;
    auto question = make<ConfirmDialog>(text("StartGameText", 42), [self = Handle<StartGameView>(this)] {
        if (self) self->begin();
    });
    question_ = question;
    question->open();
}

void StartGameView::begin() {
    const FightGame& game = session<FightGame>();
    if (UserInfo::getPower() < powerCost(game)) return ManagerUI::addBuyActionTipDialog();
    Listener<> enter = {this, BattleRoad::enter};
    Listener<> refused = {this, [] { UIDirector::pop(); }};
    if (isCampaign(game.viewFor)) return CombatBO::asynBeginCombat(game.viewFor, game.combatId, enter);
    if (isTrial(game.viewFor)) return TrialBO::asynBegin(game.viewFor, game.combatId, enter);
    switch (game.viewFor) {
    case VIEW_FOR_TOWER: return TowerBO::asynBeginTower(game.combatId, enter);
    case VIEW_FOR_ARENA_ATK: return ArenaBO::asynBeginJJC(enter);
    case VIEW_FOR_ORE_ATK: return TreasureFightBO::asynBeginTreasure(enter);
    case VIEW_FOR_GANG_COMBAT: return GangCombatBO::asynBegin(game.combatId, enter);
    case VIEW_FOR_MANOR: return ManorBO::asynBeginManor(game.combatId, enter);
    case VIEW_FOR_PARTY_CAPTURE: return PartyCaptureBO::asynBeginCapture(game.combatId, enter, refused);
    case VIEW_FOR_PARTY_BOSS: return PartyBossBO::asynBeginBoss(game.combatId, enter, refused);
    default: return;
    }
}
