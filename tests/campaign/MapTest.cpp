#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "gamedata/Lord.h"
#include "gamedata/items/PropDM.h"
#include "kit/UIView.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

class MapTest : public Play {
protected:
    MapTest() {
        Doors::set("StartGameView", [this](const Value& data, const Doors::Answer&) {
            fight = data;
            return Ref<Node>(make<UIView>("StartGameView"));
        });
    }

    /// On the map, as the world's lord.
    void openMap(int vip = 1) {
        server.world.lord().set("vip", vip).set("power", 600);
        start();
        enterGame();
        play("btn_fight_normal.png; see 普通; wait 1");
    }
    /// On how many labels of the screen words stand.
    static long written(const std::string& words) {
        std::vector<std::string> texts = SceneQuery::texts();
        return std::ranges::count(texts, words);
    }
    static double taxOrders() { return BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX); }

    /// What the lineup screen was opened for.
    Value fight;
};

constexpr const char* CloseSheet = "aside; wait 1; ";

} // namespace

TEST_F(MapTest, ANewLordFindsTheFirstStage) {
    server.world.lord().set("combat", 0).set("elite", 0);
    for (const char* list : {"getCombats", "getElites"}) server.world.answer(list) = Value::record({});
    openMap();
    play("btn_prev_normal.png#2; see 章节尚未开启; wait 2; drag 900,300 200,300; see 章节尚未开启; wait 2");
    play("精英; see 精英副本在打过普通副本第一章--仓亭后开启; wait 2");
    play("南阳; wait 1");
    EXPECT_FALSE(SceneQuery::has("btn_continue_normal.png")) << "A closed town";
    play("冀州; see 苍天已死; wait 1");
    EXPECT_FALSE(SceneQuery::has("征收10次")) << "Not won yet";
    play("btn_continue_normal.png; wait 1");
    EXPECT_EQ(fight["viewFor"], VIEW_FOR_CHAPTER);
    EXPECT_EQ(fight["combatId"], 101);
    EXPECT_TRUE(UIView::top("StartGameView"));
}

TEST_F(MapTest, SweepsArePaidWithOrdersOrIngots) {
    openMap(4);
    double orders = taxOrders(), ingots = session<Lord>().ingot;
    play("酸枣; wait 1; 征收; see label_tax_done.png; wait 2; btn_close.png; wait 1");
    EXPECT_EQ(taxOrders(), orders - 1);
    EXPECT_EQ(timesAsked("triggerEvent"), 1);

    BagBO::addBag(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX, 4 - taxOrders());
    play("征收10次; see 征收令不足，是否花费10个钻石征收10次; wait 1; 取消; wait 1");
    EXPECT_EQ(timesAsked("wipeCombat"), 1);
    session<Lord>().ingot = 9;
    play("征收10次; wait 1; 确定; see 钻石不足; wait 1; 取消; wait 1");
    session<Lord>().ingot = ingots;
    server.answerNext("wipeCombat", 1);
    play("征收10次; wait 1; 确定; wait 3");
    EXPECT_EQ(session<Lord>().ingot, ingots) << "Refused";
    server.world.give(ITEM_TYPE_PROP, PROP_ID_TAX, 4 - server.world.has(ITEM_TYPE_PROP, PROP_ID_TAX));
    play("征收10次; wait 1; 确定; see wipe_10.png; see LV.13; wait 1; aside; wait 3; btn_close.png; wait 3");
    EXPECT_EQ(session<Lord>().ingot, ingots - 10);
    EXPECT_EQ(taxOrders(), 4);
    play(CloseSheet + std::string("荥阳; see 达到三星开启征收"));
}

TEST_F(MapTest, EliteStagesHaveThreeTriesADay) {
    openMap(4);
    double ingots = session<Lord>().ingot;
    play("精英; wait 2; drag 300,300 700,300; wait 1; 南阳; wait 1; see 今日剩余次数:2/3");
    play("征收2次; see label_tax_done.png; wait 2; btn_close.png; wait 1; see 今日剩余次数:0/3; see 无法征收");
    play("btn_continue_normal.png; see 今日挑战此精英关卡次数已经用完了; wait 2");
    play("购买; see (今日已经重置0/3次); wait 1; 确定; see 今日剩余次数:3/3");
    EXPECT_LT(session<Lord>().ingot, ingots);
    EXPECT_FALSE(SceneQuery::has("购买"));
    play("btn_continue_normal.png; wait 1");
    EXPECT_EQ(fight["viewFor"], VIEW_FOR_ELITE);
}

