#include "art/scenes/Town.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "gamedata/items/EquipDM.h"
#include "player/HomeBO.h"
#include "player/shops/RecruitInfo.h"
#include "player/shops/ShopBO.h"
#include "protocol/Request.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

bool shows(const Node* node, const std::string& picture) {
    auto* sprite = dynamic_cast<const Sprite*>(node);
    return sprite && sprite->visible() && !sprite->empty() &&
           sprite->frame().texture->name().ends_with("/" + picture);
}

/// How many red dots a picture, or the button that it belongs to, carries; absent when it isn't there.
std::optional<int> dotsOn(const std::string& picture, const Node* above = Scene::running()) {
    auto dots = [](const Node* node) {
        return std::ranges::count_if(node->children(),
                                     [](const Ref<Node>& child) { return shows(child.get(), "icon_tip.png"); });
    };
    if (!above->visible()) return {};
    for (const Ref<Node>& child : above->children()) {
        if (shows(child.get(), picture)) return dots(child.get()) + dots(above);
        if (auto found = dotsOn(picture, child.get())) return found;
    }
    return {};
}

class HomeTest : public Play {
protected:
    /// Home, with a lord of this level.
    void enterTown(int level) {
        server.world.lord().set("level", level);
        start();
        enterGame();
    }
    void goAndReturn() {
        play("btn_encyclo_normal.png; btn_return_normal.png; btn_encyclo_normal.png; "
             "btn_return_normal.png; wait 1");
    }
};

} // namespace

// The workshop has levelled the ground for them.
TEST(Town, StandsWhereItWasPainted) {
    for (const HomeBO::Building& house : HomeBO::uiItems()) {
        const Plot* plot = std::ranges::find(Plots, std::string_view(house.name), &Plot::key);
        ASSERT_NE(plot, std::end(Plots)) << house.name;
        EXPECT_EQ(house.place, Vec2(plot->x, plot->y)) << house.name;
    }
}

TEST_F(HomeTest, HousesOpenWithTheLordsLevel) {
    enterTown(12);
    play("title_manor_disabled.png; see 玩家主公等级达到13级开启领地; wait 2");
    EXPECT_TRUE(SceneQuery::find("title_mail_normal.png"));
    session<Lord>().level = 13;
    play("see title_manor_normal.png");
    EXPECT_TRUE(SceneQuery::find("title_fame_disabled.png"));

    play("drag 200,250 900,250; title_dianfeng_disabled.png; see 巅峰竞技场尚未开启; wait 2");
    // On the meadow beside the gang's house there is nothing for players.
    play("@324,250; wait 1");
    EXPECT_TRUE(SceneQuery::find("title_dianfeng_disabled.png"));
    // Below some VIP level the black market goes with its goods.
    session<Lord>().vip = VipDM::firstWith("unlockBlackMarket") - 1;
    play("see title_hs_normal.png");
    Request("getShop", {static_cast<int>(ShopType::Black)}).dealData({});
    play("wait 0.1");
    EXPECT_FALSE(SceneQuery::has("title_hs_normal.png"));
    session<Lord>().vip += 1;
    play("see title_hs_normal.png");
}

TEST_F(HomeTest, RedDotsFollowTheNews) {
    enterTown(60);
    const struct {
        const char* picture;
        Request asked;
        const char *news, *none;
    } dots[] = {
        {"btn_signin_normal.png", {"getSign"}, R"({"month":7,"record":0})", R"({"month":7,"record":-1})"},
        {"btn_everyday_normal.png", {"getDayActive"}, R"({"dayActives":[{"activeId":1,"status":13}]})", "{}"},
        {"btn_task_normal.png", {"getAllTask"}, R"({"taskInfos":[{"taskId":403,"status":1}]})", "{}"},
        {"btn_achieve_normal.png",
         {"getAchievement", {1}},
         R"({"list":[{"type":102,"list":[{"id":1021,"schedule":50,"awards":[{"type":6,"count":7}]}]}]})",
         "{}"},
        {"title_mail_normal.png", {"getMails"}, R"({"mails":[{"key":1,"state":0}]})", "{}"},
        {"title_arena_normal.png", {"JJCRecord"}, R"({"jjc":1})", R"({"jjc":0})"},
        {"title_zxg_normal.png",
         {"getLotteryInfo"},
         R"({"lotteryInfo":[{"kind":1,"type":1,"freeTimes":1}]})",
         "{}"},
        {"title_fame_normal.png", {"fameRankTop"}, R"({"praiseCount":1})", R"({"praiseCount":0})"},
    };
    for (const auto& each : dots) {
        for (bool waits : {true, true, false, true}) {
            Request(each.asked).dealData(Value::parse(waits ? each.news : each.none));
            play("wait 0.5");
            EXPECT_EQ(dotsOn(each.picture), waits) << each.picture;
        }
    }
    // Any of several reasons to look after the heroes is enough.
    constexpr int64_t LiuBei = 1, ZhaoYun = 3;
    for (HeroTable& hero : session<Roster>().heroes) hero.equipLv = {};
    const std::vector<Award> reasons[] = {
        {{BAG_KIND_YUANSHEN, LiuBei, 100}},
        {{BAG_KIND_YUANSHEN, ZhaoYun, 100}},
        EquipDM::getEquipMergeTable(session<Roster>().heroes[0], 1),
    };
    for (const std::vector<Award>& reason : reasons) {
        session<Bag>().stacks.clear();
        play("wait 0.5");
        EXPECT_EQ(dotsOn("btn_hero_normal.png"), 0);
        session<Bag>().stacks = reason;
        play("wait 0.5");
        EXPECT_EQ(dotsOn("btn_hero_normal.png"), 1) << reason[0].kind << " " << reason[0].id;
    }
    // What is still locked calls nobody.
    session<Lord>().level = 5;
    play("wait 0.5");
    EXPECT_EQ(dotsOn("btn_everyday_normal.png"), 0);
}

