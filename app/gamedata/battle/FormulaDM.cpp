#include "gamedata/battle/FormulaDM.h"

#include "gamedata/heroes/HeroKind.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace {

using Formulas = std::unordered_map<int64_t, Formula>;

Formulas readFormulas() {
    Formulas formulas;
    for (const Table::Row& row : DataBase::table("s_formula").all()) {
        auto real = [&row](const char* column) { return row[column].toReal(); };
        formulas.emplace(row["formulaId"].toInt(), Formula{.formulaId = row["formulaId"].toInt(),
                                                           .formulaType = row["formulaType"].toInt32(),
                                                           .a1 = real("a1"),
                                                           .a2 = real("a2"),
                                                           .b1 = real("b1"),
                                                           .b2 = real("b2"),
                                                           .c1 = real("c1"),
                                                           .c2 = real("c2"),
                                                           .d1 = real("d1"),
                                                           .d2 = real("d2"),
                                                           .e1 = real("e1"),
                                                           .e2 = real("e2")});
    }
    return formulas;
}

/// The attribute is read before the draw.
bool isCritical(FormulaFighter& attacker, Attribute attribute) {
    double crit = attacker.getAttribute(attribute);
    return static_cast<double>(*attacker.dice().randomInt(1, 100)) <= std::min(70.0, crit / 30 + 2);
}

/// What decides a blow. The attributes are read in this order.
struct Blow {
    Blow(FormulaFighter& attacker, FormulaFighter& target)
        : attack(attacker.getAttribute(Attribute::attack))
        , defence(std::min(1500.0, target.getAttribute(Attribute::defence)))
        , hurtAmp(attacker.getAttribute(Attribute::hurtAmp))
        , hurtDr(target.getAttribute(Attribute::hurtDr)) {
        double left = std::max(0.0, defence - attacker.ignorePhysicalDefence(defence));
        resistance = std::pow(left, 1.05);
    }
    double attack, defence, hurtAmp, hurtDr;
    double resistance;
};

/// Of a spell, at least 1.
double magicForce(FormulaFighter& attacker, FormulaFighter& target, double attackFactor, double defenceFactor) {
    double attack = attacker.getAttribute(Attribute::magAtk);
    double defence = target.getAttribute(Attribute::magDef);
    double left = std::max(0.0, defence - attacker.ignoreMagicDefence(defence));
    double force = attackFactor * attack - defenceFactor * left;
    return force <= 0 ? 1 : force;
}

} // namespace

double FormulaDM::needMp(int spacial) {
    switch (spacial) {
    case 1: return 600;
    case 2: return 300;
    default: return maxMp;
    }
}

const Formula* FormulaDM::getFactor(int64_t formulaId) {
    static Cached<Formulas> formulas(readFormulas);
    auto found = formulas->find(formulaId);
    return found == formulas->end() ? nullptr : &found->second;
}

double FormulaDM::common(double level, double first, double perLevel) {
    return first + perLevel * level;
}

bool FormulaDM::physicalCrit(FormulaFighter& attacker) {
    return isCritical(attacker, Attribute::crit);
}

bool FormulaDM::magicCrit(FormulaFighter& attacker) {
    return isCritical(attacker, Attribute::magCrit);
}

double FormulaDM::physicalDamage(int skillLevel, FormulaFighter& attacker, FormulaFighter& target,
                                 const Formula& f, bool crit, double rate) {
    double L = skillLevel;
    Blow blow(attacker, target);
    double force =
        (f.a1 + f.a2 * L) * blow.attack * (1 - (f.b1 + f.b2 * target.getLevel()) * blow.resistance / 2400);
    double luck = attacker.dice().randomFloat(f.d1, f.d2);
    double damage =
        std::max(1.0, force + blow.hurtAmp - blow.hurtDr) * (f.c1 + f.c2 * L) * luck + f.e1 + f.e2 * L;
    if (crit) damage *= critFactor;
    return damage * rate;
}

double FormulaDM::magicDamage(int skillLevel, FormulaFighter& attacker, FormulaFighter& target,
                              const Formula& f, bool crit, double rate) {
    double L = skillLevel;
    double force = magicForce(attacker, target, f.a1 + f.a2 * L, f.b1 + f.b2 * L);
    double damage = force * (f.c1 + f.c2 * L) + (f.d1 + f.d2 * L);
    if (crit) damage *= critFactor;
    return damage * rate;
}

FormulaDM::Damage FormulaDM::phyAndMagicDamage(int skillLevel, FormulaFighter& attacker, FormulaFighter& target,
                                               const Formula& f, bool crit, double physicalRate,
                                               double magicRate) {
    double L = skillLevel;
    Blow blow(attacker, target);
    double force = blow.attack * (1 - blow.resistance / 2400);
    double luck = attacker.dice().randomFloat(f.b1, f.b2);
    double physical =
        std::max(1.0, force + blow.hurtAmp - blow.hurtDr) * (f.a1 + f.a2 * L) * luck + (f.e1 + f.e2 * L);
    if (crit) physical *= critFactor;
    double magic = magicForce(attacker, target, 1, 1) * (f.c1 + f.c2 * L) + (f.d1 + f.d2 * L);
    return {physical * physicalRate, magic * magicRate};
}

double FormulaDM::myHpDamage(int skillLevel, FormulaFighter& caster, const Formula& f) {
    return caster.getAttribute(Attribute::maxHp) * (f.a1 + f.a2 * skillLevel);
}

double FormulaDM::physicalHitRate(FormulaFighter& target) {
    return 100 - (std::min(target.getAttribute(Attribute::dodge), 2000.0) / 30 + 2);
}

double FormulaDM::buffHitRate(int targetLevel, const Skill& skill, int more) {
    return std::clamp(100.0 - (targetLevel - skill.skillLevel - more) * 5, 10.0, 100.0);
}

double FormulaDM::hurtMp(double lost, double maxHp, const HeroKind& hero) {
    return std::ceil(lost / maxHp * hero.hurtBp);
}

double FormulaDM::perMp(const HeroKind& hero) {
    return hero.actBp;
}
