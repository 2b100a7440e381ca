#include "tests/battle/Field.h"
#include "battle/BattleError.h"
#include "battle/field/HeadGroup.h"
#include "battle/skills/SkillTargets.h"

using State = Figure::State;

/// Which of the enemies a skill strikes, and how many random numbers that took.
TEST_F(Field, SkillsFindTheirTargets) {
    BaseEntity& me = *set(1, {{}})[0];
    std::vector<BaseEntity*> enemies =
        set(-1, {{.lane = 1}, {.lane = 2}, {.lane = 3}, {.lane = 1, .maxHp = 1, .first = false}});
    enemies[1]->setHp(50);
    enemies[2]->setHp(50);
    me.nextAction(); // locks the one before it
    struct {
        int target;
        std::vector<int> struck;
        int draws;
    } cases[] = {{0, {}, 0},  {1, {0}, 0}, {2, {0, 1, 2}, 0}, {3, {1}, 1}, {4, {1, 2}, 2},
                 {5, {1}, 0}, {6, {0}, 0}, {7, {0, 1, 2}, 0}, {8, {}, 0}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.target);
        manager.dice = Dice(1);
        std::vector<int> struck;
        for (const BaseEntity* target :
             SkillTargets::getSkillTargets(me, {.skillId = 5, .target = expected.target}))
            struck.push_back(target->baseData.index - 1);
        EXPECT_EQ(struck, expected.struck);
        constexpr int sequence[] = {8, 50, 74};
        EXPECT_EQ(manager.dice.randomInt(1, 100), sequence[expected.draws]);
    }
    EXPECT_EQ(enemies[0]->skillDamageRates[5], 1) << "the opponent is struck in full";
    EXPECT_EQ(enemies[2]->skillDamageRates[5], 0.6);
    EXPECT_THROW(SkillTargets::getSkillTargets(me, {.target = 100}), BattleError);

    enemies[0]->hero.setDead();
    enemies[1]->hero.setDead();
    enemies[2]->hero.setDead();
    manager.dice = Dice(1);
    EXPECT_TRUE(SkillTargets::getSkillTargets(me, {.target = 4}).empty());
    EXPECT_EQ(manager.dice.randomInt(1, 100), 74) << "nobody there, but drawn all the same";
}

TEST_F(Field, FightersFaceWhoIsNear) {
    struct Enemy {
        int row;
        State state;
        int spot = 4;
    };
    struct {
        const char* what;
        int row;
        std::vector<Enemy> enemies;
        int faced; ///< -1: nobody
        bool lockAtRow = false;
    } cases[] = {
        {"its own row before others", 2, {{1, State::Active}, {2, State::Active}}, 1},
        {"the upper row before the lower", 2, {{3, State::Active}, {1, State::Active}}, 1},
        {"the nearer row before the farther", 3, {{1, State::Active}, {2, State::Active}}, 1},
        {"who fights before who joins", 1, {{1, State::Ready}, {1, State::Active, 6}}, 1},
        {"the better spot in a cell", 1, {{1, State::Active, 5}, {1, State::Active, 2}}, 1},
        {"nobody who steps aside or has fallen",
         1,
         {{1, State::Change}, {1, State::Die}, {3, State::Ready}},
         2},
        {"nobody elsewhere when bound to its row", 2, {{1, State::Active}}, -1, true},
    };
    BaseEntity& me = *set(1, {{}})[0];
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.what);
        std::vector<BaseEntity*> enemies = set(-1, std::vector<Made>(expected.enemies.size()));
        for (size_t i = 0; i < enemies.size(); ++i) {
            const Enemy& enemy = expected.enemies[i];
            enemies[i]->hero.setNewPiece({enemy.row, 4, enemy.spot});
            switch (enemy.state) {
            case State::Ready: enemies[i]->hero.ready(); break;
            case State::Change: enemies[i]->hero.setChangeState(); break;
            case State::Die: enemies[i]->hero.setDead(); break;
            default: break;
            }
        }
        me.hero.setNewPiece({expected.row, 3, 3});
        me.lockAtRow = expected.lockAtRow;
        EXPECT_EQ(manager.seekOpponent(me),
                  expected.faced < 0 ? nullptr : enemies[static_cast<size_t>(expected.faced)]);
    }
}

/// A front fighter that has gone to another row leaves its rear behind, and that one is waited for. Two sides
/// that wait for each other's rears would stand still until the time runs out.
TEST_F(Field, NobodyWaitsForEver) {
    BaseEntity& me = *set(1, {{}})[0];
    std::vector<BaseEntity*> enemies = set(-1, {{.lane = 1}, {.lane = 1, .first = false}});
    BaseEntity &front = *enemies[0], &rear = *enemies[1];
    front.hero.setNewPiece({2, 4, 4});
    EXPECT_EQ(manager.seekOpponent(me), &rear);
    ticks(81);
    EXPECT_EQ(manager.seekOpponent(me), &front) << "nobody has done anything for 8 s";
    front.hero.setChangeState();
    EXPECT_EQ(manager.seekOpponent(me), &rear) << "it is about to come";
}

/// What a span has left decides who may cast, so it is reckoned alike to the last bit wherever a battle is
/// repeated.
TEST_F(Field, SpansEndWhereDoublesSay) {
    ticks(7);
    TimeData span(manager.clock, 0.2);
    ticks(2);
    EXPECT_GT(span.getTime(), 0);
    ticks(1);
    EXPECT_EQ(span.getTime(), 0);
}