TEST_F(HomeTest, FreeRecruitsComeWithTime) {
    Value lottery = Value::parse(R"([{"kind":1,"type":1,"freeTimes":2,"cdt":30},{"kind":2,"type":1,"cdt":0},)"
                                 R"({"kind":2,"type":2,"freeTimes":0,"isFrist":1},{"kind":7}])");
    server.world.answer("getLotteryInfo").set("lotteryInfo", lottery);
    enterTown(12);
    EXPECT_EQ(dotsOn("title_zxg_normal.png"), 0);
    EXPECT_EQ(RecruitInfo::getFreeTimes(1, 1), 2);
    EXPECT_TRUE(RecruitInfo::isFirstTimes(2, 2));
    EXPECT_FALSE(RecruitInfo::isFirstTimes(1, 1));
    play("wait 31");
    EXPECT_LE(RecruitInfo::getCdTimes(1, 1), 0);
    goAndReturn();
    EXPECT_EQ(dotsOn("title_zxg_normal.png"), 1);
}

TEST_F(HomeTest, ComesBackAsThePlayerLeftIt) {
    enterTown(12);
    play("drag 900,300 400,300");
    Vec2 mail = SceneQuery::find("title_mail_normal.png").value_or(Vec2());
    ASSERT_TRUE(SceneQuery::find("btn_first_recharge_normal.png"));
    goAndReturn();
    Vec2 again = SceneQuery::find("title_mail_normal.png").value_or(Vec2());
    EXPECT_NEAR(again.x, mail.x, 1);
    EXPECT_NE(mail.x, 0);

    session<Lord>().payGift = 1;
    play("wait 0.1");
    EXPECT_FALSE(SceneQuery::has("btn_first_recharge_normal.png"));
    EXPECT_TRUE(SceneQuery::find("btn_recharge_normal.png"));
    // A battle's end leads here past the stack, and tells the town itself.
    UIDirector::getTopUI()->dispatchEvent({.name = "onUIFront"});
    play("wait 1");
    EXPECT_FALSE(SceneQuery::has("btn_first_recharge_normal.png"));
}

TEST_F(HomeTest, ButtonsOfEventsComeAndGoWithThem) {
    enterTown(12);
    ASSERT_TRUE(SceneQuery::find("btn_activity_normal.png"));
    ASSERT_TRUE(SceneQuery::find("btn_7_login_normal.png"));
    Value& events = server.world.answer("getActivityInfo");
    Value old = events.copy();
    events.set("activity", Value::list()).set("activityExtend", Value::list());
    Clock::Date now = ManagerTimer::getDate();
    Clock::pass(86400 - now.hour * 3600 - now.minute * 60 - now.second);
    play("wait 90");
    EXPECT_FALSE(SceneQuery::has("btn_activity_normal.png"));
    EXPECT_FALSE(SceneQuery::has("btn_7_login_normal.png"));
    EXPECT_TRUE(SceneQuery::find("btn_recharge_normal.png"));
    events = old;
    NotificationData::notify(RechargeEvent);
    play("see btn_activity_normal.png");
}

TEST_F(HomeTest, StartsAClockThatStandsStill) {
    enterTown(12);
    play("wait 15");
    long before = timesAsked("getTime");
    // The device's clock hangs, and with it the game's.
    int64_t time = ManagerTimer::getCurGameTIme();
    for (int i = 0; i < 660; ++i) Loop::step();
    play("wait 3");
    EXPECT_EQ(timesAsked("getTime"), before + 1);
    EXPECT_GT(ManagerTimer::getCurGameTIme(), time);
}
