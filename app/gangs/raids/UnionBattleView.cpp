#include "gangs/raids/UnionBattleView.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightLabel.h"
#include "battle/view/FightTitleBar.h"
#include "gamedata/battle/BuffDM.h"
#include "gangs/UnionBalanceDlg.h"
#include "player/battle/FightGameBO.h"
#include "player/gangs/GangCombatBO.h"
#include "shell/Session.h"

namespace {

constexpr int64_t Patience = 300; // seconds

double hpOf(const std::vector<Battle::Life>& side) {
    double hp = 0;
    for (const Battle::Life& life : side) hp += life.hp;
    return hp;
}

/// Of all defenders, unhurt.
double maxHpOf(const std::vector<Wave>& waves) {
    double hp = 0;
    for (const Wave& wave : waves)
        for (const std::optional<Fighter>& enemy : wave)
            if (enemy) hp += static_cast<double>(enemy->hero.heroMaxHp.value_or(0));
    return hp;
}

} // namespace

UnionBattleView::UnionBattleView(const Fight& game)
    : UnionBattleView(game, placeOfCity(game)) {
    addDropLabels(this);
}

UnionBattleView::UnionBattleView(const Fight& game, const std::string& background)
    : WaveBattleView(game, background) {
    titleBar()->disablePause();
    battle().enterComplete = [this] { enterComplete(); };
    limit_.start(Patience, [this] { callBack(); });
}

std::string UnionBattleView::placeOfCity(const Fight& game) {
    const GangCombat* combat = GangCombatDM::getCombatDataById(game->combatId);
    return combat && !combat->bgPic.empty() ? combat->bgPic : "bj1";
}

void UnionBattleView::onEnter() {
    WaveBattleView::onEnter();
    int reached = std::max(game()->curGroupId, 1);
    setPreparedCombats(static_cast<size_t>(reached - 1));
}

double UnionBattleView::timeLimit() const {
    return battle().timeLeft().value_or(WaveBattleView::timeLimit());
}

void UnionBattleView::enterComplete() {
    met_ = hpOf(battle().statistics().defender);
    constexpr int OwnSide = 2;
    const Buff* buff = BuffDM::getData(session<GangBuff>().bufferId);
    if (!buff) return;
    if (buff->target != OwnSide) throw BattleError("目标target错误");
    for (BaseEntity* fighter : battle().manager().attackers()) fighter->addSceneBuff(*buff);
}

void UnionBattleView::countDamage() {
    damage_ += std::max(0.0, met_ - hpOf(battle().statistics().defender));
}

void UnionBattleView::prepareNextWave(const std::function<void()>& goOn) {
    if (status_ == STATUS_FIGHT_TIME_OUT) return;
    countDamage();
    GangCombatBO::asynNextGroup(game()->combatId, static_cast<int>(wave()) + 1, {this, goOn});
}

void UnionBattleView::showResult(int stars) {
    if (status_ == STATUS_FIGHT_TIME_OUT) return;
    status_ = STATUS_FIGHT_OVER;
    countDamage();
    double all = std::max(maxHpOf(game()->groups), 1.0);
    auto tell = [this, stars, share = std::min(damage_ / all, 1.0)] {
        make<UnionBalanceDlg>(game(), stars, share, static_cast<int64_t>(damage_))->open();
    };
    GangCombatBO::asynEnd(game()->combatId, static_cast<int>(wave()) + 1, stars > 0,
                          Battle::bySlot(battle().statistics().defender), {this, tell});
}

void UnionBattleView::callBack() {
    if (status_ == STATUS_FIGHT_OVER) return;
    status_ = STATUS_FIGHT_TIME_OUT;
    make<UnionBalanceDlg>(game(), UnionBalanceDlg::TimeUp)->open();
}
