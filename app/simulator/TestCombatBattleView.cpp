#include "simulator/TestCombatBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "engine/services/Log.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/FormulaDM.h"
#include "kit/text/NumberHelper.h"
#include "player/battle/FightGameBO.h"
#include "simulator/TestBalanceDlg.h"

namespace {

constexpr size_t Waves = 3;
constexpr double Seed = 1000;

} // namespace

TestCombatBattleView::TestCombatBattleView(const Wave& heroes, const Wave& enemies)
    : CombatBattleView(std::make_shared<FightGame>(), "bj4") {
    showAutoFight();
    setCombats(UserFightData::parseFighters(heroes), std::vector(Waves, UserFightData::parseFighters(enemies)));
}

void TestCombatBattleView::start(std::optional<double>) {
    FightManager& manager = battle().manager();
    for (BaseEntity* hero : manager.attackers()) manager.info.setMp(*hero, FormulaDM::maxMp);
    CombatBattleView::start(Seed);
}

void TestCombatBattleView::showResult(int stars) {
    for (const auto& [side, damage] : {std::pair("own", &game()->myDamage), {"enemy", &game()->enemyDamage}})
        for (const auto& [slot, dealt] : *damage)
            Log::info(std::string(side) + " " + std::to_string(slot) + ": " + NumberHelper::whole(dealt));
    make<TestBalanceDlg>(game(), stars > 0)->open();
}
