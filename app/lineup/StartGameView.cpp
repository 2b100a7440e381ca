#include "lineup/StartGameView.h"

#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/ModeRow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "lineup/BattleFlow.h"
#include "lineup/EmployListView.h"
#include "lineup/HeroListView.h"
#include "lineup/ground/EnemyShowView.h"
#include "lineup/ground/FightShowView.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "player/battle/ModeRules.h"
#include "player/guide/NewerDM.h"
#include "player/heroes/HeroBO.h"
#include "player/mines/TreasureBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// How far the two sides stand from each other.
constexpr double Distance = 511;

size_t shownWave(const FightGame& game) {
    switch (modeRow(game.viewFor).shown) {
    case ModeRow::Shown::Last: return game.groups.size() - 1;
    case ModeRow::Shown::Reached: return static_cast<size_t>(std::max(game.curGroupId, 1) - 1);
    default: return 0;
    }
}

} // namespace

StartGameView::StartGameView(const Value& data)
    : LineupView("StartGameView", FightGameBO::startManager(static_cast<BattleMode>(data["viewFor"].toInt32()),
                                                            data["combatId"].toInt(), data)) {
    game()->indicateData = data["indicateData"];
    addLineup(make<FightShowView>(purpose()));
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (!NewerDM::isPositionOpen(slot)) lineup()->showLock(slot);
    addTactics();
    addEnemies();
    showWounds();
    if (modeRow(game()->viewFor).employ != NO_EMPLOY && session<Lord>().partyId != 0) addEmployButton();

    auto* fight = add<MenuButton>("btn_fight", [this] { gotoFight(); });
    fight->setSound("ui_fight_btn");
    place(fight, {size().width / 2 + 420, GAME_ORIGIANL_Y + 88});
    keepInside(fight);
    NotificationData::bindUpdate(this, EmployHeroEvent, [this] { FightGameBO::updateEmployHero(*game()); });
}

void StartGameView::addEnemies() {
    const std::vector<Wave>& waves = game()->groups;
    size_t wave = shownWave(*game());
    FightList heroes = wave < waves.size() ? heroesOf(waves[wave]) : FightList();
    enemies_ = place(add<EnemyShowView>(heroes), lineup()->position() + Vec2{Distance, 0});
}

void StartGameView::showWounds() {
    Wounds wounds = modeRow(game()->viewFor).wounds;
    if (wounds != Wounds::None) enemies_->showHeroHp();
    if (wounds != Wounds::Hp) return;
    lineup()->showHeroHp();
    lineup()->showPositionMp(game()->energies.mine);
    enemies_->showPositionMp(game()->energies.enemy);
}

void StartGameView::addEmployButton() {
    employButton_ = add<MenuButton>(
        "btn_1", [this] { onEmployBtnCallback(); }, text("StartGameText", 17));
    place(employButton_, {size().width / 2 + 420, GAME_ORIGIANL_Y + 196});
    keepInside(employButton_);
    employIcon_ = employButton_->add<Sprite>(commonImage("icon_employ_1.png"));
    place(employIcon_, {6, employButton_->size().height - 4});
}

void StartGameView::onEmployBtnCallback() {
    if (employList_ && employList_->visible()) return showEmployList(false);
    if (offersAsked_ || FightGameBO::getEmployHeroTable(*game())) return showEmployList(true);
    HeroBO::asynEmployHeroList({this, [this] {
                                    offersAsked_ = true;
                                    showEmployList(true);
                                }});
}

void StartGameView::showEmployList(bool shown) {
    if (!employList_) {
        Size panel = listPanel()->size();
        employList_ =
            listPanel()->add<EmployListView>(game(), Rect{16, 10, panel.width - 32, panel.height - 20});
    }
    employList_->setVisible(shown);
    employIcon_->setVisible(!shown);
    heroList()->setVisible(!shown);
    employButton_->setLabel(text("StartGameText", shown ? 18 : 17));
}

void StartGameView::onResponseEvent(const FightEvent& event) {
    LineupView::onResponseEvent(event);
    playGreeting(event);
}

void StartGameView::gotoFight() {
    if (game()->viewFor == VIEW_FOR_ORE_ATK) {
        const Mine* mine = TreasureBO::getTreasureById(game()->combatId);
        if (!mine || mine->over) return Toast::show(text("ErrorText", "text281"));
    }
    UserData::writeFightList();
    if (!lineup()->hasMember()) return Toast::show(text("StartGameText", 1));
    if (!enemies_->hasMember()) return Toast::show(text("StartGameText", 7));
    bool someWait = static_cast<size_t>(lineup()->getFightMemberNum()) < heroList()->things().size();
    if (lineup()->getFreePositionNum() == 0 || !someWait) return begin();
    if (question_) return;
    auto question = make<ConfirmDialog>(text("StartGameText", 42), Listener<>{this, [this] { begin(); }});
    question_ = question;
    question->open();
}

void StartGameView::begin() {
    if (UserInfo::getPower() < ModeRules::getPowerCost(*game())) return ManagerUI::addBuyActionTipDialog();
    ModeRules::begin(game(), {this, [fight = game()] { BattleFlow::enter(fight); }},
                     {this, [this] { onReturnCallback(); }});
}
