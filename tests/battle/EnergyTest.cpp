#include "battle/BattleError.h"
#include "tests/battle/Field.h"

using State = Figure::State;

TEST_F(Field, LanesShareTheirEnergy) {
    std::vector<BaseEntity*> mine = set(1, {{.lane = 2}, {.lane = 2, .first = false}, {.lane = 3}});
    FightInfo& info = manager.info;
    struct {
        double before, gain, after;
    } cases[] = {{0, 200, 200}, {800, 200, 900}, {500, -1000, -500}};
    for (const auto& expected : cases) {
        info.setMp(*mine[0], expected.before);
        info.addMp(*mine[1], expected.gain);
        EXPECT_EQ(info.getMp(*mine[0]), expected.after);
        EXPECT_EQ(info.getMp(*mine[2]), 0);
    }
}

/// A fighter of 10000 hit points gains 700 for all of them.
TEST_F(Field, WoundsAndKillsGiveEnergy) {
    BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
    me.hurt(-1000);
    EXPECT_EQ(manager.info.getMp(me), 70) << "at once when it stands firm";
    me.hurt(1000, false, 1);
    ticks(3);
    EXPECT_EQ(manager.info.getMp(me), 70);
    ticks(1);
    EXPECT_EQ(manager.info.getMp(me), 140) << "after the reaction when it flinches";

    enemy.die();
    me.mainSkill.killMp(enemy);
    me.mainSkill.killMp(enemy);
    EXPECT_EQ(manager.info.getMp(me), 140 + 150) << "one death pays once";
}

TEST_F(Field, MainSkillsNeedALaneThatIsReady) {
    std::vector<BaseEntity*> mine = set(1, {{}, {.first = false}});
    BaseEntity &front = *mine[0], &rear = *mine[1];
    const Buff seal{.buffType = BUFF_TYPE_DEBUFF, .debufEffect = DebuffEffect::Seal, .timeFormulaA = 10};
    FightInfo& info = manager.info;

    info.setMp(front, 599);
    EXPECT_FALSE(info.canSkill(front));
    info.setMp(front, 600);
    EXPECT_TRUE(info.canSkill(front));
    EXPECT_TRUE(info.canSkill(rear));
    give(front, seal);
    EXPECT_FALSE(info.canSkill(rear)) << "who seals the front seals the lane";
    ticks(10);
    EXPECT_TRUE(info.canSkill(rear));
    info.setRestTime(front, 1);
    EXPECT_FALSE(info.canSkill(rear));
    ticks(10);
    EXPECT_TRUE(info.canSkill(rear));
    EXPECT_THROW(info.setRestTime(front, 0), BattleError);
}

/// Which fighter of a lane casts, time after time: F the front, R the rear. Classes 2 and 3 spend energy, 1
/// gathers it.
TEST_F(Field, LanesChooseTheirCasters) {
    constexpr int64_t F = 1, R = 2, Other = 3;
    struct {
        int front, rear;
        std::vector<int64_t> policy;
        std::string casters;
    } cases[] = {
        {2, 2, {}, "RFRFRF"},           {2, 3, {}, "RFRFRF"},           {1, 1, {}, "RFRFRF"},
        {1, 3, {}, "RRRRRR"},           {3, 1, {}, "FFFFFF"},           {0, 2, {}, "RRRRRR"},
        {1, 0, {}, "FFFFFF"},           {2, 2, {F, R, F, R}, "FRFRFR"}, {2, 2, {F, 0, 0, 0}, "FFFFFF"},
        {2, 2, {F, R, 0, 0}, "FRFFFR"}, {2, 2, {0, 0, 0, 0}, ""},       {2, 2, {F, Other, R, R}, "F"},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.casters);
        std::vector<BaseEntity*> mine =
            set(1, {{.spacial = expected.front}, {.spacial = expected.rear, .first = false}});
        set(-1, {{.maxHp = 1e9, .attack = 0}});
        std::optional<Rounds::Policy> policy;
        if (!expected.policy.empty()) {
            policy.emplace();
            for (size_t i = 0; i < 4; ++i)
                (*policy)[0][i] = expected.policy[i] == F   ? mine[0]->baseData.hero.heroId
                                  : expected.policy[i] == R ? mine[1]->baseData.hero.heroId
                                                            : expected.policy[i];
        }
        manager.rounds.setSkillPolicy(policy, {});
        manager.rounds.arrange(manager.attackers());
        std::string casters;
        for (int tick = 0; tick < 300 && casters.size() < 6; ++tick) {
            manager.info.setMp(*mine[0], 900);
            if (manager.rounds.actSkill(*mine[0]))
                casters += mine[0]->curAction() && mine[0]->hero.isActive() ? 'F' : 'R';
            ticks(1);
        }
        EXPECT_EQ(casters, expected.casters);
    }
}

/// Whoever the plan or the rule would name is dead since the last wave.
TEST_F(Field, ASurvivorCastsForItsLane) {
    for (int lane : {1, 2}) {
        std::vector<BaseEntity*> mine =
            set(1, {{.lane = lane, .spacial = 2}, {.lane = lane, .spacial = 2, .first = false}});
        std::optional<Rounds::Policy> policy;
        if (lane == 2) policy.emplace()[1][0] = mine[0]->baseData.hero.heroId;
        mine[0]->die();
        std::vector<Fighter> survivors = manager.getFighterData();
        manager.clear();
        manager.setAttacker(survivors, false);
        manager.setDefender({});
        BaseEntity& survivor = *manager.attackers()[1];
        survivor.hero.active();
        manager.rounds.setSkillPolicy(policy, {});
        manager.rounds.arrange(manager.attackers());
        manager.info.setMp(survivor, 900);
        EXPECT_TRUE(manager.rounds.actSkill(survivor)) << lane;
    }
}
