#include "tests/battle/Field.h"

using State = Figure::State;

namespace {

Buff share(BuffEffect bufEffect, int64_t formula = 0) {
    return {.bufEffect = bufEffect, .effectFormulaA = formula, .effectTypeA = 1};
}

} // namespace

/// What a blow of 100 physical or magic damage takes from its target, in total, after a while.
TEST_F(Field, BlowsAndWhatStandsAgainstThem) {
    const Skill Blow{.target = 100, .dmgHit = 1, .dmgFormula = 201},
        Spell{.target = 100, .dmgHit = 1, .dmgFormula = 202},
        Both{.target = 100, .dmgHit = 1, .dmgFormula = 205};
    Skill threefold = Blow, ownBlood = Blow;
    threefold.dmgCount = 3;
    threefold.hurtTime = 0.2;
    ownBlood.dmgFormula = 206;
    struct {
        const char* what;
        Skill skill;
        std::vector<Buff> mine, theirs;
        double lost;
    } cases[] = {
        {"a blow", Blow, {}, {}, 100},
        {"a spell", Spell, {}, {}, 100},
        {"both", Both, {}, {}, 200},
        {"a tenth of the caster's hit points", ownBlood, {}, {share(BuffEffect::NoDamage)}, 1000},
        {"three hits, each taken up to a whole number", threefold, {}, {}, 102},
        {"unhurt by blows", Blow, {}, {share(BuffEffect::NoBlows)}, 0},
        {"a spell for one unhurt by blows", Spell, {}, {share(BuffEffect::NoBlows)}, 100},
        {"half of both", Both, {}, {share(BuffEffect::NoSpells)}, 100},
        {"nothing of both", Both, {}, {share(BuffEffect::NoDamage)}, 0},
        {"stronger by a half", Blow, {share(BuffEffect::IncreaseDamage, 5)}, {}, 150},
        {"doubled", Both, {share(BuffEffect::DoubleDamage, 10)}, {}, 400},
        {"weaker by a fifth", Blow, {}, {share(BuffEffect::ReduceDamage, 2)}, 80},
        {"at least 1 is left", Blow, {}, {share(BuffEffect::ReduceBlows, 100)}, 1},
        {"a shield as large as half of the hit", Blow, {}, {share(BuffEffect::Shield, 5)}, 50},
        {"a shield against spells only", Blow, {}, {share(BuffEffect::SpellShield, 5)}, 100},
        {"less when badly hurt, but it isn't", Blow, {}, {share(BuffEffect::ReduceWhenWounded, 5)}, 100},
        {"more for this skill",
         Blow,
         {{.bufEffect = BuffEffect::StrongerSkill, .effectFormulaA = 5, .effectTypeA = 1, .relateSkill = 9}},
         {},
         150},
        {"more for another skill",
         Blow,
         {{.bufEffect = BuffEffect::StrongerSkill, .effectFormulaA = 5, .effectTypeA = 1, .relateSkill = 8}},
         {},
         100},
        {"more against the weakened",
         Blow,
         {{.bufEffect = BuffEffect::AgainstDebuffed, .effectFormulaA = 20, .effectTypeA = 1, .relateSkill = 8}},
         {{.buffType = BUFF_TYPE_DEBUFF, .debufEffect = DebuffEffect::Dodge}},
         200},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.what);
        manager.dice = Dice(1);
        BaseEntity &me = *set(1, {{.magAtk = 100}})[0], &enemy = *set(-1, {{}})[0];
        for (const Buff& mine : expected.mine) give(me, mine, &me);
        for (const Buff& theirs : expected.theirs) give(enemy, theirs);
        expected.skill.skillId = 9;
        strike(me, enemy, expected.skill);
        ticks(6);
        EXPECT_EQ(enemy.getMaxHp() - enemy.getHp(), expected.lost);
        EXPECT_EQ(me.overallDmg(), expected.lost);
    }
}

TEST_F(Field, MissesLeaveNothingBehind) {
    BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
    Skill blow{.target = 100, .dmgHit = 1, .dmgFormula = 201, .bufferHitType = 1};
    give(enemy, {.buffType = BUFF_TYPE_DEBUFF, .debufEffect = DebuffEffect::HardToHit, .effectFormulaA = 10});
    blow.dmgHit = 0;
    strike(me, enemy, blow);
    EXPECT_EQ(enemy.getHp(), enemy.getMaxHp()) << "nobody hits with a chance of 0";
    give(me, {.bufEffect = BuffEffect::IgnoreDodge, .effectFormulaA = 1000});
    strike(me, enemy, blow);
    EXPECT_EQ(enemy.getHp(), enemy.getMaxHp() - 100) << "unless nothing is dodged";
    enemy.hero.setChangeState();
    strike(me, enemy, blow);
    EXPECT_EQ(enemy.getHp(), enemy.getMaxHp() - 100) << "who has stepped aside can't be hurt";
}

