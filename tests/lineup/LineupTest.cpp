#include "battle/screens/CombatBattleView.h"
#include "engine/services/Audio.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/Formation.h"
#include "kit/UIView.h"
#include "lineup/BattleFlow.h"
#include "lineup/HeroFightAdjustView.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/arena/FightRecords.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/mines/TreasureBO.h"
#include "player/trials/TowerBO.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

using Ids = std::array<int64_t, 6>;

/// Heroes of the test account.
constexpr int64_t ZhangFei = 8, LiuBei = 1, WeiYan = 2;

/// Where a finger finds a slot of the lineup, from 1: three in front, then those behind them.
std::string at(int slot) {
    constexpr const char* Points[] = {"458,395", "419,348", "371,285", "296,390", "243,348", "168,285"};
    return Points[slot - 1];
}

class LineupTest : public Play {
protected:
    /// A field on which nothing happens.
    LineupTest() {
        for (const char* battle : {"CombatBattleView", "ArmsDrillView", "DemonTowerView", "ManorBattleView"})
            FightDoors::set(battle, [](const Fight&, const Value&, const Doors::Answer&) {
                return Ref<Node>(make<UIView>("Battle"));
            });
        for (const char* feature : {"MartialFieldView", "MonsterTowerView", "ManorView"})
            Doors::set(feature, [feature](const Value&, const Doors::Answer&) {
                return Ref<Node>(make<UIView>(feature));
            });
    }

    void enter() {
        start();
        enterGame();
    }
    /// From a screen that the player had opened.
    void openLineup(BattleMode mode, int64_t combatId, bool shortcut = false) {
        UIDirector::pushUI(make<UIView>("Origin"), UIDirector::UI_LEVEL_SECOND, true);
        Value data = Value::record({{"viewFor", mode}, {"combatId", combatId}});
        if (shortcut) data.set("indicateData", Value::record({{"indicate", true}}));
        UIDirector::pushUI(Doors::make("StartGameView", data));
        play("wait 0.5");
    }
    static Ids lineup(FormationPurpose purpose = HERO_FIGHT_FOR_COMBAT) {
        Ids ids;
        const auto& slots = session<Formations>()[purpose].slots;
        std::ranges::transform(slots, ids.begin(), &Formation::Slot::heroId);
        return ids;
    }
};

} // namespace

TEST_F(LineupTest, HeroesAreArrangedByTapsAndPulls) {
    enter();
    openLineup(VIEW_FOR_CHAPTER, 201);
    std::string pull = "drag ";
    const struct {
        const char* what;
        std::string steps;
        Ids slots;
    } cases[] = {
        {"the first free slot", "r_zhangfei.png", {ZhangFei}},
        {"the next one", "r_liubei.png", {ZhangFei, LiuBei}},
        {"to an empty slot", "npc_zhangfei.png; wait 0.3; @" + at(6), {0, LiuBei, 0, 0, 0, ZhangFei}},
        {"change places", "npc_liubei.png; wait 0.3; npc_zhangfei.png", {0, ZhangFei, 0, 0, 0, LiuBei}},
        {"by taps that slide", pull + "168,290 180,330; @" + at(1), {LiuBei, ZhangFei}},
        {"pulled away and back again",
         pull + at(1) + " 560,420 470,410; @" + at(6),
         {0, ZhangFei, 0, 0, 0, LiuBei}},
        {"picked up and put back", "npc_liubei.png; wait 0.3; npc_liubei.png", {0, ZhangFei, 0, 0, 0, LiuBei}},
        {"pulled onto another", pull + at(2) + " " + at(6), {0, LiuBei, 0, 0, 0, ZhangFei}},
        {"pulled to nowhere", pull + at(2) + " 560,420", {0, LiuBei, 0, 0, 0, ZhangFei}},
        {"pulled out", pull + at(2) + " 400,120", {0, 0, 0, 0, 0, ZhangFei}},
        {"picked up and sent away", "npc_zhangfei.png; wait 0.3; @400,60", {}},
        {"called by a double tap", "r_liubei.png; @247,140", {LiuBei}},
        {"called back", "r_liubei.png", {}},
        {"set down with its feet on an empty slot",
         "r_liubei.png; wait 0.5; " + pull + "458,435 371,327",
         {0, 0, LiuBei}},
    };
    for (const auto& [what, steps, slots] : cases) {
        play(steps + "; wait 0.5");
        EXPECT_EQ(lineup(), slots) << what;
    }
}

