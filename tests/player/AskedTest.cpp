#include "gamedata/trials/TrialDM.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"
#include "player/heroes/EquipBO.h"
#include "player/social/FameRankBo.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TrialBO.h"
#include "tests/player/LoggedIn.h"

namespace {

using AskedTest = LoggedIn;

} // namespace

/// A valid number in the wrong place is nothing that the server could refuse.
TEST_F(AskedTest, WhatIsAskedIsAboutWhatWasChosen) {
    loadVeteran(90);
    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_COMBAT, 1, 7);
    Fight trial = FightGameBO::startManager(VIEW_FOR_BAGUA_EARTH, TrialDM::getData(VIEW_FOR_BAGUA_EARTH)[1].id);
    UserData::clearMember(FightGameBO::getHeroFightFor(*trial));
    UserData::setFightHeroAtIndex(FightGameBO::getHeroFightFor(*trial), 2, 4);
    const struct {
        std::function<void()> choose;
        const char* request;
        const char* param;
    } cases[] = {
        {[] {
             EquipBO::asynFuMo(2, 3, {1, 3}, {});
         },
         "imbueEquip", R"({"equipType":3,"heroId":2,"lockIndex":"[1,3]"})"},
        {[] {
             EquipBO::asynFuMo(2, 5, {1, 3}, {});
         },
         "imbueSuperEquip", R"({"heroId":2,"lockIndex":"[1,3]"})"},
        {[] { CombatBO::asynGetCombatAward(VIEW_FOR_CHAPTER, 104, {}); }, "getCombatAward",
         R"({"id":104,"type":1})"},
        {[] { CombatBO::asynGetCombatAward(VIEW_FOR_ELITE, 104, {}); }, "getCombatAward",
         R"({"id":104,"type":2})"},
        {[] { CombatBO::asynGetCombatAward(VIEW_FOR_PURGATORY, 104, {}); }, "getCombatAward",
         R"({"id":104,"type":3})"},
        {[] { CombatBO::asynWipe(VIEW_FOR_PURGATORY, 104, 2, {}); }, "wipePurgatory",
         R"({"combatId":104,"wipeCount":2})"},
        {[] { FameRankBo::asynPraise(FameRankBo::RANK_FIGHT, 200001, {}); }, "fameRankPraise",
         R"({"lordId":200001,"type":1})"},
        {[] { FameRankBo::asynPraise(FameRankBo::RANK_LEVEL, 200002, {}); }, "fameRankPraise",
         R"({"lordId":200002,"type":2})"},
        {[&] { TrialBO::asynEnd(trial, 3, {}); }, "endBagua",
         R"({"heros":[0,4,0,0,0,0],"star":3,"trialId":18})"},
        {[] { ManorBO::asynManorPatrol(1, 4, 2, {}); }, "manorPatrol",
         R"({"heroId":4,"manorId":1,"patrolPeriod":2,"patrolType":1})"},
    };
    for (const auto& [choose, request, param] : cases) {
        size_t before = server.asked.size();
        choose();
        settle();
        ASSERT_GT(server.asked.size(), before) << request;
        EXPECT_EQ(server.asked[before]["request"].text(), request);
        EXPECT_EQ(server.asked[before]["param"].json(), param);
    }
}
