#include "battle/fighter/BaseEntity.h"
#include "battle/screens/FightView.h"
#include "engine/services/Files.h"
#include "engine/world/SceneQuery.h"
#include "player/battle/FightGameBO.h"
#include "shell/UIDirector.h"
#include "simulator/TestData.h"
#include "tests/play/Play.h"

#include <algorithm>

using TestData::ENEMY_HERO;
using TestData::HeroCfg;
using TestData::PLAYER_HERO;

namespace {

class SimulatorTest : public Play {
protected:
    SimulatorTest() { forget(); }

    /// As if the program had ended.
    static void forget() {
        for (int slot = 1; slot <= 6; ++slot)
            for (TestData::Side side : {PLAYER_HERO, ENEMY_HERO}) TestData::setHeroAtIndex(side, slot, 0);
        TestData::FIGHT_WITH_COOPERATE = false;
    }
    static void keep(const char* file, std::string_view text) {
        Files::write(Files::cacheFolder() + file, text);
    }
    void open() {
        start({"simulator=true"});
        play("see 策略; wait 0.5");
    }
    /// Heroes of that level, all alike, against others.
    static void prepare(std::string_view lineups, int level, int enemyLevel) {
        keep("test_fight_file", lineups);
        TestData::init();
        for (auto [side, value] : {std::pair(PLAYER_HERO, level), std::pair(ENEMY_HERO, enemyLevel)}) {
            std::vector<HeroCfg> rows;
            for (const HeroTable& hero : TestData::getAllHeros(side))
                rows.emplace_back(TestData::getHeroCfg(hero))[TestData::Level] = value;
            TestData::writeAllHeroCfg(rows, side);
        }
    }
    void fight() {
        play("btn_fight_normal.png; wait 1");
        if (SceneQuery::find("fight_auto1.png")) play("fight_auto1.png");
        watchUntil("btn_again_normal.png");
    }
    static std::vector<int64_t> ids(TestData::Side side) {
        std::vector<int64_t> ids;
        for (const HeroTable* hero : TestData::getFightList(side)) ids.push_back(hero ? hero->heroId : 0);
        return ids;
    }
};

} // namespace

TEST_F(SimulatorTest, AHeroIsSetUpAndStaysSo) {
    open();
    play("btn_fight_normal.png; see 没有武将出战; wait 2; @343,213; wait 0.5; r_machao.png; wait 0.5");
    // Level, star, divine weapon and a gem, some of them beyond what there is.
    play("@746,432; write 120; @857,432; write 4; @968,264; write 19; @524,180; write 3; @524,96; write 2; "
         "tab; tab; enter");
    play("上阵; see 下阵; r_liubei.png; wait 0.5; see 上阵; btn_return_normal.png; see Lv.80; wait 0.5");
    play("btn_fight_normal.png; see 敌方没有人上阵; wait 2; btn_return_normal.png; wait 1");

    forget();
    open();
    EXPECT_EQ(ids(PLAYER_HERO), (std::vector<int64_t>{0, 0, 5, 0, 0, 0}));
    EXPECT_EQ(TestData::getHeroCfg(*TestData::getHeroById(PLAYER_HERO, 5)),
              (HeroCfg{5, 80, 4, 1, 1, 1, 1, 0, 1, 1, 1, 1, 1, 3, 0, 0, 2, 0, 0, 0}));
    EXPECT_EQ(TestData::getHeroById(ENEMY_HERO, 5)->heroLv, 1);

    play("npc_machao.png; wait 0.5; 下阵; see 上阵; btn_return_normal.png; wait 0.5");
    EXPECT_FALSE(SceneQuery::has("Lv.80"));
}

