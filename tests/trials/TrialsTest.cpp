#include "battle/fighter/BaseEntity.h"
#include "battle/screens/FightView.h"
#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/trials/TrialDM.h"
#include "player/BagBO.h"
#include "player/HomeBO.h"
#include "player/UserBO.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TowerBO.h"
#include "player/trials/TrialBO.h"
#include "shell/Doors.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"
#include "tests/server/Latency.h"

namespace {

class TrialsTest : public Play {
protected:
    /// A lord for whom everything is open, with heroes of some level.
    void enter(int heroLevel = 48) {
        server.world.lord().set("level", 50);
        for (Value hero : server.world.answer("getHeroList")["heroList"].items())
            hero.set("level", heroLevel).set("star", heroLevel / 10);
        // The grounds have their days; here they are always open.
        server.world.answer("getGround")
            .set("woodOpen", Value::parse("[1,2,3,4,5,6,7]"))
            .set("beautyOpen", Value::list());
        start();
        enterGame();
    }
    void open(const char* name) {
        UIDirector::pushUI(Doors::make(name), UIDirector::UI_LEVEL_SECOND, true);
        play("wait 1");
    }
    /// From the lineup to the buttons of the result.
    void fight() {
        play("wait 1; r_zhangfei.png; r_liubei.png; r_taisc.png; wait 0.3; btn_fight_normal.png; 确定; wait 1");
        watchUntil("btn_continue_normal.png");
    }
    static BattleMode element(bool open) {
        int mode = VIEW_FOR_BAGUA_GOLD;
        while (TrialBO::isOpen(static_cast<BattleMode>(mode)) != open) ++mode;
        return static_cast<BattleMode>(mode);
    }
    static std::string stone(BattleMode mode) {
        constexpr const char* Names[] = {"jin", "mu", "shui", "huo", "tu"};
        return Names[mode - VIEW_FOR_BAGUA_GOLD] + std::string(TrialBO::isOpen(mode) ? ".png" : "1.png");
    }
};

} // namespace

TEST_F(TrialsTest, TheHubLeadsToWhatIsOpen) {
    server.world.lord().set("level", 24);
    start();
    enterGame();
    open("ShiLianView");
    play("shilian_15.png; see 玩家主公等级达到25级开启八卦阵; wait 2");
    EXPECT_EQ(screen(), "ShiLianView");
    play("shilian_13.png; wait 1");
    EXPECT_EQ(screen(), "MartialFieldView");
}

TEST_F(TrialsTest, AnElementIsWonOnItsDay) {
    enter();
    open("BaGuaView");
    if (!TrialBO::isOpen(VIEW_FOR_BAGUA_GOLD) || !TrialBO::isOpen(VIEW_FOR_BAGUA_EARTH))
        play(stone(element(false)) + "; see 开启时间:周" + "; wait 2");
    BattleMode mode = element(true);
    int tries = TrialBO::getCount(mode);
    play(stone(mode) + "; wait 1; 未开启; see 玩家主公等级达到55级开启; wait 2; 普通难度");
    fight();
    EXPECT_GT(asked("endBagua")["star"].toInt(), 0);
    EXPECT_EQ(TrialBO::getCount(mode), tries - 1);
    for (const Award& shown : HomeBO::getShiLian(HOME_TAG_BAGUAZHEN))
        EXPECT_GT(BagBO::count(shown.kind, shown.id), 0) << "The hub promises it";
    play("btn_continue_normal.png; wait 1");
    EXPECT_EQ(screen(), "BaGuaView");
}

