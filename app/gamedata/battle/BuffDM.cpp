#include "gamedata/battle/BuffDM.h"

#include "tables/DataBase.h"
#include "tables/Derived.h"

#include <unordered_map>

namespace {

using Buffs = std::unordered_map<int64_t, Buff>;

Buffs readBuffs() {
    Buffs buffs;
    for (const Table::Row& row : DataBase::table("s_buffer").all()) {
        auto id = [&row](const char* column) { return row[column].toInt(); };
        auto number = [&row](const char* column) { return static_cast<int>(row[column].toInt()); };
        buffs.emplace(id("buffId"), Buff{.buffId = id("buffId"),
                                         .buffType = number("buffType"),
                                         .buffName = row["buffName"].toText(),
                                         .target = number("target"),
                                         .spacial = number("spacial"),
                                         .condition = id("condition"),
                                         .last = number("last"),
                                         .debufEffect = DebuffEffect(number("debufEffect")),
                                         .bufEffect = BuffEffect(number("bufEffect")),
                                         .magicEffect = MagicEffect(number("magicEffect")),
                                         .impBuffId = id("impBuffId"),
                                         .timeFormulaA = id("timeFormulaA"),
                                         .effectFormulaA = id("effectFormulaA"),
                                         .effectTypeA = number("effectTypeA"),
                                         .timeFormulaB = id("timeFormulaB"),
                                         .effectFormulaB = id("effectFormulaB"),
                                         .effectTypeB = number("effectTypeB"),
                                         .relateSkill = id("relateSkill"),
                                         .attachSkill = id("attachSkill"),
                                         .beforeSkill = id("beforeSkill"),
                                         .isHide = number("isHide"),
                                         .includeFront = number("includeFront")});
    }
    return buffs;
}

} // namespace

bool isHostile(const Buff& buff) {
    if (buff.buffType != BUFF_TYPE_MAGIC) return buff.buffType == BUFF_TYPE_DEBUFF;
    // Each effect says it for itself: a new one doesn't compile without.
    switch (buff.magicEffect) {
    case MagicEffect::DispelEnemy:
    case MagicEffect::SuckBlood:
    case MagicEffect::Summon:
    case MagicEffect::Chain:
    case MagicEffect::Thunderbolt:
    case MagicEffect::BloodPrice: return true;
    case MagicEffect::None:
    case MagicEffect::Heal:
    case MagicEffect::DispelDebuffs:
    case MagicEffect::AddMana:
    case MagicEffect::DispelBuffs: return false;
    }
    return false;
}

const Buff* BuffDM::getData(int64_t buffId) {
    static Derived<Buffs> buffs(readBuffs);
    auto found = buffs->find(buffId);
    return found == buffs->end() ? nullptr : &found->second;
}

Table::Row BuffDM::getAsset(int buffType, int effect) {
    for (const Table::Row& row : DataBase::table("c_buffer_view").all("buffType", buffType))
        if (row["effect"] == effect) return row;
    return {};
}
