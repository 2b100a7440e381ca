#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/BossRequests.h"
#include "protocol/requests/CampaignRequests.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/GemRequests.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ItemRequests.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "protocol/requests/MineRequests.h"
#include "protocol/requests/RaidRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "protocol/requests/TrialRequests.h"
#include "tests/server/Client.h"

#include <gtest/gtest.h>

using namespace ManagerRequest;

namespace {

constexpr Lineup Heroes = {8, 0, -11, 26, 0, 1};
constexpr SkillOrder Order = {{{8, 26, 0, 0}, {0, 0, 0, 0}, {-11, 1, 0, 0}}};
constexpr Lives Wounded = {{{8, 120}, {}, {11, 0}}};
constexpr Manas Energy = {{3, 0, 5}, {1, 2, 0}};
const Value Replay = Value::list({Value::list({1, 2}), "x"});

class Wire : public testing::Test, protected Client {
protected:
    Wire() {
        setPlayer({.lordId = [] { return 100086; },
                   .stageLineup = [] { return Lineup{8, 1, 0, 26, 0, 0}; },
                   .arenaLineup = [] { return Lineup{0, 0, 0, 0, 0, 7}; },
                   .pendingGuideStep = [this] { return guideStep; },
                   .recordGuideStep = [](int64_t step) { return std::to_string(step) + "00"; }});
    }

    /// What a call sends, one request a line.
    std::string sent(const std::function<void()>& call) {
        server.asked.clear();
        call();
        settle();
        std::string lines;
        for (const Value& item : server.asked) {
            lines += item["request"].text();
            if (item["param"]) lines += ' ' + item["param"].json();
            lines += '\n';
        }
        return lines;
    }

    int64_t guideStep = 0;
};

} // namespace