TEST_F(Field, WhoIsStoppedOnItsWayKeepsItsDestination) {
    BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
    enemy.hero.setNewPiece({1, 6, 4});
    me.nextAction();
    ticks(1);
    Piece there = me.hero.toPiece().value();
    me.stopActAndWait();
    EXPECT_FALSE(manager.pieceIsFree(there));
}

TEST_F(Field, OnlyTheNextColumnIsInReach) {
    BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
    struct {
        int row, mine, theirs;
        bool mineReaches, theirsReaches;
    } cases[] = {{1, 3, 4, true, true},   {1, 3, 3, false, false}, {1, 3, 5, false, false},
                 {1, 4, 3, false, false}, {2, 3, 4, false, false}, {1, 5, 9, true, true}};
    for (const auto& expected : cases) {
        me.hero.setNewPiece({1, expected.mine, 3});
        enemy.hero.setNewPiece({expected.row, expected.theirs, 4});
        EXPECT_EQ(manager.checkEntityRange(me, enemy), expected.mineReaches);
        EXPECT_EQ(manager.checkEntityRange(enemy, me), expected.theirsReaches);
    }
}

TEST_F(Field, AWaveEndsWhenOneSideHasFallen) {
    std::vector<BaseEntity*> mine = set(1, {{.lane = 1}, {.lane = 1, .first = false}}), theirs = set(-1, {{}});
    EXPECT_EQ(manager.checkResult(), FightManager::Undecided);
    mine[0]->setHp(1234);
    mine[0]->die();
    EXPECT_EQ(manager.checkResult(), FightManager::Undecided) << "its rear still lives";
    std::vector<Fighter> next = manager.getFighterData();
    EXPECT_TRUE(next[0].dead && !next[0].first && next[1].first) << "the rear takes the lane in the next wave";
    theirs[0]->die();
    EXPECT_EQ(manager.checkResult(), FightManager::Won);
    mine[1]->die();
    EXPECT_EQ(manager.checkResult(), FightManager::Lost) << "where all have fallen, the attackers have lost";
    next = manager.getFighterData();
    EXPECT_TRUE(next[0].first && !next[1].first);
}

TEST_F(Field, WhoHasSteppedAsideFallsWhenItIsBack) {
    constexpr int64_t lastGasp = 1;
    std::vector<BaseEntity*> mine = set(1, {{}, {.first = false}});
    BaseEntity &front = *mine[0], &rear = *mine[1];
    manager.dieCallback = [this](BaseEntity& fallen) { manager.exchangeDown(fallen); };
    manager.startFight(1);
    front.skills.find(SkillSet::A)->data.condition = lastGasp;
    front.hurt(front.getMaxHp());
    front.addHp(100);
    ASSERT_TRUE(rear.doMainskill());
    manager.pauseAll();
    manager.resumeAll();
    ticks(60);
    EXPECT_EQ(front.hero.state(), State::Die);
    EXPECT_EQ(front.getHp(), 0) << "else it would fight again in the tower";
    EXPECT_EQ(rear.hero.state(), State::Active) << "and its rear follows it";
}

/// The player still sees the heads for a moment; whoever has won must be there to walk on.
TEST_F(Field, AfterTheEndNobodyCasts) {
    std::vector<BaseEntity*> mine = set(1, {{}, {.first = false}});
    BaseEntity &front = *mine[0], &rear = *mine[1];
    for (int landing : {2, 10}) {
        SCOPED_TRACE(landing);
        manager.startFight(1);
        ASSERT_TRUE(rear.doMainskill());
        ticks(landing);
        ASSERT_EQ(front.hero.state(), State::Change);
        give(front, {.buffType = BUFF_TYPE_DEBUFF, .debufEffect = DebuffEffect::Poison, .timeFormulaA = 10});
        EXPECT_FALSE(rear.doMainskill()) << "it is there already";
        manager.finishBattle();
        ticks(5);
        EXPECT_EQ(front.hero.state(), State::Active);
        EXPECT_EQ(front.hero.act(), Figure::Act::Wait) << "it isn't frozen as it landed";
        EXPECT_FALSE(front.buffEntity().hasDebuff()) << "the dead hurt nobody any more";
        EXPECT_EQ(rear.hero.state(), State::Rest);
        EXPECT_FALSE(front.doMainskill());
        EXPECT_FALSE(rear.doMainskill());
    }
}

/// When the battle goes on after somebody's cast, the player may want to cast in the next lane at once.
TEST_F(Field, ACastLeavesTheHeadsOfOtherLanesAlone) {
    struct Heads : HeadGroup {
        void setEntity(ManualHeroEntity&, bool) override {}
        void exchange() override {}
        void setEnabled(bool on) override { enabled = on; }
        void show(bool) override {}
        bool enabled = false;
    } heads;
    manual = true;
    BaseEntity& front = *set(1, {{}, {.first = false}})[0];
    set(-1, {{.maxHp = 1e9, .attack = 0}});
    manager.setCells({&heads});
    manager.startFight(1);
    front.nextAction();
    ASSERT_TRUE(heads.enabled);
    manager.pauseAll();
    manager.resumeAll();
    EXPECT_TRUE(heads.enabled);
}