TEST_F(MapTest, APaymentAllowsMoreSweepsAtOnce) {
    openMap();
    play("酸枣; wait 1; see 征收");
    EXPECT_FALSE(SceneQuery::has("征收10次"));
    UserInfo::setVIP(4);
    play("征收10次; see label_tax_done.png");
}

TEST_F(MapTest, NobodyBuysTriesThatTheMorningBrings) {
    openMap(4);
    play("精英; wait 2; drag 300,300 700,300; wait 1; 南阳; wait 1; 征收2次; see label_tax_done.png; wait 2");
    play("btn_close.png; wait 1; 购买; see 今日已经重置; wait 1");
    findEntry(server.world.answer("getElites")["elites"], "combatId", 104).set("count", 3);
    Clock::Date now = Clock::date(Clock::now());
    Clock::pass((24 - now.hour) * 3600 - now.minute * 60);
    play("wait 70; see 今日剩余次数:3/3; see 征收3次; wait 1");
    EXPECT_FALSE(SceneQuery::has("今日已经重置"));
    EXPECT_FALSE(SceneQuery::has("购买"));
}

TEST_F(MapTest, ThreeStarsOpenAChest) {
    openMap();
    // That of 荥阳, which has one star; then that of 酸枣, in its light.
    play("btn_17_normal.png; see 才能解锁关卡宝箱; wait 1; 确定; wait 1");
    EXPECT_EQ(timesAsked("getCombatAward"), 0);
    server.answerNext("getCombatAward", 1);
    play("btn_16_normal.png; wait 3");
    ASSERT_TRUE(SceneQuery::find("btn_16_normal.png")) << "Refused";
    server.answerNext("getCombatAward", Value::parse(R"({"awards": [[5, 0, 100], [7, 8, 1]]})"));
    play("btn_16_normal.png; see title_prize.png; wait 1; 确定; see 已拥有此武将; 确定; wait 1");
    EXPECT_FALSE(SceneQuery::has("btn_16_normal.png"));
    EXPECT_TRUE(CombatProgress::getFightCombat(VIEW_FOR_CHAPTER, 203)->pass);
}

TEST_F(MapTest, AccordionsSurviveNewsAtAnyMoment) {
    openMap();
    play("精英");
    // During the entrance, while the first chapter folds, and while the second unfolds.
    for (int i = 0; i < 45; ++i) {
        if (i == 15) play("wait 3; drag 300,300 800,300; wait 1; chapter_1.png");
        if (i == 30) play("wait 3; chapter_2.png");
        play("wait 0.0" + std::to_string(i % 7 + 1));
        NotificationData::notify(EliteOpenEvent);
    }
    play("wait 3");
    EXPECT_EQ(written("南阳"), 0) << "Folded";
    EXPECT_EQ(written("虎牢关"), 1);
    play("虎牢关; see 精英副本没有开启; chapter_2.png; wait 1");
    EXPECT_EQ(written("虎牢关"), 0);
}

TEST_F(MapTest, ANightLeavesTheElitePageWhereItIs) {
    openMap();
    play("精英; wait 3; drag 700,300 300,300; wait 1");
    auto stage = SceneQuery::find("广年");
    ASSERT_TRUE(stage);
    Clock::pass(24 * 3600);
    play("wait 75");
    EXPECT_EQ(SceneQuery::find("广年"), stage);
}

TEST_F(MapTest, AChosenChapterStaysInSight) {
    server.world.lord().set("combat", 905).set("elite", 106);
    openMap();
    play("精英; wait 3");
    // Past all stages of the one that is open.
    while (!SceneQuery::find("chapter_5.png")) play("drag 900,300 300,300; wait 1");
    Vec2 chapter = SceneQuery::find("chapter_5.png").value();
    Touches::began(chapter);
    Touches::ended(chapter);
    for (int steps = 0; steps < 60; ++steps, step()) ASSERT_TRUE(SceneQuery::find("chapter_5.png")) << steps;
    play("wait 1; see 桂阳");
}
