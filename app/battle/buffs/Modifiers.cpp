#include "battle/buffs/Modifiers.h"

#include "battle/fighter/BaseEntity.h"

namespace {

/// Raises an attribute, or lowers it.
class BuffPropView : public BuffMovie {
public:
    BuffPropView(BaseEntity& entity, const BuffSource& source, Attribute type)
        : BuffMovie(entity, source)
        , type_(type)
        , sign_(source.buff->buffType == BUFF_TYPE_BUFF ? 1 : -1) {}

    double buffAddition(double base, Attribute kind) override {
        if (kind != type_) return 0;
        double change = getFormulaValue(base);
        return sign_ * (change + getImproveValue(change)) * addCount_;
    }

private:
    Attribute type_;
    int sign_;
};

/// Works on damage of one kind, or of all.
class DamageKindBuff : public BuffMovie {
public:
    DamageKindBuff(BaseEntity& entity, const BuffSource& source, FormulaType type)
        : BuffMovie(entity, source)
        , type_(type) {}

protected:
    bool isAbout(FormulaType kind) const { return type_ == FORMULA_TYPE_BOTH || type_ == kind; }

private:
    FormulaType type_;
};

class IncreaseDamageView : public DamageKindBuff {
    using DamageKindBuff::DamageKindBuff;
    double addDamage(double damage, FormulaType kind) const override {
        return isAbout(kind) ? getFormulaValue(damage) : 0;
    }
};

class ReduceDamageView : public DamageKindBuff {
    using DamageKindBuff::DamageKindBuff;
    double reduceDamage(double damage, FormulaType kind) const override {
        double chance = getFormulaValue(100, 2);
        if ((chance > 0 && !entity_.dice().happens(chance)) || !isAbout(kind)) return 0;
        double reduction = getFormulaValue(damage);
        if (reduction == damage) entity_.hero.view().showLabel("mianyi");
        return reduction;
    }
};

class InvincibleView : public DamageKindBuff {
    using DamageKindBuff::DamageKindBuff;
    bool avoidHurt(FormulaType kind) const override { return isAbout(kind); }
};

class IgnoreDefenceView : public DamageKindBuff {
    using DamageKindBuff::DamageKindBuff;
    double ignorePhysicalDefence(double defence) const override {
        return isAbout(FORMULA_TYPE_PHYSICAL) ? getFormulaValue(defence) : 0;
    }
    double ignoreMagicDefence(double defence) const override {
        return isAbout(FORMULA_TYPE_MAGIC) ? getFormulaValue(defence) : 0;
    }
};

class DoubleDamageView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double addDamage(double damage, FormulaType) const override {
        return entity_.dice().happens(getFormulaValue(100)) ? damage : 0;
    }
};

class SpecialReduceDamageView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double reduceDamageForCondition(double damage) const override {
        return entity_.getHp() < entity_.getMaxHp() / 2 ? getFormulaValue(damage) : 0;
    }
};

class BloodlustView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double getFreqencyRate(double rate) const override { return rate / (1 + getFormulaValue(1)); }
};

class RetardView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double getFreqencyRate(double rate) const override {
        constexpr double slowest = 0.9;
        return rate / (1 - std::min(slowest, getFormulaValue(1)));
    }
};

/// More energy for acts and wounds, or less.
class ChangeEnergyView : public BuffMovie {
    using BuffMovie::BuffMovie;
    int sign() const { return buffData().buffType == BUFF_TYPE_BUFF ? 1 : -1; }
    double actMp(double mp) const override { return sign() * getFormulaValue(mp); }
    double hurtMp(double mp) const override {
        double change = getFormulaValue(mp, 2);
        return sign() * (change != 0 ? change : getFormulaValue(mp));
    }
};

class CharmView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool limitAct() const override { return true; }
};

class DizzyView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool limitAct() const override { return true; }
    bool canStop() const override { return true; }
};

class FrozenView : public DizzyView {
    using DizzyView::DizzyView;
    bool keepStill() const override { return true; }
};

class SealView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool limitSkill() const override { return true; }
    bool stopSkill() const override { return true; }
};

/// Hit points between waves.
class ExtraBlookView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double buffAddition(double base, Attribute kind) override {
        return kind == Attribute::heal ? getFormulaValue(base) : 0;
    }
};

/// Energy between waves.
class ExtraEnergyView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double buffAddition(double base, Attribute kind) override {
        return kind == Attribute::energy ? getFormulaValue(base) : 0;
    }
};

class SuckLastView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double buffAddition(double base, Attribute kind) override {
        return kind == Attribute::suck ? getFormulaValue(base) + getImproveValue(base) : 0;
    }
};

