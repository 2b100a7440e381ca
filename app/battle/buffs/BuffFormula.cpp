#include "battle/buffs/BuffFormula.h"

#include "battle/clock/TimeUtil.h"
#include "battle/fighter/BaseEntity.h"

#include <cmath>

namespace {

double formulaValue(int64_t formulaId, BaseEntity* caster, int skillLevel) {
    const Formula* formula = formulaId > 0 ? FormulaDM::getFactor(formulaId) : nullptr;
    if (!formula) return 0;
    bool byMagic = formula->formulaType == FORMULA_TYPE_BY_MAGIC && caster;
    return FormulaDM::common(byMagic ? caster->getAttribute(Attribute::magAtk) : skillLevel, formula->a1,
                             formula->a2);
}

} // namespace

BuffFormula::BuffFormula(BaseEntity* caster, int skillLevel, const Buff& buff) {
    size_t count = 0;
    auto add = [&](int64_t time, int64_t effect, int type) {
        if (time <= 0 && effect <= 0) return;
        double seconds = formulaValue(time, caster, skillLevel);
        double value = formulaValue(effect, caster, skillLevel);
        entries_[count++] = {static_cast<int>(std::ceil(seconds / TimeUtil::Tick)), value, type == 1};
    };
    add(buff.timeFormulaA, buff.effectFormulaA, buff.effectTypeA);
    add(buff.timeFormulaB, buff.effectFormulaB, buff.effectTypeB);
}

double BuffFormula::getFormulaValue(double value, int position) const {
    const Entry& entry = entries_[position - 1];
    return entry.isShare ? entry.value * value : entry.value;
}

int BuffFormula::getTimeValue(int position) const {
    return entries_[position - 1].ticks;
}
