#include "gamedata/Lord.h"
#include "player/guide/GuideSteps.h"
#include "player/guide/NewerDM.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

#include <map>

namespace {

class GuideTest : public LoggedIn {
protected:
    /// Logs in anew with every stage won up to one.
    void win(int64_t combatId) {
        server.world.lord().set("combat", combatId);
        server.world.answer("getCombats").set("combats", Value::list());
        load();
    }
};

} // namespace

TEST_F(GuideTest, EachLessonComesInItsTime) {
    using namespace NewerDM;
    struct Case {
        const char* who;
        int lesson;
        Trigger type;
        std::array<int, 4> done;
        int64_t won;
        int level;
        int64_t combatId = 0;
    };
    const Case cases[] = {
        {"a new player", 50, TRIGGER_TYPE_GAMESTART, {0, 0, 0, 0}, 0, 1},
        {"after the first battle", 101, TRIGGER_TYPE_GAMESTART, {100, 0, 0, 0}, 0, 1},
        {"who left in between", 103, TRIGGER_TYPE_GAMESTART, {102, 0, 0, 0}, 0, 1},
        {"who wants no guide", 0, TRIGGER_TYPE_GAMESTART, {105, 0, 0, 0}, 0, 1},
        {"after a victory", 200, TRIGGER_TYPE_COMBATEND, {106, 0, 0, 0}, 101, 1, 101},
        {"after another", 220, TRIGGER_TYPE_COMBATEND, {106, 215, 0, 0}, 102, 2, 102},
        {"who has learnt all there", 0, TRIGGER_TYPE_COMBATEND, {106, 220, 0, 0}, 102, 2, 102},
        {"who comes back", 255, TRIGGER_TYPE_GAMESTART, {106, 250, 0, 0}, 105, 4},
        {"who missed a chained one", 300, TRIGGER_TYPE_GAMESTART, {106, 272, 0, 0}, 110, 4},
        {"with the star still to learn", 223, TRIGGER_TYPE_GAMESTART, {133, 295, 300, 0}, 130, 12},
        {"level 5", 130, TRIGGER_TYPE_LEVELUP, {106, 0, 0, 0}, 107, 5},
        {"level 7", 132, TRIGGER_TYPE_LEVELUP, {131, 0, 0, 0}, 107, 7},
        {"level 7 again", 0, TRIGGER_TYPE_LEVELUP, {132, 0, 0, 0}, 107, 7},
        {"with the star learnt before its time", 140, TRIGGER_TYPE_LEVELUP, {133, 295, 300, 223}, 130, 13},
        {"the first manor", 295, TRIGGER_TYPE_COMBATEND, {140, 290, 300, 0}, 130, 13, 1},
        {"raided", 600, TRIGGER_TYPE_CAPTURE, {180, 295, 300, 223}, 130, 40},
    };
    for (const Case& each : cases) {
        win(each.won);
        Lord& lord = session<Lord>();
        lord.level = each.level;
        lord.newState = each.done[0];
        lord.newCombatState = each.done[1];
        lord.newPromoteState = each.done[2];
        lord.newBeginCombatState = each.done[3];
        const GuideRecord* record = NewerDM::choose(each.type, each.combatId, each.level);
        EXPECT_EQ(record ? record->id : 0, each.lesson) << each.who;
    }

    EXPECT_EQ(NewerDM::choose(TRIGGER_TYPE_DAYACTIVE)->id, 400);
    NewerDM::writefile("other", 1);
    NewerDM::writefile("dayNewer", 400);
    EXPECT_EQ(NewerDM::choose(TRIGGER_TYPE_DAYACTIVE), nullptr);
}