TEST_F(Wire, CarriesEachParameterInItsForm) {
    struct {
        std::function<void()> call;
        std::string lines;
    } cases[] = {
        // Lists as text.
        {[] { requestEndCombat({}, {}, 101, 3); },
         R"(endCombat {"combatId":101,"heros":"[8,1,0,26,0,0]","star":3})"},
        {[] { requestEndPurgatory({}, {}, 101, 0, Heroes); },
         R"(endPurgatory {"combatId":101,"heros":"[8,0,-11,26,0,1]","star":0})"},
        {[] { requestBeginJJC({}, {}, 200003, 2, 4136); },
         R"(beginJJC {"heros":"[0,0,0,0,0,7]","mold":2,"rank":4136,"rivalLordId":200003})"},
        {[] { requestEndJJC({}, {}, 200003, 2, 1, Replay, "key"); },
         R"(endJJC {"jjcData":"[[1,2],\"x\"]","mold":2,"rivalLordId":200003,"star":1,"uuid":"key"}
getJJCRival {"type":2})"},
        {[] { requestEndGroud({}, {}, 3, 110, Heroes); },
         R"(endGround {"groundId":3,"heros":"[8,0,-11,26,0,1]","score":110})"},
        {[] {
             requestEndTower({}, {}, 4, 1, {9, 77}, Wounded, {}, Energy);
         },
         R"(endTower {"employ":"[9,77]","enemy":"[[0,0],[0,0],[0,0],[0,0],[0,0],[0,0]]","enemyGrids":"[1,2,0]",)"
         R"("grids":"[3,0,5]","heros":"[[8,120],[0,0],[11,0],[0,0],[0,0],[0,0]]","star":1,"towerId":4}
getTowerInfo {})"},
        {[] { requestEndTreasure({}, {}, 3, true, 0, Energy, {}, {}, Wounded, Replay, "key"); },
         R"(endTreasure {"employ":"[0,0]","enemy":"[[8,120],[0,0],[11,0],[0,0],[0,0],[0,0]]",)"
         R"("enemyGrids":"[1,2,0]","grids":"[3,0,5]","heros":"[[0,0],[0,0],[0,0],[0,0],[0,0],[0,0]]",)"
         R"("isLast":1,"msgData":"[[1,2],\"x\"]","position":3,"star":0,"uuid":"key"})"},
        {[] { requestGarrison({}, {}, 5, Heroes, Order); },
         R"(garrison {"heros":"[8,0,-11,26,0,1]","tactic":"[[8,26,0,0],[0,0,0,0],[-11,1,0,0]]","treasureId":5})"},
        {[] {
             requestRingChoose({}, 2, {8, 0, -11, 0, 0}, 0);
         },
         R"(ringChoose {"heros":"[8,0,-11,0,0]","ringId":2}
getNewBuff {"params":0,"type":2})"},
        {[] {
             requestImbueEquip({}, 8, 2, {1, 3});
         },
         R"(imbueEquip {"equipType":2,"heroId":8,"lockIndex":"[1,3]"})"},
        // Lists as lists.
        {[] { requestEndBagua({}, {}, 3, 2, Heroes); },
         R"(endBagua {"heros":[8,0,-11,26,0,1],"star":2,"trialId":3})"},
        {[] { requestEndManor({}, {}, 3, 2, Heroes); },
         R"(endManor {"heros":[8,0,-11,26,0,1],"manorId":3,"star":2})"},
        {[] { requestEndPartyCapture({}, {}, 6, 1, 2, Heroes); },
         R"(endPartyCapture {"captureId":6,"captureIndex":1,"heros":[8,0,-11,26,0,1],"star":2})"},
        {[] { requestBeginCaptureBoss({}, 201, Heroes); },
         R"(beginCaptureBoss {"bossId":201,"heros":[8,0,-11,26,0,1]})"},
        {[] { requestEndCaptureBoss({}, {}, 201, 5000000000, 0, Heroes); },
         R"(endCaptureBoss {"bossHp":5000000000,"bossId":201,"heros":[8,0,-11,26,0,1],"star":0})"},
        {[] { requestEndGangCombat({}, {}, 2, 701, 3, Wounded); },
         R"(endGangCombat {"combatId":701,"enemy":[[8,120],[0,0],[11,0],[0,0],[0,0],[0,0]],"group":3,"result":2})"},
        {[] { requestJJCHero({}, {}, Heroes, Order); },
         R"(JJCHero {"jjcHero":[8,0,-11,26,0,1],"tactic":[[8,26,0,0],[0,0,0,0],[-11,1,0,0]]})"},
        {[] {
             requestGemConvert({}, {1, 20, 2, 5});
         },
         R"(gemConvert {"meta":[1,20,2,5]})"},
        {[] {
             requestGemUpgradeQuality({}, 7, true, {8, 9});
         },
         R"(gemUpgradeQuality {"equiped":1,"gemIds":[8,9],"keyId":7})"},
        // Values that stay here, values that are left out, no parameters at all.
        {[] {
             requestSendChat({}, Value::record({{"type", 1}, {"msg", Value::record({{"type", 1}})}}), 10);
         },
         R"(sendChat {"data":{"msg":{"type":1},"type":1}})"},
        {[] {
             requestSetChatBlack({}, Value::record({{"lordId", 5}, {"lordName", "x"}}), 2);
         },
         R"(setChatBlack {"lordId":5,"type":2})"},
        {[] { requestPartyHeroUp({}, 0, 8, 2); }, R"(partyHeroUp {"heroId":8,"postion":0})"},
        {[] { requestGangRewardApply({}, 7, 1, 2, 1, 1, 3); },
         R"(rewardApply {"item":2,"raidId":7,"state":1,"type":1})"},
        {[] { requestImbueSuperEquip({}, 8, {}); }, R"(imbueSuperEquip {"heroId":8})"},
        {[] { requestRefreshGangCombatBuff({}, 1); }, R"(getNewBuff {"type":1})"},
        {[] { requestAcceptImbue({}); }, "acceptImbue"},
        // Requests that bring others along.
        {[] { requestGetMyTreasures({}); },
         "getMyTreasures {}\nhasNewDefend {}\ngetEmployHero {\"type\":2}\ngetMails {}"},
        {[] { requestEmployHero({}, 5, 8, 14); },
         "employHero {\"heroId\":8,\"partyLordId\":5,\"type\":14}\ngetEmployHero {\"type\":14}"},
        {[] {
             requestUseItem({}, {{8, 2}, {1, 0}, {11, 1}}, 12);
         },
         "useItem {\"heroId\":8,\"itemCount\":2,\"itemId\":12}\n"
         "useItem {\"heroId\":11,\"itemCount\":1,\"itemId\":12}"},
        {[] {
             requestUseItemExt({}, 8, {{12, 0}, {13, -1}});
         },
         ""},
    };
    for (auto& each : cases) EXPECT_EQ(sent(each.call), each.lines + (each.lines.empty() ? "" : "\n"));
}

TEST_F(Wire, CarriesTheGuidesStepWithWhatItTeaches) {
    auto endStage = [] { requestEndCombat({}, {}, 101, 3); };
    auto upgrade = [] { requestUpgradeSkill({}, 8, 1); };
    EXPECT_EQ(sent(endStage).find("newState"), std::string::npos);
    guideStep = 236;
    EXPECT_NE(sent(endStage).find("}\nnewState {\"newState\":\"23600\"}\n"), std::string::npos);
    EXPECT_EQ(sent(upgrade).find("newState"), std::string::npos);
    EXPECT_EQ(sent([] { requestSkipGuide({}); }), "newState {\"newState\":\"10500\"}\n");
}