TEST_F(LineupTest, LanesOpenWithTheFirstStages) {
    server.world.answer("getCombats").set("combats", Value::list());
    server.world.lord().set("combat", 0);
    enter();
    openLineup(VIEW_FOR_CHAPTER, 101);
    play("r_zhangfei.png; r_liubei.png; wait 0.3; r_weiyan.png; wait 1");
    EXPECT_EQ(lineup(), (Ids{0, ZhangFei, 0, 0, LiuBei, 0})) << "Only the middle lane";
    play("npc_zhangfei.png; wait 0.3; @" + at(1) + "; wait 0.5");
    EXPECT_EQ(lineup(), (Ids{0, ZhangFei, 0, 0, LiuBei, 0})) << "Onto a closed slot";
}

TEST_F(LineupTest, TheSkillOrderFollowsTheLaneAndThePlayer) {
    enter();
    openLineup(VIEW_FOR_CHAPTER, 201);
    auto order = [] { return session<Formations>()[HERO_FIGHT_FOR_COMBAT].skillOrder[1]; };
    using Order = std::array<int64_t, 4>;
    // Both in the middle lane: Liu Bei gathers energy, so the other one casts.
    play("r_zhangfei.png; wait 0.5; drag " + at(1) + " " + at(5) +
         "; wait 0.5; r_weiyan.png; wait 0.3; r_liubei.png; wait 0.5");
    ASSERT_EQ(lineup(), (Ids{WeiYan, LiuBei, 0, 0, ZhangFei, 0}));
    EXPECT_EQ(order(), (Order{ZhangFei}));
    // The lane's front hero is the second of its row, then come the places of the order.
    play("策略; wait 0.6; r_liubei.png; wait 0.3; r_liubei.png; wait 0.3; @593,330; wait 0.3; 确定; wait 0.6");
    EXPECT_EQ(order(), (Order{LiuBei, LiuBei})) << "Two added, the first taken out";
    play("策略; wait 0.6; 恢复默认; wait 0.2; btn_close.png; wait 0.6");
    EXPECT_EQ(order(), (Order{ZhangFei}));
}

TEST_F(LineupTest, ABattleBeginsOnceAndForItsPrice) {
    server.world.lord().set("power", 66);
    enter();
    openLineup(VIEW_FOR_CHAPTER, 201);
    play("btn_fight_normal.png; see 没有武将出战; wait 2; r_zhangfei.png; wait 0.5");
    UserInfo::reducePower(65);
    play("btn_fight_normal.png; see 出阵有空闲位置，是否继续战斗？; 确定; see 军粮不足，是否购买?; 取消; "
         "wait 0.5");
    EXPECT_EQ(timesAsked("beginCombat"), 0);
    UserInfo::addPower(65, false);
    server.answerNext("beginCombat", 500);
    play("btn_fight_normal.png; 确定; wait 2.5");
    EXPECT_EQ(timesAsked("beginCombat"), 1);
    EXPECT_EQ(UserInfo::getPower(), 66) << "Refused";
    // Twice more where the button was, while the battle is on its way.
    play("btn_fight_normal.png; 确定; @988,88; @988,88; wait 1");
    EXPECT_EQ(timesAsked("beginCombat"), 2);
    EXPECT_EQ(screen(), "Battle");
    EXPECT_EQ(UserInfo::getPower(), 65) << "A fifth of 6";
}

