#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Roster.h"
#include "heroes/RosterOrder.h"
#include "player/BagBO.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

constexpr int64_t ZhangFei = 8, ZhugeLiang = 4;
/// The destiny stone, which is no picture to be found by its name.
constexpr Vec2 Stone = {778, 202};

class HeroScreensTest : public Play {
protected:
    /// A grown-up lord whose hero can be raised in every way; then the roster.
    void openRoster() {
        World& world = server.world;
        world.lord().set("level", 60).set("vip", 6).set("coin", 3000000).set("ingot", 5000);
        set({{"level", 50}, {"exp", 0}, {"star", 2}, {"starStep", 8}, {"destinyLevel", 1}});
        set({{"equipQuality", 2}, {"equipLv1", 5}, {"equipLv2", 5}, {"equipLv3", 5}, {"equipLv4", 5}});
        for (int64_t item : {2, 3, 4}) world.give(ITEM_TYPE_PROP, item, 20);
        for (int64_t pill = 1001; pill <= 1005; ++pill) world.give(ITEM_TYPE_PROP, pill, 100);
        world.give(ITEM_TYPE_PROP, 14, 1000);
        world.give(ITEM_TYPE_YUANSHEN, ZhangFei, 40);
        start();
        enterGame();
        play("btn_hero_normal.png; see 强攻型; wait 0.5");
    }
    void set(std::initializer_list<Value::Field> fields) {
        for (const auto& [name, value] : fields) server.world.hero(ZhangFei).set(name, value);
    }
    static HeroTable& own(int64_t heroId) { return *session<Roster>().find(heroId); }
    /// The parameters of all requests of a name.
    std::vector<Value> asked(const char* request) {
        std::vector<Value> all;
        for (const Value& each : server.asked)
            if (each["request"] == request) all.push_back(each["param"]);
        return all;
    }
    /// Rests a finger on a point for a time, having moved it at once.
    void hold(Vec2 point, const char* seconds, Vec2 move = {}) {
        Touches::began(point);
        if (!(move == Vec2())) Touches::moved(point + move);
        play(std::string("wait ") + seconds);
        Touches::ended(point + move);
        play("wait 0.1");
    }
    /// What stands there instead after a while.
    void say(const char* steps, const std::string& toast) {
        SCOPED_TRACE(toast);
        play(steps + std::string("; see ") + toast + "; wait 2");
    }
};

} // namespace

TEST_F(HeroScreensTest, AHeroGrowsInEveryWay) {
    openRoster();
    play("张飞; 升级; wait 0.5");
    // One at once, and two more while it is held.
    hold(SceneQuery::find("p_exp_1.png").value(), "0.4");
    play("see Lv.50; aside; wait 1");
    play("进阶; wait 2; aside; wait 0.6");
    play("武将升星; wait 1; 一键升星; 确定; see title_hero_upgrade.png; wait 0.5; aside; wait 0.5");
    play("技能升级; wait 1; 升级; wait 1; 武将培养; wait 1; 培养; 确定; wait 2.5; 天命; wait 1");
    // From the seventh tenth on each brings a use, and the end another one.
    hold(Stone, "1.02");
    play("wait 2");

    struct {
        const char* request;
        const char* param;
    } requests[] = {
        {"useItem", R"({"heroId":8,"itemCount":3,"itemId":2})"}, {"promoteEquip", R"({"heroId":8})"},
        {"promoteHero", R"({"heroId":8,"starStep":2})"},         {"upgradeSkill", R"({"heroId":8,"index":3})"},
        {"fosterHero", R"({"fosterId":5,"heroId":8,"type":1})"}, {"destinyHero", R"({"count":6,"heroId":8})"},
    };
    for (const auto& [request, param] : requests) {
        std::vector<Value> all = asked(request);
        ASSERT_EQ(all.size(), 1) << request;
        EXPECT_EQ(all[0], Value::parse(param)) << request << all[0].json();
    }
    EXPECT_EQ(own(ZhangFei).heroStar, 3);
    EXPECT_EQ(own(ZhangFei), HeroRecord::parseHeroTable(server.world.hero(ZhangFei)));
}