TEST_F(SimulatorTest, ReadsWhatItCanOfItsFiles) {
    struct Case {
        const char* text;
        int level, destiny;
    };
    for (const Case& each : {
             Case{"", 1, 0},
             {"[]", 1, 0},
             {"[[1,30", 1, 0},
             {"[[1,30]]", 1, 0},
             {"[[2,30,1,1,1,1,1,0,1,1,1,1,0,0,0,0,0,0,0,7]]", 1, 20},
             {"[[1,30,1,1,1,1,1,0,1,1,1,1,0,0,0,0,0,0,0,7]]", 30, 7},
         }) {
        keep("test_hero_cfg_file", each.text);
        TestData::init();
        const HeroTable* hero = TestData::getHeroById(PLAYER_HERO, 1);
        ASSERT_TRUE(hero);
        EXPECT_EQ(hero->heroLv, each.level) << each.text;
        EXPECT_EQ(hero->destinyLevel, each.destiny) << each.text;
    }
    EXPECT_FALSE(TestData::getHeroById(PLAYER_HERO, 2001));

    // Who takes no part leaves the slot as it was.
    keep("test_fight_file", "[[3,0,5,0,0,12],[1001]]");
    TestData::init();
    keep("test_fight_file", "[[0,2,2001],7]");
    TestData::init();
    EXPECT_EQ(ids(PLAYER_HERO), (std::vector<int64_t>{3, 2, 5, 0, 0, 12}));
    EXPECT_EQ(ids(ENEMY_HERO), (std::vector<int64_t>{1001, 0, 0, 0, 0, 0}));
}

TEST_F(SimulatorTest, TheLineupsFightAsTheyWereSetUp) {
    // Ma Chao is bound to Liu Bei, who steps forward into the empty front.
    prepare("[[5,0,1001,8,1,0],[5,0,0,0,1,9]]", 60, 30);
    open();
    play("是否加成羁绊?; btn_fight_normal.png; wait 1");
    auto* view = dynamic_cast<FightView*>(UIDirector::getTopUI());
    ASSERT_TRUE(view);
    struct Place {
        int64_t heroId;
        int index, lane;
        bool first, bonds;
        bool operator==(const Place&) const = default;
    };
    auto places = [](const FightManager::Entities& side) {
        std::vector<Place> places;
        for (const BaseEntity* entity : side) {
            const Fighter& fighter = entity->baseData;
            bool bonds = std::ranges::any_of(fighter.cooperate.all, [](double percent) { return percent > 0; });
            places.push_back({fighter.hero.heroId, fighter.index, fighter.pt, fighter.first, bonds});
        }
        return places;
    };
    EXPECT_EQ(
        places(view->battle().manager().attackers()),
        (std::vector<Place>{
            {5, 1, 1, true, true}, {1, 2, 2, true, true}, {1001, 3, 3, true, false}, {8, 4, 1, false, true}}));
    EXPECT_EQ(places(view->battle().manager().defenders()),
              (std::vector<Place>{{5, 1, 1, true, false}, {1, 2, 2, true, false}, {9, 3, 3, true, false}}));
}

TEST_F(SimulatorTest, AVictoryTakesTheSameCourseAgain) {
    prepare("[[3,5,12,0,0,0],[1001,7,1010,0,0,0]]", 60, 30);
    open();
    fight();
    EXPECT_TRUE(SceneQuery::has("prize_star_bg.png"));
    auto myDamage = [] { return dynamic_cast<FightView*>(UIDirector::getTopUI())->game()->myDamage; };
    std::map<int, double> damage = myDamage();
    EXPECT_GT(damage[1], 0);
    play("btn_again_normal.png; see 策略; wait 0.5");
    fight();
    EXPECT_EQ(myDamage(), damage);
    play("btn_return_normal.png; see 策略; wait 0.5; btn_return_normal.png; wait 0.5; see 策略");
}

TEST_F(SimulatorTest, TheTownLeadsToADefeatAndBack) {
    prepare("[[3,0,0,0,0,0],[1001,7,1010,0,0,0]]", 1, 60);
    start({"testButton=true"});
    enterGame();
    play("drag 300,400 1000,400; wait 2; @324,250; see 策略; wait 0.5");
    fight();
    EXPECT_TRUE(SceneQuery::has("fight_fail.png"));
    play("btn_return_normal.png; see 策略; wait 0.5; btn_return_normal.png; see icon_coin.png");
}
