#pragma once

#include "gamedata/Dice.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"

/// What a formula is for, and what its pairs of coefficients do there. The values and times of buffs are a
/// alone, whatever the type says.
enum FormulaType : int {
    /// Attack times a, defence times b; all of it times c and times luck, from d1 to d2; and e more.
    FORMULA_TYPE_PHYSICAL = 1,
    /// The same for spells: times a, b and c, and d more.
    FORMULA_TYPE_MAGIC = 2,
    /// What a passive skill gives outside of battles, too.
    FORMULA_TYPE_PASSIVE = 4,
    /// A blow, times a and times luck, from b1 to b2, and e more; and a spell, times c, and d more.
    FORMULA_TYPE_BOTH = 5,
    /// The caster's own hit points times a.
    FORMULA_TYPE_MY_HP = 6,
    /// Of buffs that grow with the caster's magic attack in place of the skill's level.
    FORMULA_TYPE_BY_MAGIC = 7,
};

/// Pairs of coefficients: one fixed, one that grows with a level.
struct Formula {
    int64_t formulaId = 0;
    int formulaType = 0;
    double a1 = 0, a2 = 0;
    double b1 = 0, b2 = 0;
    double c1 = 0, c2 = 0;
    double d1 = 0, d2 = 0;
    double e1 = 0, e2 = 0;
};

/// What the formulas ask of a fighter. Reading an attribute may draw a random number, so it is read exactly
/// when a formula needs it.
class FormulaFighter {
public:
    virtual ~FormulaFighter() = default;
    virtual double getAttribute(Attribute attribute) = 0;
    virtual int getLevel() const = 0;
    /// Of the battle that it fights in.
    virtual Dice& dice() = 0;
    /// How much of a defence this fighter's blows and spells ignore.
    virtual double ignorePhysicalDefence(double defence) = 0;
    virtual double ignoreMagicDefence(double defence) = 0;
};

/// The arithmetic of battles. Results are unrounded.
namespace FormulaDM {

inline constexpr double critFactor = 1.8;
/// Energy of a lane, shown in cells of 300: the most it holds, what a kill gives, what a main skill takes.
inline constexpr double maxMp = 900;
inline constexpr double awardMp = 150;
double needMp(int spacial);

/// Nothing for an id without a row.
const Formula* getFactor(int64_t formulaId);
/// first + perLevel x level.
double common(double level, double first, double perLevel);

/// One draw each.
bool physicalCrit(FormulaFighter& attacker);
bool magicCrit(FormulaFighter& attacker);

double physicalDamage(int skillLevel, FormulaFighter& attacker, FormulaFighter& target, const Formula& formula,
                      bool crit, double rate = 1);
double magicDamage(int skillLevel, FormulaFighter& attacker, FormulaFighter& target, const Formula& formula,
                   bool crit, double rate = 1);
struct Damage {
    double physical = 0;
    double magic = 0;
};
/// Only the physical part can be critical.
Damage phyAndMagicDamage(int skillLevel, FormulaFighter& attacker, FormulaFighter& target,
                         const Formula& formula, bool crit, double physicalRate = 1, double magicRate = 1);
double myHpDamage(int skillLevel, FormulaFighter& caster, const Formula& formula);

/// In percent; `Dice::happens` decides.
double physicalHitRate(FormulaFighter& target);
inline constexpr double magicHitRate = 95;
/// Some skills count a few levels more.
double buffHitRate(int targetLevel, const Skill& skill, int more = 0);

/// Energy from a wound, and from an attack.
double hurtMp(double lost, double maxHp, const HeroKind& hero);
double perMp(const HeroKind& hero);

} // namespace FormulaDM