TEST_F(HeroScreensTest, RefusalsAreExplained) {
    openRoster();
    Lord& lord = session<Lord>();
    play("张飞; wait 0.5");
    own(ZhangFei).equipLv[2] = 4;
    say("进阶", "所有装备必须达到升满级了才能进阶");
    own(ZhangFei).quality = 4;
    say("进阶", "已进阶到最高品质");
    own(ZhangFei).heroLv = 39;
    say("宝物; fabao_lock.png", "武将等级低于40");
    lord.level = 10;
    say("神兵; shenbing_shade_none.png", "主公等级达到11级开启神兵");
    say("武将培养", "主公等级达到14级开启武将培养");
    say("天命", "主公等级达到17级开启");
    lord.level = 7;
    say("武将升星; wait 1; 一键升星", "主公等级达到8级开启武将升星");
    lord.level = 60;
    BagBO::addBag(BAG_KIND_YUANSHEN, ZhangFei, -BagBO::count(BAG_KIND_YUANSHEN, ZhangFei));
    say("一键升星", "元神不够");
    lord.coin = 10;
    BagBO::addBag(BAG_KIND_YUANSHEN, ZhangFei, 50);
    play("一键升星; see 您需要花费; see 铜币不足; 取消; wait 0.5");
    own(ZhangFei).quality = 1;
    say("技能升级; wait 1; 升级", "铜币不足");
    play("取消; wait 0.5");
    lord.coin = 1e9;
    own(ZhangFei).skillLv[0] = 39;
    say("升级", "武将需要达到等级40");
    own(ZhangFei).heroLv = own(ZhangFei).skillLv[0] = 80;
    say("升级", "已满级");
    own(ZhangFei).heroLv = 39;
    say("btn_15_normal.png", "武将达40级后，开启宝物功能");
    lord.ingot = 0;
    say("武将培养; wait 1; 钻石培养; 培养", "钻石不足");
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, 1005, -95);
    say("普通培养; 培养", "麒麟丹数量不足10个");
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, 14, -BagBO::count(BAG_KIND_XIAOHAOPIN, 14));
    play("天命; wait 1");
    hold(Stone, "0.1");
    play("see 天命石不足");
    for (const char* request : {"promoteEquip", "promoteHero", "upgradeSkill", "fosterHero"})
        EXPECT_TRUE(asked(request).empty()) << request;

    // What the server refuses can be tried again.
    own(ZhangFei).skillLv[0] = 10;
    server.answerNext("upgradeSkill", 500);
    say("技能升级; wait 1; 升级", "请稍后再试");
    play("升级; wait 1");
    EXPECT_EQ(asked("upgradeSkill").size(), 2);
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, 14, 30);
    server.answerNext("destinyHero", 500);
    own(ZhangFei).destinyEnergy = 119;
    play("天命; wait 1");
    hold(Stone, "0.1");
    play("see 请稍后再试; wait 2");
    EXPECT_FALSE(SceneQuery::has("title_tianming_upgrade_success.png")) << "There is no new level";
}

TEST_F(HeroScreensTest, APaymentOffersBetterTrainingAtOnce) {
    openRoster();
    session<Lord>().vip = 4;
    play("张飞; 武将培养; wait 1");
    EXPECT_FALSE(SceneQuery::has("豪华培养"));
    session<Lord>().vip = 5;
    NotificationData::notify(VIPLevelEvent, Value::record({{"oldVipLv", 4}, {"newVipLv", 5}}));
    play("豪华培养");
}

TEST_F(HeroScreensTest, AnotherTrainingTellsItsOwnPrice) {
    openRoster();
    play("张飞; 武将培养; wait 1; 钻石培养; 培养; wait 0.5; btn_tip_normal.png; 确定; wait 2.5");
    play("培养; wait 2.5; 豪华培养; 培养; see 100颗钻石; 取消");
    EXPECT_EQ(asked("fosterHero").size(), 2);
}

TEST_F(HeroScreensTest, PagesFollowQuickFingers) {
    openRoster();
    play("张飞; wait 0.5");
    struct {
        const char* taps;
        const char* sees;
        const char* gone;
    } cases[] = {
        {"武将升星; 技能升级", "label_skill_initiative.png", "一键升星"},
        {"武将装备; wait 1; 武将升星; 武将装备", "进阶", "一键升星"},
        {"详细属性; 武将升星; wait 1", "羁绊", "一键升星"},
        {"武将培养; 天命; wait 1", "钻石培养", "消耗"},
        {"武将升星; wait 1; 一键升星; 确定; wait 1; 技能升级; wait 6", "label_skill_initiative.png",
         "title_hero_upgrade.png"},
    };
    for (const auto& [taps, sees, gone] : cases) {
        SCOPED_TRACE(taps);
        play(std::string(taps) + "; wait 2");
        EXPECT_TRUE(SceneQuery::has(sees));
        EXPECT_FALSE(SceneQuery::has(gone));
    }
}

