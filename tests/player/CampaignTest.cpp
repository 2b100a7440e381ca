#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/items/Bag.h"
#include "player/BagBO.h"
#include "player/HomeBO.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/campaign/CombatProgress.h"
#include "player/campaign/TriggerBo.h"
#include "player/heroes/HeroRecord.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TowerBO.h"
#include "protocol/Request.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

class CampaignTest : public LoggedIn {
protected:
    void finish() {
        settle();
        EXPECT_EQ(story, "");
        expectInSync();
    }
    /// An own hero of that level, on both sides.
    void own(int64_t heroId, int level) {
        server.world.give(ITEM_TYPE_HERO, heroId, 1);
        server.world.hero(heroId).set("level", level);
    }
};

} // namespace

TEST_F(CampaignTest, EachModeFollowsTheOneBefore) {
    using namespace CombatProgress;
    server.world.newLord("新", 1);
    load();
    struct {
        BattleMode mode;
        int64_t won; ///< 0: only the list is opened
        std::array<int64_t, 3> frontiers;
    } steps[] = {
        {VIEW_FOR_CHAPTER, 0, {101, 101, 101}},
        {VIEW_FOR_CHAPTER, 101, {102, 101, 101}},
        {VIEW_FOR_ELITE, 101, {102, 101, 101}},
        {VIEW_FOR_ELITE, 0, {102, 101, 101}},
        {VIEW_FOR_CHAPTER, 102, {103, 101, 101}},
        {VIEW_FOR_CHAPTER, 103, {104, 101, 101}},
        // The elite campaign has waited for this one.
        {VIEW_FOR_CHAPTER, 104, {105, 104, 101}},
        {VIEW_FOR_PURGATORY, 101, {105, 104, 101}},
        {VIEW_FOR_ELITE, 104, {105, 104, 101}},
        // Purgatory goes on when somebody looks.
        {VIEW_FOR_PURGATORY, 0, {105, 104, 104}},
        {VIEW_FOR_CHAPTER, 101, {105, 104, 104}},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(std::to_string(step.mode) + " " + std::to_string(step.won));
        step.won ? passCombat(step.mode, step.won, 2) : checkCombat(step.mode);
        EXPECT_EQ((std::array{getProgressCombatId(VIEW_FOR_CHAPTER), getProgressCombatId(VIEW_FOR_ELITE),
                              getProgressCombatId(VIEW_FOR_PURGATORY)}),
                  step.frontiers);
    }
    EXPECT_FALSE(canFight(VIEW_FOR_CHAPTER, 102)) << "Ordinary stages are won once";
    EXPECT_TRUE(canFight(VIEW_FOR_CHAPTER, 101));
    EXPECT_TRUE(canFight(VIEW_FOR_CHAPTER, 105));
    EXPECT_FALSE(canFight(VIEW_FOR_ELITE, 106));
    EXPECT_FALSE(canFight(VIEW_FOR_ELITE, 102));
    EXPECT_EQ(getFightCombat(VIEW_FOR_ELITE, 101)->count, 2);
    EXPECT_EQ(getLastestOpenCombatId(1), 105);
    EXPECT_EQ(getLastestOpenCombatId(2), 0);
}

TEST_F(CampaignTest, ARearHeroTakesTheFrontsPlace) {
    constexpr int No = -1;
    struct {
        std::array<int, 6> hp; ///< by slot; No: empty
        UserFightData::Wounds wounds;
        std::string fighters; ///< slot, lane, and * on the field
    } cases[] = {
        {{No, No, No, No, No, No}, UserFightData::Wounds::Hp, ""},
        {{9, 9, 9, 9, 9, 9}, UserFightData::Wounds::Hp, "11* 22* 33* 41 52 63 "},
        {{9, No, No, No, 9, 9}, UserFightData::Wounds::None, "11* 52* 63* "},
        {{0, 0, 9, 9, 0, 0}, UserFightData::Wounds::Hp, "41* 33* "},
        {{0, 0, 9, 9, 0, 0}, UserFightData::Wounds::None, "11* 22* 33* 41 52 63 "},
    };
    for (const auto& each : cases) {
        Wave wave;
        for (size_t slot = 0; slot < wave.size(); ++slot)
            if (each.hp[slot] != No) wave[slot].emplace().hero.heroHp = each.hp[slot];
        std::string fighters;
        for (const Fighter& fighter : UserFightData::parseFighters(wave, each.wounds))
            fighters +=
                std::to_string(fighter.index) + std::to_string(fighter.pt) + (fighter.first ? "* " : " ");
        EXPECT_EQ(fighters, each.fighters);
    }
}

