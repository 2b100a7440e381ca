#pragma once

#include "tables/Table.h"

enum BuffType : int { BUFF_TYPE_BUFF = 1, BUFF_TYPE_DEBUFF = 2, BUFF_TYPE_MAGIC = 3, BUFF_TYPE_IMPROVE = 4 };

/// What a skill leaves on a fighter.
struct Buff {
    int64_t buffId = 0;
    int buffType = BUFF_TYPE_BUFF;
    std::string buffName = {};
    int target = 0;
    int spacial = 0; ///< only for heroes of this energy class; 0: for all
    int64_t condition = 0;
    int last = 0;
    int debufEffect = 0; ///< the effect of its type; the two others are 0
    int bufEffect = 0;
    int magicEffect = 0;
    int64_t impBuffId = 0;
    int64_t timeFormulaA = 0;
    int64_t effectFormulaA = 0;
    int effectTypeA = 0; ///< 1: a share, else an amount
    int64_t timeFormulaB = 0;
    int64_t effectFormulaB = 0;
    int effectTypeB = 0;
    int64_t relateSkill = 0;
    int64_t attachSkill = 0;
    int64_t beforeSkill = 0;
    int isHide = 0;
    int includeFront = 0;
};

namespace BuffDM {

/// Nothing for an id without a row.
const Buff* getData(int64_t buffId);
/// How the effect of a type of buff looks.
Table::Row getAsset(int buffType, int effect);

} // namespace BuffDM