TEST_F(LineupTest, AfterTheBattleTheRoadLeadsBack) {
    enter();
    const struct {
        const char* what;
        BattleMode mode;
        int64_t combatId;
        bool shortcut;
        int star;
        const char* button; ///< absent: the pause menu's way out
        const char* screen;
    } cases[] = {
        {"won", VIEW_FOR_CHAPTER, 201, false, 3, "btn_continue_normal.png", "ChoseLevelView"},
        {"lost", VIEW_FOR_CHAPTER, 201, false, 0, "btn_continue_normal.png", "ChoseLevelView"},
        {"by a shortcut", VIEW_FOR_ELITE, 201, true, 3, "btn_continue_normal.png", "Origin"},
        {"again", VIEW_FOR_ELITE, 201, false, 0, "btn_again_normal.png", "StartGameView"},
        {"a drill again", VIEW_FOR_YANWU_MUREN, 1, false, 40, "btn_again_normal.png", "MartialFieldView"},
        {"a manor has its map anew", VIEW_FOR_MANOR, 1, true, 3, "btn_continue_normal.png", "ManorView"},
        {"given up", VIEW_FOR_TOWER, 1, false, 0, nullptr, "MonsterTowerView"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        openLineup(each.mode, each.combatId, each.shortcut);
        Fight game = FightGameBO::startManager(each.mode, each.combatId);
        game->indicateData = Value::record({{"indicate", each.shortcut}});
        BattleFlow::enter(game);
        ASSERT_EQ(screen(), "Battle");
        const char* dialog = each.button ? "FightBalanceDlg" : "GamePauseDlg";
        UIDirector::getTopUI()->addChild(FightDoors::make(dialog, game, each.star, [](const Value&) {}));
        play(std::string(each.button ? each.button : "btn_exit_normal.png") + "; wait 0.5");
        EXPECT_EQ(screen(), each.screen);
    }
}

TEST_F(LineupTest, ARefusedEndIsToldOnce) {
    enter();
    openLineup(VIEW_FOR_TOWER, 1);
    Fight game = FightGameBO::startManager(VIEW_FOR_TOWER, 1);
    BattleFlow::enter(game);
    for (const char* request : {"endTower", "getTowerInfo"}) server.answerNext(request, 500);
    TowerBO::asynEndTower(game, 0, {}, {}, {}, {});
    play("see 网络异常，请重新挑战; 确定; see icon_coin.png; wait 1");
    EXPECT_FALSE(SceneQuery::has("网络异常，请重新挑战"));
    EXPECT_EQ(Audio::music(), "music/main.mp3");

    // The tower's state is only asked for beside it.
    bool ended = false;
    server.answerNext("endTower", Value::record());
    server.answerNext("getTowerInfo", 500);
    TowerBO::asynEndTower(game, 0, {}, {}, {}, [&ended] { ended = true; });
    play("see 连接超时，请稍后再试");
    EXPECT_TRUE(ended);
    EXPECT_FALSE(SceneQuery::has("网络异常，请重新挑战"));
}

TEST_F(LineupTest, AHiredHeroFightsAlong) {
    constexpr int64_t ZhaoYun = 3;
    server.world.lord().set("partyId", 5);
    server.world.answer("employHeroList") = Value::parse(
        R"({"partyHeroList":[{"lordId":8,"lordName":"玄德公","heroId":5,"heroLevel":35,"star":4,"price":9000},)"
        R"({"lordId":7,"lordName":"孟德","heroId":3,"heroLevel":12,"star":4,"price":9000},)"
        R"({"lordId":9,"lordName":"本初","heroId":4,"heroLevel":12,"star":4,"price":9000}]})");
    enter();
    double coins = session<Lord>().coin;
    openLineup(VIEW_FOR_BAGUA_GOLD, 1);
    play("援军; see 无法雇佣; 玄德公; see 武将等级高于玩家主公等级，无法雇佣; wait 2.5");
    server.answerNext("employHero", 500);
    Value(server.world.answer("employHeroList")["partyHeroList"]).removeItem(0);
    play("孟德; see 是否花费9000个铜币雇佣武将赵云?; 确定; wait 2");
    EXPECT_EQ(session<Lord>().coin, coins) << "Refused";
    EXPECT_FALSE(SceneQuery::has("玄德公")) << "Somebody else was faster";
    play("取消; wait 1; 本初; wait 1");
    Value(server.world.answer("employHeroList")["partyHeroList"]).removeItem(1);
    play("确定; wait 2");
    EXPECT_FALSE(SceneQuery::has("是否花费")) << "He would be refused again and again";
    play("孟德; wait 1");
    server.loseNextAnswer();
    play("确定; see 请重试; 确定; wait 3; 孟德; wait 0.5");
    EXPECT_EQ(session<Lord>().coin, coins - 9000);
    EXPECT_EQ(lineup(HERO_FIGHT_FOR_BAGUA_GOLD), (Ids{ZhaoYun}));
    play("孟德; wait 0.5; 我军; r_zhangfei.png; wait 0.5");
    EXPECT_EQ(lineup(HERO_FIGHT_FOR_BAGUA_GOLD), (Ids{ZhangFei})) << "Called back by a second tap";
}

TEST_F(LineupTest, ADefenceIsSentWhenThePlayerLeaves) {
    enter();
    UserData::clearMember(HERO_FIGHT_FOR_ARENA_ATK);
    auto open = [this] {
        UIDirector::pushUI(make<UIView>("Origin"), UIDirector::UI_LEVEL_SECOND, true);
        UIDirector::pushUI(make<HeroFightAdjustView>(HeroFightAdjustView::VIEW_FOR_ARENA_DEF));
        play("wait 0.5");
    };
    UserData::clearMember(HERO_FIGHT_FOR_ARENA_DEF);
    open();
    play("r_liubei.png; wait 0.5; btn_return_normal.png; wait 2");
    EXPECT_EQ(screen(), "Origin");
    EXPECT_EQ(server.asked.back()["param"]["jjcHero"], Value::parse("[1,0,0,0,0,0]"));
    EXPECT_EQ(lineup(HERO_FIGHT_FOR_ARENA_ATK), (Ids{LiuBei})) << "Who has never attacked begins with it";
    open();
    server.answerNext("JJCHero", 1234);
    play("r_zhangfei.png; wait 0.5; btn_return_normal.png; wait 2");
    EXPECT_EQ(screen(), "Origin") << "Refused, it would be refused again";
    EXPECT_EQ(lineup(HERO_FIGHT_FOR_ARENA_DEF), (Ids{LiuBei}));
    open();
    play("r_liubei.png; wait 0.5; btn_return_normal.png; see 演武场必须有武将上阵");
    EXPECT_EQ(screen(), "HeroFightAdjustView");
}

TEST_F(LineupTest, WhoComesHomeCanBeSentAtOnce) {
    constexpr int64_t HeldMine = 11;
    server.world.lord().set("level", 40);
    for (Value hero : server.world.answer("getHeroList")["heroList"].items()) hero.set("level", 40);
    enter();
    HeroFightAdjustView::openGarrison(12);
    play("see 已上阵");
    TreasureBO::removeTreasure(HeldMine);
    play("wait 0.1");
    EXPECT_FALSE(SceneQuery::has("已上阵"));
}

TEST_F(LineupTest, TheRingIsEnteredWithFiveAndFoughtOneByOne) {
    enter();
    UserData::clearMember(HERO_FIGHT_FOR_RING);
    openLineup(VIEW_FOR_RING_PREPARE, 1);
    play("r_zhangfei.png; r_liubei.png; r_weiyan.png; r_taisc.png; wait 0.5; 确定; see 擂台上有空位置; wait 2");
    EXPECT_EQ(timesAsked("ringChoose"), 0);
    play("r_huatuo.png; wait 0.5; 确定; wait 2; btn_fight_normal.png; see 请选择武将上阵; wait 2");
    play("npc_weiyan.png; wait 0.5; btn_fight_normal.png; wait 2");
    EXPECT_EQ(server.asked.back()["request"], "beginRing");
    EXPECT_EQ(server.asked.back()["param"]["heroId"], WeiYan);
}

TEST_F(LineupTest, AReplayRepeatsTheFight) {
    enter();
    FightRecord record;
    record.battleId = 77;
    std::map<int, double> damage;
    for (int time = 0; time < 2; ++time) {
        Fight replay;
        FightRecords::asynReplay(record, VIEW_FOR_ARENA_REPLAY, [&replay](const Fight& game) {
            replay = game;
            Value rival = Value::record({{"name", "马腾"}, {"head", 2}});
            UIDirector::pushUI(FightDoors::make("ReplayBattleView", game, rival), UIDirector::UI_LEVEL_SECOND);
        });
        play("see 马腾");
        watchUntil("确定");
        if (time == 0) damage = replay->myDamage;
        EXPECT_EQ(replay->myDamage, damage);
        EXPECT_FALSE(damage.empty());
        play("确定; see icon_coin.png; wait 1");
    }
    EXPECT_EQ(timesAsked("endJJC"), 0);
}

TEST_F(LineupTest, AWholeBattleFromTheMapAndBack) {
    FightDoors::set("CombatBattleView", FightDoors::maker<CombatBattleView>());
    enter();
    double coins = session<Lord>().coin;
    play("btn_fight_normal.png; see 普通; wait 1; 酸枣; wait 1; btn_continue_normal.png; wait 1");
    play("r_zhangfei.png; r_liubei.png; r_taisc.png; r_huatuo.png; r_weiyan.png; btn_fight_normal.png; 确定");
    server.answerNext("endCombat", Value::parse(R"({"firstAwards": [[7, 8, 1]]})"));
    watchUntil("确定");
    play("see 已拥有此武将; 确定; wait 1; 战报; see my_heros.png; aside; btn_continue_normal.png; wait 1");
    EXPECT_EQ(screen(), "ChoseLevelView");
    EXPECT_GT(session<Lord>().coin, coins);
}