TEST_F(HeroScreensTest, FeedsHeroesFromTheRoster) {
    openRoster();
    struct {
        const char* seconds;
        Vec2 move;
        int items;
    } holds[] = {
        {"0.1", {}, 1}, {"0.9", {}, 1},      {"1.1", {}, 1},
        {"1.3", {}, 2}, {"0.3", {0, 40}, 0}, {"0.3", {0, 20}, 1},
    };
    int64_t fed = 0;
    UIDirector::pushUI(Doors::make("HeroView", Value::record({{"itemId", 2}})));
    play("wait 1");
    EXPECT_FALSE(SceneQuery::has("强攻型"));
    for (const auto& [seconds, move, items] : holds) {
        SCOPED_TRACE(seconds);
        fed += items;
        hold(SceneQuery::find("张飞").value(), seconds, move);
        EXPECT_TRUE(SceneQuery::has("x" + std::to_string(fed)));
    }
    EXPECT_TRUE(asked("useItem").empty());
    play("btn_return_normal.png; wait 2");
    ASSERT_EQ(asked("useItem").size(), 1);
    EXPECT_EQ(asked("useItem")[0]["itemCount"], fed);
    EXPECT_EQ(own(ZhangFei).heroExp, 40 * fed);
}

TEST_F(HeroScreensTest, ComposesAHeroOfItsSouls) {
    server.world.give(ITEM_TYPE_YUANSHEN, ZhugeLiang, 49 - server.world.has(ITEM_TYPE_YUANSHEN, ZhugeLiang));
    openRoster();
    EXPECT_FALSE(SceneQuery::has("label_can_recruit_hero.png"));
    BagBO::addBag(BAG_KIND_YUANSHEN, ZhugeLiang, 1);
    server.world.give(ITEM_TYPE_YUANSHEN, ZhugeLiang, 1);
    play("label_can_recruit_hero.png; see 150,000; 确定; see get_hero_title.png; wait 1; 确定; wait 1");
    EXPECT_TRUE(session<Roster>().find(ZhugeLiang));
    EXPECT_EQ(BagBO::count(BAG_KIND_YUANSHEN, ZhugeLiang), 0);
    // Among the own heroes, he opens the hero screen.
    play("drag 500,150 500,450; 诸葛亮; see 进阶");
}

TEST_F(HeroScreensTest, TheRosterPutsFirstWhatCounts) {
    set({{"spEqLv1", 1}});
    openRoster();
    EXPECT_TRUE(SceneQuery::has("shenbing_spear_1.jpg")) << "His divine weapon is on his card";
    enum : int64_t { LiuBei = 1, WeiYan = 2, ZhouYu = 19 };
    Formations& lineups = session<Formations>();
    lineups[HERO_FIGHT_FOR_COMBAT].slots[1] = {WeiYan};
    BagBO::addBag(BAG_KIND_YUANSHEN, ZhugeLiang, 50);
    RosterOrder all = orderRoster(0);
    std::vector<int64_t> head(all.upper.begin(), all.upper.begin() + 4);
    EXPECT_EQ(head, std::vector<int64_t>({ZhugeLiang, WeiYan, ZhangFei, LiuBei}));
    EXPECT_EQ(orderRoster(0, LiuBei).upper.front(), LiuBei);
    EXPECT_EQ(orderRoster(0, 999).upper, all.upper);
    EXPECT_EQ(orderOwnHeroes().front(), ZhangFei);
    EXPECT_TRUE(std::ranges::is_sorted(all.lower, std::greater(),
                                       [](int64_t id) { return BagBO::count(BAG_KIND_YUANSHEN, id); }));
    size_t classes = 0;
    for (int vocation : {1, 2, 3})
        classes += orderRoster(vocation).upper.size() + orderRoster(vocation).lower.size();
    EXPECT_EQ(classes, all.upper.size() + all.lower.size());
}