TEST_F(CampaignTest, TheTowerRemembersWoundsUntilTheNextRun) {
    constexpr int64_t ZhaoYun = 3, WeiYan = 2, Child = 4;
    own(ZhaoYun, 30);
    own(WeiYan, 30);
    own(Child, 19);
    server.world.lord().set("power", 500).set("level", 40);
    load();
    HeroTable mercenary = HeroRecord::defaultHeroTable(9);
    mercenary.isEmploy = true;
    HeroDM::setEmployHero(TOWER_EMPLOY, mercenary);
    auto& lineup = session<Formations>()[HERO_FIGHT_FOR_TOWER].slots;
    lineup = {{{ZhaoYun}, {WeiYan}, {9, true}, {8, true}}};

    TowerBO::asynTowerStageInfo(1, {});
    finish();
    Fight game = FightGameBO::startManager(VIEW_FOR_TOWER, 1);
    EXPECT_EQ(lineup[3].heroId, 0) << "Hired long ago";
    EXPECT_EQ(FightGameBO::getHeroData(*game).size(), 2) << "Nobody below level 20";
    EXPECT_EQ(UserFightData::getPlayerFighters(*game).size(), 3);
    TowerBO::asynBeginTower(game, {});
    finish();
    // One has fallen on each side, and the guard of slot 3 holds the floor.
    Lives guards = {};
    for (size_t slot = 0; slot < guards.size(); ++slot)
        if (const auto& guard = game->groups[0][slot])
            guards[slot] = {guard->hero.heroId, slot == 2 ? 33 : slot == 3 ? 5 : 0};
    TowerBO::asynEndTower(game, 0, {{{ZhaoYun, 70}, {WeiYan, 0}, {9, 50}}}, guards,
                          {{100, 200, 300}, {1, 2, 3}}, {});
    finish();
    EXPECT_EQ(server.asked[server.asked.size() - 2]["param"]["employ"].text(), "[9,50]");
    EXPECT_EQ(server.asked[server.asked.size() - 2]["param"]["heros"].text(),
              "[[3,70],[2,0],[0,0],[0,0],[0,0],[0,0]]");
    EXPECT_TRUE(TowerBO::hasFight());

    game = FightGameBO::startManager(VIEW_FOR_TOWER, 1);
    EXPECT_EQ(lineup[1].heroId, 0) << "The fallen stay out";
    std::string left;
    for (const Fighter& fighter : UserFightData::getPlayerFighters(*game))
        left += std::to_string(fighter.hero.heroHp.value_or(-1)) + " ";
    for (const Fighter& fighter : UserFightData::parseFighters(game->groups[0], UserFightData::Wounds::Hp))
        left += std::to_string(fighter.hero.heroHp.value_or(-1)) + " ";
    EXPECT_EQ(left, "70 50 5 33 ");
    EXPECT_EQ(TowerBO::getEnergy(), (TowerBO::Energies{100, 200, 300}));

    Fight other = FightGameBO::startManager(VIEW_FOR_TOWER, 1);
    TowerBO::asynBeginTower(game, {});
    TowerBO::asynEndTower(game, 1, {{{ZhaoYun, 0}}}, {}, {}, {});
    finish();
    EXPECT_EQ(game->result.heroes.size(), 2) << "They learn nothing, but are seen as they are";
    EXPECT_TRUE(other->result.heroes.empty()) << "Only the battle that it was about has a result";
    ManagerRequest::requestTowerHero({});
    finish();
    EXPECT_EQ(TowerBO::getHeroLife(WeiYan), 0) << "He fell in the fight before";
    EXPECT_EQ(TowerBO::getTowerInfo().status, TowerBO::TOWER_BOX);
    TowerBO::asynTowerBox({});
    finish();
    EXPECT_EQ(TowerBO::getTowerInfo().towerId, 2);
    TowerBO::asynTowerReset({});
    finish();
    EXPECT_FALSE(TowerBO::getHeroLife(WeiYan));
    EXPECT_FALSE(TowerBO::getTowerStageInfo(1));
    EXPECT_FALSE(HeroDM::getEmployHero(TOWER_EMPLOY));
}

