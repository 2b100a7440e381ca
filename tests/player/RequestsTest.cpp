#include "gamedata/items/BagKind.h"
#include "gamedata/trials/TrialDM.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"
#include "player/heroes/EquipBO.h"
#include "player/social/FameRankBo.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TrialBO.h"
#include "protocol/Catalogue.h"
#include "server/rules/Rules.h"
#include "tests/player/LoggedIn.h"
#include "tests/server/Invariants.h"
#include "tests/support/Luck.h"

#include <limits>

namespace {

/// Who talks to the server without a client, and sends what no client would.
class RequestsTest : public LoggedIn {
protected:
    Value anything(int depth = 0) {
        constexpr int64_t Least = std::numeric_limits<int64_t>::min(),
                          Most = std::numeric_limits<int64_t>::max();
        const std::vector<Value> all = {{},
                                        nullptr,
                                        true,
                                        0,
                                        1,
                                        2,
                                        3,
                                        9,
                                        20,
                                        101,
                                        -1,
                                        Least,
                                        Most,
                                        Needed::Most,
                                        0.5,
                                        -1e300,
                                        "",
                                        "关",
                                        "2.5",
                                        "-7",
                                        1e9,
                                        1e15,
                                        "[",
                                        "7",
                                        "1",
                                        4,
                                        Value::list(),
                                        Value::record()};
        if (depth > 2 || luck.number(1, 4) > 1) return luck.any(all);
        Value several = Value::list();
        for (int i = luck.number(1, 7); i > 0; --i) several.push(anything(depth + 1));
        if (luck.number(1, 4) > 1) return luck.number(1, 2) == 1 ? several : Value(several.json());
        return Value::record({{"itemType", anything(3)}, {"itemId", anything(3)}, {"itemCount", anything(3)}});
    }

    Luck luck{20270101};
};

} // namespace

TEST_F(RequestsTest, WhateverIsAskedForTheWorldStaysPossible) {
    loadVeteran(24);
    for (int round = 1; round <= 150 && !HasFailure(); ++round)
        for (const RequestKind& request : Catalogue::all()) {
            if (request.name == "createRole") continue;
            Value param = Value::record();
            for (const auto& parameter : request.parameters) param.set(parameter.name, anything());
            Value answer = answerAs(server.world, request.name, param);
            for (int64_t money : {ITEM_TYPE_COIN, ITEM_TYPE_INGOT, ITEM_TYPE_TOWER_COIN})
                ASSERT_GE(server.world.has(money), 0) << request.name << " " << param.json();
        }
    load();
    EXPECT_EQ(brokenInvariant(), "");
}

/// A valid number in the wrong place is nothing that the server could refuse.
TEST_F(RequestsTest, AreAboutWhatWasChosen) {
    loadVeteran(90);
    lineUp(HERO_FIGHT_FOR_COMBAT, HERO_FIGHT_FOR_COMBAT);
    Fight trial = FightGameBO::startManager(VIEW_FOR_BAGUA_EARTH, TrialDM::getData(VIEW_FOR_BAGUA_EARTH)[1].id);
    UserData::clearMember(FightGameBO::getHeroFightFor(*trial));
    UserData::setFightHeroAtIndex(FightGameBO::getHeroFightFor(*trial), 2, 4);
    const std::vector<int64_t> locked = {1, 3};
    using namespace FameRankBo;
    const struct {
        std::function<void()> choose;
        const char *request, *param;
    } cases[] = {
        {[&] { EquipBO::asynFuMo(2, 3, locked, {}); }, "imbueEquip",
         R"({"equipType":3,"heroId":2,"lockIndex":"[1,3]"})"},
        {[&] { EquipBO::asynFuMo(2, 5, locked, {}); }, "imbueSuperEquip",
         R"({"heroId":2,"lockIndex":"[1,3]"})"},
        {[] { CombatBO::asynGetCombatAward(VIEW_FOR_ELITE, 104, {}); }, "getCombatAward",
         R"({"id":104,"type":2})"},
        {[] { CombatBO::asynGetCombatAward(VIEW_FOR_PURGATORY, 104, {}); }, "getCombatAward",
         R"({"id":104,"type":3})"},
        {[] { CombatBO::asynWipe(VIEW_FOR_PURGATORY, 104, 2, {}); }, "wipePurgatory",
         R"({"combatId":104,"wipeCount":2})"},
        {[] { asynPraise(RANK_FIGHT, 200001, {}); }, "fameRankPraise", R"({"lordId":200001,"type":1})"},
        {[] { asynPraise(RANK_LEVEL, 200002, {}); }, "fameRankPraise", R"({"lordId":200002,"type":2})"},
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
