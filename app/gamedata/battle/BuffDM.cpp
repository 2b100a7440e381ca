#include "gamedata/battle/BuffDM.h"

#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <unordered_map>

namespace {

using Buffs = std::unordered_map<int64_t, Buff>;

Buffs readBuffs() {
    Buffs buffs;
    for (const Table::Row& row : DataBase::table("s_buffer").all()) {
        buffs.emplace(row["buffId"].toInt(), Buff{.buffId = row["buffId"].toInt(),
                                                  .buffType = row["buffType"].toInt32(),
                                                  .buffName = row["buffName"].toText(),
                                                  .target = row["target"].toInt32(),
                                                  .spacial = row["spacial"].toInt32(),
                                                  .condition = row["condition"].toInt(),
                                                  .last = row["last"].toInt32(),
                                                  .debufEffect = DebuffEffect(row["debufEffect"].toInt32()),
                                                  .bufEffect = BuffEffect(row["bufEffect"].toInt32()),
                                                  .magicEffect = MagicEffect(row["magicEffect"].toInt32()),
                                                  .impBuffId = row["impBuffId"].toInt(),
                                                  .timeFormulaA = row["timeFormulaA"].toInt(),
                                                  .effectFormulaA = row["effectFormulaA"].toInt(),
                                                  .effectTypeA = row["effectTypeA"].toInt32(),
                                                  .timeFormulaB = row["timeFormulaB"].toInt(),
                                                  .effectFormulaB = row["effectFormulaB"].toInt(),
                                                  .effectTypeB = row["effectTypeB"].toInt32(),
                                                  .relateSkill = row["relateSkill"].toInt(),
                                                  .attachSkill = row["attachSkill"].toInt(),
                                                  .beforeSkill = row["beforeSkill"].toInt(),
                                                  .isHide = row["isHide"].toInt32(),
                                                  .includeFront = row["includeFront"].toInt32()});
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
    static Cached<Buffs> buffs(readBuffs);
    auto found = buffs->find(buffId);
    return found == buffs->end() ? nullptr : &found->second;
}

Table::Row BuffDM::getAsset(int buffType, int effect) {
    for (const Table::Row& row : DataBase::table("c_buffer_view").all("buffType", buffType))
        if (row["effect"] == effect) return row;
    return {};
}