TEST_F(Field, WhoFallsByTheOwnSkillStrikesNobody) {
    BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
    strike(me, enemy,
           {.skillId = 9, .target = 2, .dmgHit = 1, .dmgFormula = 201, .buffers = {21}, .bufferHitType = 1});
    EXPECT_FALSE(me.hero.alive());
    EXPECT_EQ(enemy.getHp(), enemy.getMaxHp());
}

/// A fighter strikes after 0.6 s; in the first 0.3 s another's blow can break its own.
TEST_F(Field, BlowsBreakOthers) {
    struct {
        const char* what;
        int64_t attackSkill;
        int struckAt; ///< ticks; 0: never
        int strikesAt;
    } cases[] = {{"undisturbed", 1, 0, 6},
                 {"broken: a second's wait, then all over again", 1, 1, 1 + 10 + 6},
                 {"broken: begins anew a moment later", 2, 1, 1 + 1 + 6},
                 {"broken: goes on a moment later", 3, 1, 1 + 6},
                 {"too late to be broken", 1, 4, 6}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.what);
        BaseEntity& me = *set(1, {{.attackSkill = expected.attackSkill}})[0];
        BaseEntity& enemy = *set(-1, {{.maxHp = 1e6}})[0];
        me.nextAction();
        int strikes = 0;
        for (int tick = 1; tick <= 30 && strikes == 0; ++tick) {
            ticks(1);
            if (tick == expected.struckAt) strike(enemy, me);
            if (enemy.getHp() < enemy.getMaxHp()) strikes = tick;
        }
        EXPECT_EQ(strikes, expected.strikesAt);
    }
}

/// A skill's own figure goes a moment after the skill: then the next blow, or the way off the field, has begun.
TEST_F(Field, WhatFollowsASkillIsSeen) {
    struct View : FigureView {
        void play(const std::string& movement, bool, double) override { seen = movement; }
        std::string seen;
    } view;
    constexpr int Cast = 15, JumpIn = 4;
    for (auto [caster, end, follows] : {std::tuple(0, Cast, "attack"), {1, JumpIn + Cast, "change"}}) {
        std::vector<BaseEntity*> mine = set(1, {{}, {.first = false}});
        set(-1, {{.maxHp = 1e6}});
        BaseEntity& me = *mine[static_cast<size_t>(caster)];
        me.hero.setView(&view);
        EXPECT_TRUE(me.doMainskill());
        ticks(end + 2);
        EXPECT_EQ(view.seen, follows);
        me.hero.setView(nullptr);
    }
}

TEST_F(Field, WhoDiesWhileThrownBackFallsDown) {
    constexpr int ThrownBack = 3;
    struct View : FigureView {
        void play(const std::string& movement, bool, double) override { seen = movement; }
        std::string seen;
    } view;
    BaseEntity& me = *set(1, {{}})[0];
    me.hero.setView(&view);
    me.hurt(1, false, ThrownBack);
    ticks(1);
    me.hurt(1e9);
    ticks(5);
    EXPECT_EQ(view.seen, "die");
    me.hero.setView(nullptr);
}

/// A rear that is struck while its skill has led it to a target would stand beside its front for good.
TEST_F(Field, WhoIsBrokenOffAtItsTargetStillLeaves) {
    Figure& rear = set(1, {{}, {.first = false}})[1]->hero;
    Vec2 place = rear.position();
    rear.triggerSkill("weiyan_skill_crzw", 2, &set(-1, {{}})[0]->hero);
    ticks(10);
    EXPECT_NE(rear.position(), place);
    bool gone = false;
    rear.out(0.25, [&gone] { gone = true; });
    rear.stop();
    ticks(3);
    EXPECT_TRUE(gone);
}

/// What a buff does to its holder's hit points or attributes, tick by tick.
TEST_F(Field, BuffsRunTheirCourse) {
    auto hp = [](BaseEntity& holder) { return holder.getHp(); };
    auto attack = [](BaseEntity& holder) { return holder.getAttribute(Attribute::attack); };
    auto pace = [](BaseEntity& holder) { return holder.getActRate(); };
    struct {
        const char* what;
        int64_t buff;
        double (*value)(BaseEntity&);
        std::vector<std::pair<int, double>> course; ///< after so many ticks
        int times = 1;                              ///< applied
        bool rests = false;
    } cases[] = {
        {"bleeding for 3 s", 11, hp, {{9, 5000}, {10, 4000}, {20, 3000}, {30, 2000}, {50, 2000}}},
        {"poison for 2.5 s", 12, hp, {{4, 5000}, {5, 4000}, {15, 3000}, {25, 2000}, {45, 2000}}},
        {"fire on one who rests", 13, hp, {{40, 5000}}, 1, true},
        {"healing for 1 s", 14, hp, {{9, 5000}, {10, 6000}, {20, 6000}}},
        {"stronger for 1 s", 15, attack, {{0, 150}, {9, 150}, {10, 100}}},
        {"stronger by an amount, for good", 16, attack, {{0, 103}, {99, 103}}},
        {"weaker, and more so each time", 17, attack, {{0, 40}}, 2},
        {"never below nothing", 18, attack, {{0, 0}}},
        {"faster", 19, pace, {{0, 0.5}}},
        {"slower", 20, pace, {{0, 2}}},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.what);
        BaseEntity& holder = *set(1, {{}})[0];
        holder.setHp(5000);
        if (expected.rests) holder.rest();
        for (int time = 0; time < expected.times; ++time)
            holder.addBuff(nullptr, skill({}).data, *BuffDM::getData(expected.buff));
        int now = 0;
        for (auto [tick, value] : expected.course) {
            ticks(tick - now);
            now = tick;
            EXPECT_EQ(expected.value(holder), value) << "after " << tick << " ticks";
        }
    }
}