TEST_F(CampaignTest, APatrolGoesByTheClock) {
    constexpr int64_t Start = 1'800'000'000;
    ManorPatrol patrol{.heroId = 1, .begin = Start, .type = 1, .period = 1};
    patrol.history.resize(8);
    struct {
        int64_t passed, left, untilNext;
        size_t shown;
    } cases[] = {
        {-5, 14400, 0, 1}, {0, 14400, 0, 1}, {1, 14399, 1799, 1}, {1800, 12600, 0, 2},
        {14399, 1, 1, 8},  {14400, 0, 0, 8}, {90000, 0, 0, 8},
    };
    for (const auto& each : cases) {
        patrol.begin = ManagerTimer::getCurGameTIme() - each.passed;
        EXPECT_EQ(patrol.getLeftTime(), each.left) << each.passed;
        EXPECT_EQ(patrol.getPatrolAwardLeftTime(), each.untilNext) << each.passed;
        EXPECT_EQ(patrol.getCurShowHistory(), each.shown) << each.passed;
    }
    // Ten minutes to midnight.
    while (Clock::date(patrol.begin).hour != 23) patrol.begin += 3600;
    patrol.begin += (50 - Clock::date(patrol.begin).minute) * 60 - Clock::date(patrol.begin).second;
    EXPECT_EQ(patrol.getPatrolTimeAtHistoryId(0), 23 * 3600 + 50 * 60);
    EXPECT_EQ(patrol.getPatrolTimeAtHistoryId(1), 20 * 60);

    // One of a kind that isn't known brings something as often as the usual one.
    Value unknown =
        Value::record({{"heroId", 1}, {"begin", ManagerTimer::getCurGameTIme() - 700}, {"type", 7}});
    Value manor = Value::record({{"manorId", 1}, {"patrol", unknown}});
    Request("getManors").dealData(Value::record({{"manors", Value::list({manor})}}));
    EXPECT_EQ(ManorBO::getManorPatrol(1)->getPatrolAwardLeftTime(), 1100);

    // The list of all manors may leave out the report, which only another patrol replaces.
    Request("getPatrol", {1}).dealData(Value::parse(R"({"histroty":[[1],[2]]})"));
    Request("getManors").dealData(Value::record({{"manors", Value::list({manor})}}));
    EXPECT_EQ(ManorBO::getManorPatrol(1)->history.size(), 2u);
    unknown.set("begin", 1);
    Request("getManors").dealData(Value::record({{"manors", Value::list({manor})}}));
    EXPECT_EQ(ManorBO::getManorPatrol(1)->history.size(), 0u);
}

TEST_F(CampaignTest, EachSilverChestIsDearer) {
    using namespace TriggerBo;
    getTriggerList();
    settle();
    ASSERT_EQ(getShowTriggerList().size(), 2);
    Encounter chests = getShowTriggerList()[1];
    asynTriggerDetail(chests, {});
    finish();
    std::string told;
    for (int chest : {1, 0, 2}) {
        told += std::to_string(static_cast<int>(getPrice(chests, TRIGGER_ACCEPT))) + " ";
        triggerAccept(chests, TRIGGER_ACCEPT, chest,
                      [&told](const Taken& taken) { told += taken.gone ? "gone " : ""; });
        finish();
    }
    EXPECT_EQ(told, "0 40 180 gone ");
    EXPECT_EQ(getShowTriggerList().size(), 1);
    // The other one vanishes while nobody looks.
    Clock::pass(6000);
    settle();
    EXPECT_TRUE(getShowTriggerList().empty());
}

