#pragma once

#include "gamedata/battle/BuffDM.h"

#include <array>

class BaseEntity;

/// What a buff's formulas give for a caster and a level of its skill; worked out once.
class BuffFormula {
public:
    BuffFormula() = default;
    /// Scene buffs have no caster.
    BuffFormula(BaseEntity* caster, int skillLevel, const Buff& buff);

    /// The first or second formula that the buff has, applied to a value: a share of it or an amount. 0 without
    /// such a formula.
    double getFormulaValue(double value, int position) const;
    /// In ticks.
    int getTimeValue(int position) const;

private:
    struct Entry {
        int ticks = 0;
        double value = 0;
        bool isShare = false;
    };
    std::array<Entry, 2> entries_ = {};
};
