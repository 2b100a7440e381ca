#include "simulator/TestCombatBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "gamedata/battle/FormulaDM.h"
#include "player/battle/FightGameBO.h"
#include "shell/Session.h"
#include "simulator/TestBalanceDlg.h"

namespace {

constexpr size_t Waves = 3;
constexpr double Seed = 1000;

} // namespace

TestCombatBattleView::TestCombatBattleView(const Wave& heroes, const Wave& enemies)
    : CombatBattleView("bj4")
    , heroes_(heroes)
    , enemies_(enemies) {
    showAutoFight();
    setCombats(UserFightData::parseFighters(heroes), std::vector(Waves, UserFightData::parseFighters(enemies)));
}

void TestCombatBattleView::start(std::optional<double>) {
    FightManager& manager = battle().manager();
    for (BaseEntity* hero : manager.attackers()) manager.info.setMp(*hero, FormulaDM::maxMp);
    CombatBattleView::start(Seed);
}

void TestCombatBattleView::showResult(int stars) {
    const FightGame& game = session<FightGame>();
    addChild(make<TestBalanceDlg>(stars > 0, BalanceReportView::Side{heroesOf(heroes_), game.myDamage},
                                  BalanceReportView::Side{heroesOf(enemies_), game.enemyDamage}));
}
