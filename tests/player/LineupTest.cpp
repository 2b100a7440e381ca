#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "engine/world/Node.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Roster.h"
#include "player/UserData.h"
#include "player/battle/LineupRelay.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"
#include "tests/player/LoggedIn.h"

namespace {

/// Wei Yan (2) and Zhao Yun (3) strike hard, Zhuge Liang (4) gathers energy.
class LineupTest : public LoggedIn {
protected:
    LineupTest() { loginAgain(); }
    /// With these heroes and no lineups but those on the device.
    void loginAgain() {
        session<Roster>().heroes.clear();
        for (int64_t id : {3, 4}) UserData::recruitHero(id);
        session<Formations>() = {};
        UserData::readFightList();
    }
    std::string file(const char* name) {
        return Files::cacheFolder() + name + "_" + std::to_string(session<Lord>().lordId) + "_" +
               std::to_string(gameConfig().areaId.toInt());
    }
    Formation& tower = session<Formations>()[HERO_FIGHT_FOR_TOWER];
};

using Order = std::array<int64_t, 4>;

} // namespace

TEST_F(LineupTest, SurvivesARestart) {
    EXPECT_FALSE(UserData::hasMember(HERO_FIGHT_FOR_TOWER));
    EXPECT_EQ(tower.skillOrder[0], Order{});

    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_TOWER, 1, 3);
    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_TOWER, 4, 2, true);
    UserData::updateDefaultSkillOrder(HERO_FIGHT_FOR_TOWER, 1);
    EXPECT_EQ(tower.skillOrder[0], (Order{2, 3, 2, 3}));
    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_ARENA_DEF, 1, 3);
    UserData::writeFightList();
    UserData::clearMember(HERO_FIGHT_FOR_TOWER);
    UserData::readFightList();
    EXPECT_FALSE(UserData::hasMember(HERO_FIGHT_FOR_TOWER)) << "A reload must not undo what isn't saved yet";

    loginAgain();
    EXPECT_EQ(UserData::getFightIndex(HERO_FIGHT_FOR_TOWER, 3, false), 1);
    EXPECT_EQ(UserData::getFightIndex(HERO_FIGHT_FOR_TOWER, 2, true), 4);
    EXPECT_EQ(UserData::getFightIndex(HERO_FIGHT_FOR_TOWER, 2, false), 0);
    EXPECT_EQ(tower.skillOrder[0], (Order{2, 3, 2, 3})) << "The hired hero keeps its turn";
    EXPECT_FALSE(UserData::hasMember(HERO_FIGHT_FOR_ARENA_DEF)) << "The server keeps this one";
}

TEST_F(LineupTest, ADamagedFileCostsItsOwnContentOnly) {
    struct {
        std::string slots, orders;
        std::array<int64_t, 2> heroes;
        Order order;
    } cases[] = {
        {"[[3,0,0,4,0,0]]", "[[[3,4,3,4]]]", {3, 4}, {3, 4, 3, 4}},
        {"[[3,0,0,4,0,0]]", "[[[3,4", {3, 4}, {3}},
        {"[[3,0,0,4,0,0]]", "{\"a\":1}", {3, 4}, {3}},
        {"[[3,0,0,4,0,0]]", "[7,null]", {3, 4}, {}},
        {"[[3,0,0,99,0,0]]", "[[[99,3,99,3]]]", {3, 0}, {0, 3, 0, 3}},
        {"[[\"x\",{},0,4]]", "", {0, 4}, {4}},
        {"[[-3,0,0,4]]", "", {0, 4}, {4}}, // Nobody is hired for the campaign.
        {"[[3,0,0,4", "[[[3,4,3,4]]]", {0, 0}, {}},
    };
    const Formation& lineup = session<Formations>()[HERO_FIGHT_FOR_COMBAT];
    for (const auto& each : cases) {
        Files::write(file("game_fight_file_041"), each.slots);
        Files::write(file("skill_fight_file_041"), each.orders);
        loginAgain();
        EXPECT_EQ((std::array{lineup.slots[0].heroId, lineup.slots[3].heroId}), each.heroes) << each.slots;
        EXPECT_EQ(lineup.skillOrder[0], each.order) << each.slots << each.orders;
    }
}

TEST_F(LineupTest, AChosenHeroGetsTheFreeSlot) {
    auto& slots = session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots;
    slots = {};
    Ref<Node> screen = make<Node>(), list = make<Node>(), lineup = make<Node>();
    std::string heard;
    auto hear = [&heard](const char* who) {
        return [&heard, who](const FightEvent& event) { heard += who + std::to_string(event.slot) + " "; };
    };
    FightEvent choice{.kind = FightEventOnHeroForFightInHeroListView, .heroId = 8};
    LineupRelay::join(LineupRelay::Part::HeroList, list.get(), hear("list"));
    LineupRelay::tell(choice);
    EXPECT_EQ(heard, "") << "There is no lineup to go to";

    int free = 2;
    LineupRelay::join(LineupRelay::Part::Lineup, lineup.get(), hear("lineup"));
    LineupRelay::join(LineupRelay::Part::Screen, screen.get(), hear("screen"));
    LineupRelay::setPlaces(lineup.get(),
                           {HERO_FIGHT_FOR_COMBAT, [&free] { return free; }, [&heard] { heard += "full "; }});
    LineupRelay::tell(choice);
    free = 0;
    LineupRelay::tell(choice);
    choice.slot = 5;
    LineupRelay::tell(choice);
    screen = {};
    Loop::step();
    LineupRelay::tell({.kind = FightEventTapHeroInRingInFightView});
    EXPECT_EQ(heard, "screen2 lineup2 list2 full screen5 lineup5 list5 list0 lineup0 ");
    EXPECT_EQ(slots[1].heroId, 8);
    EXPECT_EQ(slots[4].heroId, 8);
}
