#pragma once

#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/heroes/HeroKind.h"

#include <gtest/gtest.h>

#include <deque>

/// A field with fighters made for the test, under tables of its own (in `res/`). Nobody begins by himself.
class Field : public testing::Test {
protected:
    explicit Field(BattleMode mode = VIEW_FOR_CHAPTER);
    ~Field() override;

    struct Made {
        int lane = 1;
        double maxHp = 10000;
        double attack = 100;
        double magAtk = 0;
        int spacial = 1;
        int64_t attackSkill = 1;
        bool first = true;
        double skillCd = 0;
        std::vector<std::pair<Attribute, double>> others = {};
    };
    /// A side at a time, the attackers first: with them all others leave. They are active, and fronts of the
    /// same lane can reach each other.
    std::vector<BaseEntity*> set(int side, const std::vector<Made>& fighters);
    /// The attackers are the player's to lead.
    bool manual = false;

    void ticks(int count);
    /// Nothing of these goes before the test does.
    const FighterSkill& skill(Skill data);
    const Buff& buff(Buff data);
    void strike(BaseEntity& caster, BaseEntity& target,
                Skill data = {.target = 100, .dmgHit = 1, .dmgFormula = 201});
    void give(BaseEntity& holder, Buff data, BaseEntity* caster = nullptr, std::optional<double> damage = {});

private:
    std::deque<HeroKind> kinds_;
    std::deque<FighterSkill> skills_;
    std::deque<Buff> buffs_;

protected:
    Stage stage;
    FightManager manager;
};