TEST_F(CampaignTest, NobodyOffersHimselfWhoIsInTheArmy) {
    constexpr int64_t HeroForHire = 14311404, XunYu = 34;
    server.world.lord().set("level", 31);
    auto offersHimself = [this] {
        for (int i = 0; i < 50; ++i) {
            Value waiting = server.world.answer("triggerList").set("triggerList", Value::list());
            TriggerBo::triggerEvent(10);
            settle();
            if (findEntry(waiting["triggerList"], "triggerId", HeroForHire)) return true;
        }
        return false;
    };
    EXPECT_TRUE(offersHimself());
    server.world.give(ITEM_TYPE_HERO, XunYu, 1);
    EXPECT_FALSE(offersHimself());
}

TEST_F(CampaignTest, WhatAnAnswerLeavesOutIsNotGiven) {
    Value patrol = Value::parse(R"({"heroId":8,"begin":1,"period":1,"type":1,"histroty":[[1],[2]]})");
    Value manor = Value::record({{"manorId", 1}, {"patrol", patrol}});
    Request("getManors").dealData(Value::record({{"manors", Value::list({manor})}}));
    TriggerBo::getTriggerList();
    settle();
    TriggerBo::asynTriggerDetail(TriggerBo::getShowTriggerList()[1], {});
    settle();
    Value keyId = TriggerBo::getShowTriggerList()[1].keyId;
    auto possessions = [] {
        double all = session<Lord>().coin;
        // Sweeps are paid with tax orders.
        for (const Award& stack : session<Bag>().stacks)
            if (stack.kind != BAG_KIND_XIAOHAOPIN) all += stack.count;
        return all;
    };
    struct {
        const char* name;
        Value param;
    } cases[] = {
        {"getCombatAward", Value::record({{"id", 104}, {"type", 1}})},
        {"patrolAward", Value::record({{"manorId", 1}})},
        {"triggerAccept", Value::record({{"keyId", keyId}, {"accept", 1}, {"index", 0}})},
        {"wipeElite", Value::record({{"combatId", 101}, {"wipeCount", 2}})},
    };
    for (const auto& [name, param] : cases) {
        double before = possessions();
        Request(name, param).dealData(Value::record());
        EXPECT_EQ(possessions(), before) << name;
    }
}

TEST_F(CampaignTest, BuildingsOpenByLevel) {
    auto names = [](int level) {
        std::string all;
        for (const ModuleRow& row : HomeBO::getModuleOpensByLevel(level))
            all += std::to_string(row.lordLv) + " ";
        return all;
    };
    EXPECT_EQ(names(5), "5 5 6 ");
    EXPECT_EQ(names(41), "50 ");
    EXPECT_EQ(names(51), "");

    session<Lord>().level = 21;
    EXPECT_TRUE(HomeBO::isBuildOpen(HOME_TAG_JIGUANYING));
    EXPECT_FALSE(HomeBO::isBuildOpen(HOME_TAG_QUNYINGHUI));
    EXPECT_FALSE(HomeBO::isBuildOpen(HOME_TAG_DIANFENG));
    EXPECT_TRUE(HomeBO::isBuildOpen(HOME_TAG_MAIL));
    HomeBO::gotoBuild(HOME_TAG_QUNYINGHUI);
    EXPECT_EQ(story, "toast 玩家主公等级达到22级开启军团; ");
    story.clear();

    session<Lord>().level = 30;
    using Tags = std::vector<HomeTag>;
    EXPECT_EQ(HomeBO::checkShiLianFightStatus(),
              (Tags{HOME_TAG_RING, HOME_TAG_JIGUANYING, HOME_TAG_BAGUAZHEN, HOME_TAG_TOWER}));
}
