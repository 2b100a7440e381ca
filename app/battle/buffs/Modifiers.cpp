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
        case BuffEffect::Bloodlust: return make<BloodlustView>(entity, source);
        case BuffEffect::Defence: return changes(Attribute::defence);
        case BuffEffect::HurtAmp: return changes(Attribute::hurtAmp);
        case BuffEffect::Dodge: return changes(Attribute::dodge);
        case BuffEffect::Crit: return changes(Attribute::crit);
        case BuffEffect::MagDef: return changes(Attribute::magDef);
        case BuffEffect::MagAtk: return changes(Attribute::magAtk);
        case BuffEffect::Suck: return make<SuckLastView>(entity, source);
        case BuffEffect::Attack: return changes(Attribute::attack);
        case BuffEffect::ReduceSpells:
        case BuffEffect::ReduceSpellsUnseen: return make<ReduceDamageView>(entity, source, magic);
        case BuffEffect::ReduceDebuffHit: return make<ReduceDebuffHitView>(entity, source);
        case BuffEffect::MagCrit: return changes(Attribute::magCrit);
        case BuffEffect::Heal: return make<ExtraBlookView>(entity, source);
        case BuffEffect::IgnoreMagDef: return make<IgnoreDefenceView>(entity, source, magic);
        case BuffEffect::MaxHp: return changes(Attribute::maxHp);
        case BuffEffect::NoBlows: return make<InvincibleView>(entity, source, physical);
        case BuffEffect::NoDamage: return make<InvincibleView>(entity, source, all);
        case BuffEffect::WillHit: return make<WillHitView>(entity, source);
        case BuffEffect::IncreaseDamage: return make<IncreaseDamageView>(entity, source, all);
        case BuffEffect::Thorns: return make<BuffThornsView>(entity, source);
        case BuffEffect::ReduceDamage:
        case BuffEffect::ReduceDamageUnseen: return make<ReduceDamageView>(entity, source, all);
        case BuffEffect::NoSpells: return make<InvincibleView>(entity, source, magic);
        case BuffEffect::ReduceWhenWounded: return make<SpecialReduceDamageView>(entity, source);
        case BuffEffect::IgnoreDodge: return make<IgnoreDodgeView>(entity, source);
        case BuffEffect::HurtDr: return changes(Attribute::hurtDr);
        case BuffEffect::Energy: return make<ExtraEnergyView>(entity, source);
        case BuffEffect::DoubleDamage: return make<DoubleDamageView>(entity, source);
        case BuffEffect::ReduceBlows: return make<ReduceDamageView>(entity, source, physical);
        case BuffEffect::MoreEnergy: return make<ChangeEnergyView>(entity, source);
        case BuffEffect::IgnoreDebuff: return make<IgnoreDebuffView>(entity, source);
        case BuffEffect::ReduceCD: return make<ReduceCDTime>(entity, source);
        case BuffEffect::IgnoreDefence: return make<IgnoreDefenceView>(entity, source, physical);
        case BuffEffect::ReduceNeedMp: return make<ReduceNeedMp>(entity, source);
        default: return {};
        }
    }
    if (buff.buffType == BUFF_TYPE_DEBUFF) {
        switch (buff.debufEffect) {
        case DebuffEffect::Defence: return changes(Attribute::defence);
        case DebuffEffect::Attack: return changes(Attribute::attack);
        case DebuffEffect::Dodge: return changes(Attribute::dodge);
        case DebuffEffect::MagDef: return changes(Attribute::magDef);
        case DebuffEffect::MagAtk: return changes(Attribute::magAtk);
        case DebuffEffect::Dizzy: return make<DizzyView>(entity, source);
        case DebuffEffect::Frozen: return make<FrozenView>(entity, source);
        case DebuffEffect::Retard: return make<RetardView>(entity, source);
        case DebuffEffect::Seal: return make<SealView>(entity, source);
        case DebuffEffect::Charm: return make<CharmView>(entity, source);
        case DebuffEffect::HardToHit: return make<ReduceDexView>(entity, source);
        case DebuffEffect::AllAttributes: return make<ReducePropView>(entity, source);
        case DebuffEffect::Crit: return changes(Attribute::crit);
        case DebuffEffect::LessEnergy: return make<ChangeEnergyView>(entity, source);
        default: return {};
        }
    }
    return {};
}
