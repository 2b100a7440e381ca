#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/trials/TowerBO.h"
#include "shell/Session.h"
#include "tables/Texts.h"
#include "tests/player/LoggedIn.h"

namespace {

class BagTest : public LoggedIn {
protected:
    void give(BagKind kind, int64_t id, double count) {
        BagBO::addBag(kind, id, count);
        server.world.give(kind, id, count);
    }
    std::function<void()> told() {
        return [this] { story += "done; "; };
    }
};

} // namespace

TEST_F(BagTest, BooksEveryKind) {
    session<Lord>().coin = 300;
    session<Lord>().arenaCoin = 0;
    session<Lord>().towerCoin = 40;
    UserBO::reduceVigor(UserBO::getVigor());
    session<Bag>().stacks = {{BAG_KIND_CAILIAO, 1, 9998}, {BAG_KIND_CAILIAO, 2, 3}};
    struct {
        BagKind kind;
        int64_t id;
        double count;
        bool booked;
        double left;
    } cases[] = {
        {BAG_KIND_COIN, 0, -500, false, 300},      {BAG_KIND_COIN, 0, -57.5, true, 242.5},
        {BAG_KIND_CAILIAO, 1, 5, true, 9999},      {BAG_KIND_CAILIAO, 1, 1, true, 9999},
        {BAG_KIND_CAILIAO, 3, 12000, true, 12000}, {BAG_KIND_CAILIAO, 3, 0, false, 12000},
        {BAG_KIND_CAILIAO, 0, 1, false, 0},        {BAG_KIND_CAILIAO, 2, -4, false, 3},
        {BAG_KIND_CAILIAO, 2, -3, true, 0},        {BAG_KIND_PIECE, 2, 1, true, 1},
        {BAG_KIND_NONE, 2, 1, false, 0},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(BagBO::addBag(each.kind, each.id, each.count), each.booked) << each.kind << " " << each.count;
        EXPECT_EQ(BagBO::count(each.kind, each.id), each.left) << each.kind << " " << each.count;
    }
    EXPECT_TRUE(BagBO::addBag(BAG_KIND_VIGOR, 0, 40));
    EXPECT_FALSE(BagBO::addBag(BAG_KIND_VIGOR, 0, -41));
    EXPECT_EQ(UserBO::getVigor(), 40);
    EXPECT_TRUE(BagBO::addBag(BAG_KIND_TOWER_COIN, 0, 20));
    EXPECT_EQ(session<Lord>().towerCoin, 60);
    EXPECT_TRUE(BagBO::addBag(BAG_KIND_ARENA_COIN, 0, 7));
    EXPECT_EQ(session<Lord>().arenaCoin, 7);
}

TEST_F(BagTest, TurnsHeroesOwnedAlreadyIntoSouls) {
    int64_t fresh = UserData::getUnRecruitHeros().front()->heroId, stranger = 1005;
    double souls = BagBO::count(BAG_KIND_YUANSHEN, fresh);
    size_t heroes = session<Roster>().heroes.size();
    Value hero = Value::list({ITEM_TYPE_HERO, fresh, 1}), figure = Value::list({ITEM_TYPE_HERO, stranger, 1});
    Value coins = Value::list({ITEM_TYPE_TOWER_COIN, 0, 20}), unknown = Value::list({99, 1, 1});
    BagBO::show(BagBO::grant(parseServerOrDBBagData(Value::list({hero, coins, hero, figure, unknown}))),
                told());
    EXPECT_EQ(story, fill(R"(TaskActivityReceiveDlg [{"count":20,"id":0,"kind":10}]; )"
                          R"(RecruitAwardDlg {"id":%d,"souls":0,"type":1}; )"
                          R"(RecruitAwardDlg {"id":%d,"souls":10,"type":2}; done; )",
                          {fresh, fresh}));
    EXPECT_EQ(session<Roster>().heroes.size(), heroes + 1);
    EXPECT_EQ(session<Roster>().heroes.back().heroStar, heroKind(fresh).defaltStar);
    EXPECT_EQ(BagBO::count(BAG_KIND_YUANSHEN, fresh), souls + 10);
    EXPECT_FALSE(UserData::hasHero(stranger)) << "An enemy's figure can't join";
}

TEST_F(BagTest, FindsPowerAndVigorInTheTowersChests) {
    int64_t power = UserInfo::getPower(), vigor = UserBO::getVigor();
    server.answerNext("boxTower", Value::parse(R"({"towerId": 2, "awards": [{"type": 8, "item": 0, "count": 30},
        {"type": 9, "item": 0, "count": 20}, {"type": 16, "item": 0, "count": 2}, {"type": 2, "item": 14}]})"));
    std::vector<BagKind> shown;
    TowerBO::asynTowerBox([&shown](const Granted& content) {
        for (const Award& award : content.items) shown.push_back(award.kind);
    });
    settle();
    EXPECT_EQ(shown, (std::vector{BAG_KIND_TOWER_COIN, BAG_KIND_ACTION, BAG_KIND_VIGOR}));
    EXPECT_EQ(UserInfo::getPower(), power + 20);
    EXPECT_EQ(UserBO::getVigor(), vigor + 2);
}

TEST_F(BagTest, BooksWhatTheServerConfirms) {
    struct {
        const char* what;
        std::function<void()> act;
        const char* story;
    } cases[] = {
        {"merge", [&] { BagBO::asynMergeMeta(3, told()); }, "done; "},
        {"sell",
         [&] {
             BagBO::asynSellItem({{BAG_KIND_CAILIAO, 1, 2}, {BAG_KIND_YUANSHEN, 5, 2}}, told());
         },
         "done; "},
        {"skill stones", [&] { BagBO::asynUseItem(PROP_ID_SKILL_STONE, 3, told()); },
         "toast 技能石使用成功; done; "},
        {"vigor", [&] { BagBO::asynUseItem(18, 3, told()); },
         R"(TaskActivityReceiveDlg [{"count":6,"id":0,"kind":16}]; done; )"},
    };
    give(BAG_KIND_CAILIAO, 1, 20);
    give(BAG_KIND_YUANSHEN, 5, 20);
    give(BAG_KIND_XIAOHAOPIN, PROP_ID_SKILL_STONE, 5);
    give(BAG_KIND_XIAOHAOPIN, 18, 5);
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        each.act();
        settle();
        EXPECT_EQ(story, each.story);
        expectInSync();
        story.clear();
    }
    BagBO::asynUseItem(301, 1, {});
    settle();
    EXPECT_TRUE(story.starts_with("toast")) << "There is no such box in the bag: " << story;
    expectInSync();
}