TEST_F(GuideTest, AnEarlyManorTakesNoLessonAway) {
    constexpr int Manor = 295, EliteStages = 290;
    session<Lord>().newCombatState = 272;
    GuideSteps::learn(Manor);
    const GuideRecord* next = NewerDM::choose(NewerDM::TRIGGER_TYPE_COMBATEND, 115);
    EXPECT_TRUE(next && next->id == EliteStages);
    GuideSteps::learn(EliteStages);
    GuideSteps::learn(Manor);
    EXPECT_TRUE(GuideSteps::isDone(Manor));
}

TEST_F(GuideTest, LessonsInARingLeadNowhere) {
    session<Lord>().newState = 102;
    NewerDM::getCon(101)->prev = 102;
    EXPECT_EQ(NewerDM::getNow(102), nullptr);
}

TEST_F(GuideTest, StagesOpenPlacesInTheLineup) {
    auto open = [this](int64_t won) {
        win(won);
        std::string slots;
        for (int slot = 1; slot <= 6; ++slot)
            if (NewerDM::isPositionOpen(slot)) slots += std::to_string(slot);
        return slots;
    };
    EXPECT_EQ(open(0), "25");
    EXPECT_EQ(open(102), "1245");
    EXPECT_EQ(open(105), "123456");
    EXPECT_FALSE(NewerDM::autoCombat());
    EXPECT_FALSE(NewerDM::showReturnBtn(106));
    EXPECT_TRUE(NewerDM::showReturnBtn(107));
}

// A script that names what doesn't exist leaves the player in front of a covered screen.
TEST_F(GuideTest, TheScriptCanBePlayed) {
    for (int id : {50,  60,  101, 102, 103, 130, 131, 132, 133, 140, 143, 144, 145, 148, 150, 151, 152, 155,
                   160, 170, 180, 200, 205, 210, 215, 220, 223, 225, 230, 235, 236, 240, 241, 242, 245, 250,
                   255, 260, 265, 266, 267, 268, 270, 271, 272, 275, 280, 285, 290, 295, 300, 400, 600}) {
        const GuideRecord* lesson = NewerDM::getCon(id);
        ASSERT_TRUE(lesson && !lesson->process.empty()) << id;
        EXPECT_TRUE(lesson->prev == 0 || lesson->prev == 100 || NewerDM::getCon(lesson->prev)) << id;
        for (const GuideAction& action : lesson->process) {
            EXPECT_LE(action.text.size(), 72u * 3) << "Too long for its box: " << action.text;
            EXPECT_TRUE(action.type != GuideAction::Tap || !action.on.empty()) << id;
        }
    }
    // In these steps the battle puts the hero who strikes.
    struct Strike {
        int battle, phase;
        size_t step;
    };
    const Strike strikes[] = {{1, 2, 2}, {2, 3, 2}, {2, 4, 3}, {3, 2, 1}, {4, 2, 2}, {4, 3, 2}, {4, 4, 2},
                              {5, 3, 2}, {6, 3, 2}, {6, 5, 1}, {7, 2, 2}, {7, 3, 2}, {8, 3, 2}};
    for (const Strike& each : strikes) {
        const auto* phase = NewerDM::getPhase(each.battle, each.phase);
        ASSERT_TRUE(phase && phase->size() == each.step) << each.battle << " " << each.phase;
        EXPECT_EQ(phase->back().act, "skill") << "Nothing may be left behind the stroke";
    }
    EXPECT_EQ(NewerDM::getPhase(4, 5)->size(), 2u) << "The battle waits for exactly two";
    const std::array<int, 8> last = {5, 5, 3, 5, 5, 7, 5, 6};
    for (int battle = 1; battle <= 8; ++battle) {
        int phases = last[static_cast<size_t>(battle) - 1];
        EXPECT_EQ(NewerDM::getPhase(battle, phases)->back().act, "finish") << battle;
        EXPECT_EQ(NewerDM::getPhase(battle, phases + 1), nullptr);
        EXPECT_TRUE(battle < 5 || NewerDM::getPhase(battle, phases - 1)->back().act == "endFight") << battle;
    }
}
