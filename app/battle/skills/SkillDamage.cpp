#include "battle/skills/SkillDamage.h"

#include "battle/BattleError.h"
#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/heroes/HeroKind.h"
#include "player/Impossible.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr FormulaType Physical = FORMULA_TYPE_PHYSICAL, Magic = FORMULA_TYPE_MAGIC;

double starFactor(const BaseEntity& caster, const BaseEntity& target) {
    if (!modeRow(caster.manager.mode).amongLords) return 1;
    double grades = caster.kind().grade - target.kind().grade;
    double stars = caster.baseData.hero.heroStar - target.baseData.hero.heroStar;
    if (grades == 0) return 1 + 0.2 * std::clamp(stars, -4.0, 4.0);
    return 1 + std::clamp((grades > 0 ? 0.175 : -0.175) + 0.125 * grades + 0.2 * stars, -0.8, 0.8);
}

double atLeastSome(double damage) {
    return damage > 0 ? damage : 1;
}

/// One part of a hit, after what the caster adds and the target takes off.
double adjusted(double damage, FormulaType kind, BaseEntity& caster, BaseEntity& target) {
    double more = caster.buffEntity().sum(&BuffMovie::addDamage, damage, kind);
    double less = target.buffEntity().sum(&BuffMovie::reduceDamage, damage, kind);
    return atLeastSome(damage + more - less);
}

struct Parts {
    FormulaDM::Damage damage;
    bool crit = false;
};

Parts byFormula(BaseEntity& caster, BaseEntity& target, int level, const Formula& formula) {
    double star = starFactor(caster, target);
    Parts hit;
    auto& [blow, spell] = hit.damage;
    switch (formula.formulaType) {
    case FORMULA_TYPE_PHYSICAL:
        hit.crit = FormulaDM::physicalCrit(caster);
        blow = FormulaDM::physicalDamage(level, caster, target, formula, hit.crit) * star;
        blow = adjusted(blow, Physical, caster, target);
        return hit;
    case FORMULA_TYPE_MAGIC:
        hit.crit = FormulaDM::magicCrit(caster);
        spell = FormulaDM::magicDamage(level, caster, target, formula, hit.crit) * star;
        spell = adjusted(spell, Magic, caster, target);
        return hit;
    case FORMULA_TYPE_BOTH:
        hit.crit = FormulaDM::physicalCrit(caster);
        hit.damage = FormulaDM::phyAndMagicDamage(level, caster, target, formula, hit.crit);
        blow = adjusted(blow * star, Physical, caster, target);
        spell = adjusted(spell * star, Magic, caster, target);
        return hit;
    case FORMULA_TYPE_MY_HP:
        blow = atLeastSome(std::ceil(FormulaDM::myHpDamage(level, caster, formula)) * star);
        return hit;
    default: throw BattleError("公式类型错误:formulaType = " + std::to_string(formula.formulaType));
    }
}

/// What is left to the target when others of its side take a part.
double transferDamageRate(BaseEntity& caster, BaseEntity& target, int level, const Formula& formula) {
    if (!target.hero.alive()) return 1;
    double rate = 1;
    for (BaseEntity* mate : caster.manager.getAllEntity(target, true))
        rate *= mate->buffEntity().product(&BuffMovie::damageTransferRate, target, caster, formula, level);
    return rate;
}

} // namespace

std::optional<SkillDamage::Hit> SkillDamage::calcDamage(BaseEntity& caster, BaseEntity& target,
                                                        const Skill& skill, const Formula& formula) {
    const BuffEntity& guard = target.buffEntity();
    int type = formula.formulaType, level = skill.skillLevel;
    bool avoidsBlow = false, avoidsSpell = false;
    if (type == FORMULA_TYPE_BOTH) {
        avoidsBlow = guard.any(&BuffMovie::avoidHurt, Physical);
        avoidsSpell = guard.any(&BuffMovie::avoidHurt, Magic);
        if (avoidsBlow && avoidsSpell) return {};
    } else if (type != FORMULA_TYPE_MY_HP && guard.any(&BuffMovie::avoidHurt, static_cast<FormulaType>(type))) {
        target.immune(type);
        return {};
    }

    Parts hit = byFormula(caster, target, level, formula);
    auto& [blow, spell] = hit.damage;
    if (avoidsBlow) blow = 0;
    if (avoidsSpell) spell = 0;
    if (blow + spell <= 0) reportImpossible(skill.skillName + "伤害值不能为负数或0");
    auto rate = target.skillDamageRates.find(skill.skillId);
    double share = rate == target.skillDamageRates.end() ? 1 : rate->second;
    blow = caster.damageRate(blow) * share;
    spell = caster.damageRate(spell) * share;
    bool ownBlood = type == FORMULA_TYPE_MY_HP;
    if (!ownBlood) {
        if (blow > 0) blow = std::max(0.0, blow - guard.sum(&BuffMovie::absorbDamage, blow, Physical));
        if (spell > 0) spell = std::max(0.0, spell - guard.sum(&BuffMovie::absorbDamage, spell, Magic));
    }
    double sum = blow + spell;
    if (!ownBlood) {
        sum *= transferDamageRate(caster, target, level, formula);
        sum += caster.buffEntity().damageAddition(sum, skill.skillId, target);
    }
    return Hit{std::max(0.0, sum - guard.sum(&BuffMovie::reduceDamageForCondition, sum)), hit.crit};
}