class BuffThornsView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double thorns(double damage) const override { return getFormulaValue(damage) + getImproveValue(damage); }
};

class IgnoreDebuffView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool ignoreDebuff() const override { return true; }
};

class ReduceDebuffHitView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double reduceDebuffHit() const override { return getFormulaValue(100); }
};

class IgnoreDodgeView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool ignoreDodge() const override { return entity_.dice().happens(getFormulaValue(100)); }
};

class WillHitView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool mustHit() const override { return true; }
};

class ReduceDexView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double hitRate() const override { return 1 - getFormulaValue(1); }
};

class ReducePropView : public BuffMovie {
    using BuffMovie::BuffMovie;
    double changeAttribute(double value) const override { return getFormulaValue(value); }
};

class ReduceCDTime : public BuffMovie {
    using BuffMovie::BuffMovie;
    double reduceCD(double cooldown) const override { return getFormulaValue(cooldown); }
};

class ReduceNeedMp : public BuffMovie {
    using BuffMovie::BuffMovie;
    double canReduceMp() const override { return getFormulaValue(1); }
};

} // namespace

Ref<BuffMovie> createModifier(BaseEntity& entity, const BuffSource& source) {
    constexpr FormulaType physical = FORMULA_TYPE_PHYSICAL, magic = FORMULA_TYPE_MAGIC, all = FORMULA_TYPE_BOTH;
    const Buff& buff = *source.buff;
    auto changes = [&](Attribute type) { return make<BuffPropView>(entity, source, type); };

    if (buff.buffType == BUFF_TYPE_BUFF) {
        switch (buff.bufEffect) {
        case 2: return make<BloodlustView>(entity, source);
        case 3: return changes(Attribute::defence);
        case 4: return changes(Attribute::hurtAmp);
        case 5: return changes(Attribute::dodge);
        case 6: return changes(Attribute::crit);
        case 7: return changes(Attribute::magDef);
        case 8: return changes(Attribute::magAtk);
        case 10: return make<SuckLastView>(entity, source);
        case 13: return changes(Attribute::attack);
        case 14:
        case 40: return make<ReduceDamageView>(entity, source, magic);
        case 15: return make<ReduceDebuffHitView>(entity, source);
        case 16: return changes(Attribute::magCrit);
        case 17: return make<ExtraBlookView>(entity, source);
        case 19: return make<IgnoreDefenceView>(entity, source, magic);
        case 20: return changes(Attribute::maxHp);
        case 22: return make<InvincibleView>(entity, source, physical);
        case 23: return make<InvincibleView>(entity, source, all);
        case 25: return make<WillHitView>(entity, source);
        case 26: return make<IncreaseDamageView>(entity, source, all);
        case 28: return make<BuffThornsView>(entity, source);
        case 29:
        case 44: return make<ReduceDamageView>(entity, source, all);
        case 30: return make<InvincibleView>(entity, source, magic);
        case 31: return make<SpecialReduceDamageView>(entity, source);
        case 32: return make<IgnoreDodgeView>(entity, source);
        case 33: return changes(Attribute::hurtDr);
        case 34: return make<ExtraEnergyView>(entity, source);
        case 36: return make<DoubleDamageView>(entity, source);
        case 39: return make<ReduceDamageView>(entity, source, physical);
        case 41: return make<ChangeEnergyView>(entity, source);
        case 42: return make<IgnoreDebuffView>(entity, source);
        case 45: return make<ReduceCDTime>(entity, source);
        case 46: return make<IgnoreDefenceView>(entity, source, physical);
        case 48: return make<ReduceNeedMp>(entity, source);
        default: return {};
        }
    }
    if (buff.buffType == BUFF_TYPE_DEBUFF) {
        switch (buff.debufEffect) {
        case 3: return changes(Attribute::defence);
        case 4: return changes(Attribute::attack);
        case 5: return changes(Attribute::dodge);
        case 6: return changes(Attribute::magDef);
        case 7: return changes(Attribute::magAtk);
        case 8: return make<DizzyView>(entity, source);
        case 9: return make<FrozenView>(entity, source);
        case 10: return make<RetardView>(entity, source);
        case 12: return make<SealView>(entity, source);
        case 14: return make<CharmView>(entity, source);
        case 15: return make<ReduceDexView>(entity, source);
        case 16: return make<ReducePropView>(entity, source);
        case 18: return changes(Attribute::crit);
        case 21: return make<ChangeEnergyView>(entity, source);
        default: return {};
        }
    }
    return {};
}
