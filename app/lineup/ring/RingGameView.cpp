#include "lineup/ring/RingGameView.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "lineup/BattleFlow.h"
#include "lineup/HeroListView.h"
#include "lineup/ring/RingEnemyShowView.h"
#include "lineup/ring/RingFightShowView.h"
#include "lineup/ring/RingVsView.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "player/battle/UserFightData.h"
#include "protocol/requests/ArenaRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double OwnLine = 338, EnemyLine = 436; // above the foot of the screen
constexpr Vec2 ButtonPlace = {420, 88};

const Wave& opponents(const FightGame& game) {
    static const Wave nobody;
    return game.groups.empty() ? nobody : game.groups.front();
}

} // namespace

RingGameView::RingGameView(const Value& data)
    : LineupView("StartGameView", FightGameBO::startManager(static_cast<BattleMode>(data["viewFor"].toInt32()),
                                                            data["combatId"].toInt())) {
    game()->indicateData = data["indicateData"];
    addLineup(make<RingFightShowView>());
    place(lineup(), {size().width / 2, GAME_ORIGIANL_Y + OwnLine});
    lineup()->setZ(1);
    if (game()->viewFor == VIEW_FOR_RING_FIGHT) {
        updateRingFight();
        return;
    }

    rules_ = place(add<Sprite>(commonImage("label_ring_desc.png")),
                   {size().width / 2, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 130});
    button_ = addButton("btn_2", text("DialogText", 1), [this] { onStartRing(); });
}

MenuButton* RingGameView::addButton(const char* look, std::string_view words, std::function<void()> tapped) {
    auto* button = add<MenuButton>(look, std::move(tapped), words);
    place(button, Vec2{size().width / 2, GAME_ORIGIANL_Y} + ButtonPlace);
    keepInside(button);
    return button;
}

void RingGameView::onStartRing() {
    if (lineup()->getFreePositionNum() > 0) return Toast::show(text("StartGameText", 33));
    std::array<int64_t, 5> heroes;
    Lineup ids = UserFightData::lineupIds(HERO_FIGHT_FOR_RING);
    std::copy_n(ids.begin(), heroes.size(), heroes.begin());
    ManagerRequest::requestRingChoose({this,
                                       [this] {
                                           FightGameBO::ringFight(*game());
                                           updateRingFight();
                                       }},
                                      game()->combatId, heroes, 0);
}

void RingGameView::updateRingFight() {
    lineup()->setLocked();
    lineup()->showHeroHp();
    heroList()->addShade();
    if (button_) button_->remove();
    button_ = addButton("btn_fight", "", [this] { gotoFight(); });
    button_->setSound("ui_fight_btn");
    if (!rules_) return showDuel();
    rules_->run(sequence({fadeOut(0.6), call([this] { showDuel(); }), removeSelf()}));
}

void RingGameView::showDuel() {
    auto* enemies = add<RingEnemyShowView>(opponents(*game()));
    place(enemies, {size().width / 2, GAME_ORIGIANL_Y + EnemyLine})->setScale(0.8);

    double top = GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT;
    duel_ = place(add<RingVsView>(opponents(*game())), {size().width / 2, top + 90});
    title()->setVisible(false);
    duel_->run(moveTo(0.5, {size().width / 2, top - 80}, Ease::BackOut));
    int64_t buff = game()->ringBuffId % 10;
    if (buff <= 0) return;
    auto* label = place(add<Sprite>(commonImage("label_chosen_buff.png")), {GAME_ORIGIANL_X + 180, top - 36});
    place(add<Sprite>(commonImage("icon_buff_" + std::to_string(buff) + ".png")),
          label->position() + Vec2{label->size().width / 2 + 26, 0});
}

void RingGameView::onResponseEvent(const FightEvent& event) {
    LineupView::onResponseEvent(event);
    playGreeting(event);
    if (event.kind == FightEventTapHeroInRingInFightView && duel_) duel_->updateHero(event.heroId);
}

void RingGameView::gotoFight() {
    if (!duel_) return;
    int64_t heroId = duel_->getFightHero();
    if (heroId == 0) return Toast::show(text("StartGameText", 30));
    game()->fightParam = Value::record({{"heroId", heroId}});
    ManagerRequest::requestBeginRing({this, [fight = game()] { BattleFlow::enter(fight); }}, heroId,
                                     session<Ring>().enemyHeroBattleId);
}

void RingGameView::onReturnCallback() {
    bool prepares = game()->viewFor == VIEW_FOR_RING_PREPARE;
    LineupView::onReturnCallback();
    if (prepares) UIDirector::pushUI(Doors::make("RingView"), UIDirector::UI_LEVEL_SECOND, true);
}