TEST_F(Field, BoltsKeepTheirPace) {
    BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
    constexpr int64_t Bolt = 20, Every3Ticks = 3;
    give(enemy,
         {.buffType = 3,
          .magicEffect = MagicEffect::Thunderbolt,
          .effectFormulaA = Bolt,
          .timeFormulaB = Every3Ticks},
         &me);
    int now = 0;
    for (auto [tick, bolts] : {std::pair(0, 1), {2, 1}, {3, 2}, {14, 5}, {15, 6}, {18, 7}, {40, 7}}) {
        ticks(tick - now);
        now = tick;
        EXPECT_EQ(enemy.getMaxHp() - enemy.getHp(), bolts * 100) << "after " << tick << " ticks";
    }
}

TEST_F(Field, ChainsAndLinksSpreadDamage) {
    BaseEntity& me = *set(1, {{}})[0];
    auto lost = [](const BaseEntity* entity) { return entity->getMaxHp() - entity->getHp(); };

    std::vector<BaseEntity*> chained = set(-1, {{.lane = 1}, {.lane = 2}, {.lane = 3}});
    for (size_t i : {0, 1})
        give(*chained[i],
             {.buffType = 3,
              .magicEffect = MagicEffect::Chain,
              .timeFormulaA = 30,
              .effectFormulaA = 5,
              .effectTypeA = 1},
             &me);
    strike(me, *chained[0]);
    EXPECT_EQ(lost(chained[0]), 100);
    EXPECT_EQ(lost(chained[1]), 50) << "half of it for the other one in the chain";
    EXPECT_EQ(lost(chained[2]), 0);

    std::vector<BaseEntity*> linked = set(-1, {{.lane = 1}, {.lane = 2}, {.lane = 3}});
    give(*linked[1], {.bufEffect = BuffEffect::Link, .timeFormulaA = 30, .effectFormulaB = 5, .effectTypeB = 1},
         linked[0]);
    strike(me, *linked[2]);
    EXPECT_EQ(lost(linked[2]), 50) << "who linked them takes the other half";
    EXPECT_EQ(lost(linked[0]), 50);
}

TEST_F(Field, TheFallenMayComeBackOnce) {
    BaseEntity &me = *set(1, {{.attack = 20000}})[0], &enemy = *set(-1, {{}})[0];
    give(enemy, {.last = 1, .bufEffect = BuffEffect::Rebirth, .effectFormulaA = 2, .effectTypeA = 1});
    strike(me, enemy);
    EXPECT_EQ(enemy.getHp(), 2000);
    EXPECT_EQ(enemy.hero.state(), State::Rest);
    ticks(21);
    EXPECT_TRUE(enemy.hero.isActive());
    strike(me, enemy);
    EXPECT_EQ(enemy.hero.state(), State::Die);
}

TEST_F(Field, BuffsFindTheirHolders) {
    struct {
        const char* what;
        int64_t buff;
        State state;
        bool lands;
        Skill skill = {.bufferHitType = 1};
    } cases[] = {
        {"on the field", 1, State::Active, true},
        {"stepped aside", 1, State::Change, false},
        {"stepped aside, but meant", 2, State::Change, true},
        {"off the field", 1, State::Rest, false},
        {"off the field, and meant", 1, State::Rest, true, {.validType = 1, .bufferHitType = 1}},
        {"for another class", 3, State::Active, false},
        {"by a chance of 8, drawing 8", 1, State::Active, true, {.bufferHitType = 5, .bufferHitting = 0.08}},
        {"by a chance of 7, drawing 8", 1, State::Active, false, {.bufferHitType = 5, .bufferHitting = 0.07}},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.what);
        BaseEntity& me = *set(1, {{}})[0];
        if (expected.state == State::Rest) me.rest();
        if (expected.state == State::Change) me.hero.setChangeState();
        manager.dice = Dice(1);
        expected.skill.buffers = {expected.buff};
        make<HeroSkill>(me, skill(expected.skill))->start();
        EXPECT_EQ(me.getAttribute(Attribute::attack), expected.lands ? 150 : 100);
    }
}