TEST_F(TrialsTest, EachElementWorksOnWhomItShould) {
    enter();
    constexpr int Shu = 2, Wu = 3;
    const struct {
        BattleMode mode;
        int camp; ///< of the player's heroes it weakens; 0: it helps the enemies
    } cases[] = {{VIEW_FOR_BAGUA_WOOD, Shu}, {VIEW_FOR_BAGUA_WATER, Wu}, {VIEW_FOR_BAGUA_FIRE, 0}};
    for (auto [mode, camp] : cases) {
        SCOPED_TRACE(mode);
        Value data = Value::record({{"viewFor", mode}, {"combatId", TrialDM::getData(mode)[0].id}});
        UIDirector::pushUI(Doors::make("StartGameView", data), UIDirector::UI_LEVEL_SECOND, true);
        play("wait 1; r_zhangfei.png; r_taisc.png; wait 0.3; btn_fight_normal.png; 确定; wait 3");
        auto* view = dynamic_cast<FightView*>(UIDirector::getTopUI());
        ASSERT_TRUE(view);
        const FightManager& manager = view->battle().manager();
        for (const BaseEntity* hero : manager.attackers())
            EXPECT_EQ(!hero->buffEntity().debuffs().empty(), hero->kind().camp == camp)
                << hero->kind().heroName;
        for (const BaseEntity* enemy : manager.defenders())
            EXPECT_EQ(!enemy->buffEntity().buffs().empty(), camp == 0);
    }
}

TEST_F(TrialsTest, ADrillGoesOnUntilItsTimeIsUp) {
    enter();
    open("MartialFieldView");
    play("美人阵; see 今日不开放美人阵; wait 2; 木人阵; wait 1; 普通难度");
    double pills = BagBO::count(BAG_KIND_XIAOHAOPIN, 2);
    fight();
    // One at a time and lane: more than stood there at the beginning.
    int64_t score = asked("endGround")["score"].toInt();
    EXPECT_GT(score, 200);
    EXPECT_EQ(BagBO::count(BAG_KIND_XIAOHAOPIN, 2), pills + 2.0 * static_cast<double>(score / 200))
        << "As the rules of the drills promise";
    EXPECT_EQ(TrialBO::getCount(VIEW_FOR_YANWU_MUREN), 1);
    play("btn_continue_normal.png; wait 1; 排行榜; wait 1; 普通难度; wait 1; 查 看; see 总战斗力");
}

TEST_F(TrialsTest, TheBoardOfDrillsMayHaveBegunAnew) {
    enter();
    open("MartialFieldView");
    play("排行榜; wait 1; 挑战难度; wait 1");
    server.world.answer("getGroundHeros").set("result", 2);
    play("查 看; see 积分榜已重置，请退出重新进入; 确定; wait 1");
    EXPECT_EQ(screen(), "MartialFieldView");
    EXPECT_FALSE(SceneQuery::has("挑战难度"));
    EXPECT_FALSE(SceneQuery::has("得分"));
    play("排行榜; see " + TrialDM::getResetTimeText());
    Clock::pass(2 * 3600);
    play("see " + TrialDM::getResetTimeText());
}

TEST_F(TrialsTest, TheTowerIsClimbedAndBegunAnew) {
    server.world.notes().set("towerRun", Value::parse(R"({"fightValue": 3000, "level": 28, "number": 1})"));
    enter();
    open("MonsterTowerView");
    play("mouse.png; wait 1; 出击");
    fight();
    ASSERT_GT(asked("endTower")["star"].toInt(), 0);
    play("btn_continue_normal.png; wait 1; @168,85; see 确定; wait 1; 确定; wait 1");
    EXPECT_EQ(TowerBO::getTowerInfo().towerId, 2);
    EXPECT_EQ(TowerBO::getTowerInfo().status, TowerBO::TOWER_FIGHT);
    play("tiger.png; wait 1");
    EXPECT_FALSE(SceneQuery::has("出击")) << "Two floors up";
    play("重新开始; wait 1; 确定; wait 1");
    EXPECT_EQ(TowerBO::getTowerInfo().towerId, 1);
    play("重新开始; wait 1; 确定; see 剩余次数不足; wait 2; 取消; wait 1");
    EXPECT_EQ(screen(), "MonsterTowerView");
}

