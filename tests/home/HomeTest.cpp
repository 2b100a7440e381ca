#include "art/scenes/Town.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "player/HomeBO.h"
#include "player/shops/RecruitInfo.h"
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

void tell(std::string_view event, const char* field, bool value) {
    NotificationData::notify(event, Value::record({{field, value}}));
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
    tell(OpenMarketEvent, "open", true);
    play("see title_hs_normal.png");
    tell(OpenMarketEvent, "open", false);
    play("wait 0.1");
    EXPECT_FALSE(SceneQuery::has("title_hs_normal.png"));
}

TEST_F(HomeTest, RedDotsFollowTheNews) {
    enterTown(60);
    const struct {
        const char* picture;
        std::string_view event;
        const char* field;
    } dots[] = {
        {"btn_signin_normal.png", SignInCanReceiveEvent, "can"},
        {"btn_everyday_normal.png", ActivityCanReceiveEvent, "can"},
        {"btn_task_normal.png", TaskCanReceiveEvent, "can"},
        {"btn_achieve_normal.png", AchievementReceiveEvent, "can"},
        {"title_mail_normal.png", MailCanReadEvent, "has"},
        {"title_arena_normal.png", ArenaRecordEvent, "has"},
        {"title_zxg_normal.png", FreeRecruitEvent, "has"},
        {"title_fame_normal.png", PraiseFameEvent, "has"},
    };
    for (const auto& each : dots) {
        SCOPED_TRACE(each.picture);
        for (bool waits : {true, true, false, true}) {
            tell(each.event, each.field, waits);
            EXPECT_EQ(dotsOn(each.picture), waits);
        }
    }
    // Any of several reasons to look after the heroes is enough.
    auto heroes = {HeroCanRecruitEvent, EquipCanShenJiEvent, EquipCanShenJieEvent, HeroCanUpStarEvent,
                   GemCanUpgradeStarEvent};
    for (std::string_view event : heroes) tell(event, "can", false);
    EXPECT_EQ(dotsOn("btn_hero_normal.png"), 0);
    for (std::string_view event : heroes) {
        tell(event, "can", true);
        EXPECT_EQ(dotsOn("btn_hero_normal.png"), 1) << event;
        tell(event, "can", false);
    }
    // What is still locked calls nobody.
    session<Lord>().level = 5;
    tell(ActivityCanReceiveEvent, "can", true);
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