TEST_F(TrialsTest, ANewDayAndAPaymentBringNewRunsOfTheTower) {
    Value& tower = server.world.answer("getTowerInfo").set("towerId", 16).set("status", 4).set("times", 0);
    enter();
    open("MonsterTowerView");
    play("see 今日剩余次数:0; btn_return_normal.png; wait 1");
    for (int runs : {1, 2}) {
        tower.set("times", runs);
        Clock::pass(24 * 3600);
        play("wait 75");
        // The second night passes over the open tower.
        if (runs == 1) open("MonsterTowerView");
        play("see 今日剩余次数:" + std::to_string(runs));
    }
    tower.set("times", 3);
    NotificationData::notify(VIPLevelEvent);
    Clock::pass(3);
    play("see 今日剩余次数:3");
    // The first ends a run, the second one that hasn't begun.
    for (int resets = 0; resets < 2; ++resets) {
        play("重新开始; wait 1; 确定; wait 1; see 今日剩余次数:2");
        EXPECT_EQ(TowerBO::getTowerInfo().towerId, 1);
    }
}

TEST_F(TrialsTest, ATowerStaysUsableWhenTheServerRestsAtMidnight) {
    server.world.answer("getTowerInfo").set("towerId", 1).set("status", 3);
    enter();
    open("MonsterTowerView");
    play("see 重新开始");
    server.answerNext("getTowerInfo", 500);
    Clock::pass(24 * 3600);
    play("wait 75");
    server.answerNext("boxTower",
                      Value::parse(R"({"towerId": 2, "awards": [{"type": 7, "item": 8, "count": 1}]})"));
    play("@168,85; see 已拥有此武将; 确定; wait 1");
}

TEST_F(TrialsTest, ANewDayDoesntCoverABattle) {
    enter();
    open("MonsterTowerView");
    play("mouse.png; wait 1; 出击; wait 1; r_zhangfei.png; r_liubei.png; r_taisc.png; wait 0.3; "
         "btn_fight_normal.png; 确定; wait 2");
    Latency line(server);
    line.seconds = 0.5;
    bool loaded = false, covered = false;
    UserBO::asynLordData([&loaded] { loaded = true; });
    for (int steps = 0; steps < 240 && !loaded; ++steps) {
        step();
        covered |= ManagerUI::hasShadow();
    }
    EXPECT_TRUE(loaded);
    EXPECT_FALSE(covered) << "The player couldn't lead his heroes";
}

TEST_F(TrialsTest, TheSheetLeavesTheWayBackFree) {
    server.world.answer("getTowerInfo").set("towerId", 3);
    enter();
    open("MonsterTowerView");
    play("tiger.png; see 出击; wait 1; btn_return_normal.png; wait 1");
    EXPECT_NE(screen(), "MonsterTowerView");
}

TEST_F(TrialsTest, AManorIsConqueredAndPatrolled) {
    enter();
    open("ManorView");
    play("manor_2_close.png; see 通过领地宛城开启领地; wait 2; manor_1_open.png; wait 1; 挑战");
    fight();
    ASSERT_GT(asked("endManor")["star"].toInt(), 0);
    play(
        "btn_continue_normal.png; wait 1; manor_1_open.png; wait 1; 巡逻8小时; 派遣武将; wait 1; 张飞; wait 2");
    EXPECT_EQ(asked("manorPatrol")["patrolPeriod"], 2);
    EXPECT_EQ(ManorBO::getManorStatus(1), ManorBO::Status::Patrol);
    play("manor_1_open.png; see 累计奖励; see 获得; wait 1");
    Clock::pass(8 * 3600);
    play("wait 2; 领取; wait 1");
    EXPECT_TRUE(SceneQuery::find("p_exp_3.png"));
    EXPECT_FALSE(SceneQuery::find("p_exp_3.png#2")) << "the prizes aren't summed up as in the report";
    play("确定; wait 1");
    EXPECT_EQ(ManorBO::getManorStatus(1), ManorBO::Status::Idle);
    EXPECT_FALSE(SceneQuery::has("累计奖励"));
}
