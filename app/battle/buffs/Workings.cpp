#include "battle/buffs/Workings.h"

#include "battle/BattleError.h"
#include "battle/field/FightManager.h"
#include "battle/field/Movements.h"
#include "battle/fighter/BaseEntity.h"

#include <cmath>

namespace {

/// Does its work once a second, the last time as it ends.
class PeriodicBuff : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool onTick() override {
        bool over = reduceTime();
        if (timeTickValue() % 10 == 0) work(entity_.getMaxHp());
        return over;
    }
    virtual void work(double maxHp) = 0;
};

class PoisonView : public PeriodicBuff {
    using PeriodicBuff::PeriodicBuff;

protected:
    void work(double maxHp) override {
        double damage = getFormulaValue(maxHp);
        entity_.hurt(damage + getImproveValue(damage));
    }
};

class BleedView : public PoisonView {
    using PoisonView::PoisonView;
    void work(double maxHp) override {
        PoisonView::work(maxHp);
        damageMeters(getFormulaValue(maxHp));
    }
};

class FiringView : public BleedView {
    using BleedView::BleedView;
};

class ReviveView : public PeriodicBuff {
    using PeriodicBuff::PeriodicBuff;
    void work(double maxHp) override {
        double healing = getFormulaValue(maxHp) + getFormulaValue(1, 2);
        entity_.addHp(healing + getImproveValue(healing));
    }
};

/// Over as soon as it has worked.
class InstantBuff : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool onTick() override {
        work();
        return true;
    }
    virtual void work() = 0;
};

class AddManaView : public InstantBuff {
    using InstantBuff::InstantBuff;
    void work() override {
        double gain = std::ceil(getFormulaValue(entity_.manager.info.getMp(entity_)));
        entity_.mainSkill.addMp(gain + getImproveValue(gain));
    }
};

class RejuvenationView : public InstantBuff {
    using InstantBuff::InstantBuff;
    void work() override { entity_.addHp(getFormulaValue(entity_.getMaxHp())); }
};

/// Heals the caster by a part of the damage that it has done.
class SuckBloodView : public InstantBuff {
    using InstantBuff::InstantBuff;
    void work() override {
        if (source_.caster && source_.damage > 0) source_.caster->addHp(getFormulaValue(*source_.damage));
    }
};

/// The caster pays with its own blood.
class HpDamageView : public InstantBuff {
    using InstantBuff::InstantBuff;
    void work() override {
        double price = getFormulaValue(entity_.getMaxHp(), 2);
        if (!source_.caster || price <= 0) return;
        source_.caster->hurt(price);
        entity_.hurt(getFormulaValue(price));
    }
};

class DisperseBuffView : public InstantBuff {
public:
    DisperseBuffView(BaseEntity& entity, const BuffSource& source, bool debuffs)
        : InstantBuff(entity, source)
        , debuffs_(debuffs) {}

private:
    void work() override {
        if (debuffs_)
            entity_.buffEntity().disDeBuff();
        else
            entity_.buffEntity().disBuff();
    }
    bool debuffs_;
};

/// Who is chained shares the wounds of the others.
class ChainView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool isChain() const override { return true; }
    void chainDamage(BaseEntity& source, double damage) override {
        if (&source == &entity_) return;
        double share = std::ceil(getFormulaValue(damage));
        entity_.hurt(share);
        damageMeters(share);
    }
};

/// The caster takes a part of the damage that is meant for others of its side.
class LinkingView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool isQuiet() const override { return true; }
    double damageTransferRate(BaseEntity& target, BaseEntity& attacker, const Formula& formula,
                              int skillLevel) override {
        BaseEntity* caster = source_.caster;
        if (!caster || &target == caster) return 1;
        double taken = getFormulaValue(1, 2), lost = getFormulaValue(taken);
        caster->hurt(damageTo(*caster, attacker, formula, skillLevel) * taken * (1 - lost));
        entity_.hero.view().playBuff(*this);
        return 1 - taken;
    }
    static double damageTo(BaseEntity& target, BaseEntity& attacker, const Formula& formula, int skillLevel) {
        switch (formula.formulaType) {
        case FORMULA_TYPE_PHYSICAL:
            return FormulaDM::physicalDamage(skillLevel, attacker, target, formula, false);
        case FORMULA_TYPE_MAGIC: return FormulaDM::magicDamage(skillLevel, attacker, target, formula, false);
        case FORMULA_TYPE_BOTH:
            return FormulaDM::phyAndMagicDamage(skillLevel, attacker, target, formula, false).physical;
        default: throw BattleError("公式类型错误:formulaType = " + std::to_string(formula.formulaType));
        }
    }
};

/// Takes damage until it breaks. A share makes it as large as the first hit that it meets.
class MagicShieldView : public BuffMovie {
public:
    MagicShieldView(BaseEntity& entity, const BuffSource& source, FormulaType type)
        : BuffMovie(entity, source)
        , type_(type) {}

private:
    void update(const BuffSource& source) override {
        BuffMovie::update(source);
        capacity_.reset();
    }
    double absorbDamage(double damage, FormulaType kind) override {
        if (type_ != FORMULA_TYPE_BOTH && type_ != kind) return 0;
        if (!capacity_) {
            double size = getFormulaValue(damage);
            capacity_ = size + getImproveValue(size);
        }
        double absorbed = std::max(0.0, std::min(*capacity_, damage));
        if (*capacity_ > 0) *capacity_ -= damage;
        if (absorbed > 0) entity_.hero.view().showLabel("xishou");
        return absorbed;
    }
    bool onTick() override { return reduceTime() || (capacity_ && *capacity_ <= 0); }

    FormulaType type_;
    std::optional<double> capacity_;
};

class RebirthView : public BuffMovie {
    using BuffMovie::BuffMovie;
    bool canRelive() const override { return !used_; }
    double relive(double maxHp) override {
        return std::exchange(used_, true) ? 0 : std::ceil(getFormulaValue(maxHp));
    }
    bool used_ = false;
};

/// Grows stronger with each of its side that falls.
class DeathForAttackView : public BuffMovie {
public:
    DeathForAttackView(BaseEntity& entity, const BuffSource& source, Attribute type = Attribute::attack)
        : BuffMovie(entity, source)
        , type_(type) {}

protected:
    int fallen() const {
        return static_cast<int>(
            entity_.manager.getAllEntity(entity_, true, false, {Figure::State::Die}).size());
    }
    double buffAddition(double base, Attribute kind) override {
        if (kind != type_) return 0;
        dieCount_ = fallen();
        return getFormulaValue(base) * dieCount_;
    }
    void deathForBuff() override {
        if (fallen() > dieCount_ && !std::exchange(shown_, true)) entity_.hero.view().playBuff(*this);
    }

    int dieCount_ = 0;

private:
    bool isQuiet() const override { return true; }

    Attribute type_;
    bool shown_ = false; ///< at the first death only
};

class DeathForHpView : public DeathForAttackView {
public:
    DeathForHpView(BaseEntity& entity, const BuffSource& source)
        : DeathForAttackView(entity, source, Attribute::maxHp) {}

private:
    void deathForBuff() override {
        int more = fallen() - dieCount_;
        if (more <= 0) return;
        DeathForAttackView::deathForBuff();
        entity_.updateHp(false);
        entity_.addHp(more * getFormulaValue(1));
    }
};

/// A ghost appears before its victim and strikes again and again.
class SummonView : public BuffMovie {
    using BuffMovie::BuffMovie;

    bool onTick() override {
        TimeUtil& clock = entity_.manager.clock;
        if (!called_) {
            called_ = true;
            double seconds = Movements::length(extendEffect(), "strike", "start");
            coming_ = clock.delay(seconds, [this] { appeared_ = true; });
        }
        if (!appeared_) return false;
        if (pause_-- == 0) {
            pause_ = getTimeValue(2);
            entity_.hero.view().playBuff(*this);
            std::erase_if(blows_, [](const Timer& blow) { return !blow.pending(); });
            blows_.push_back(clock.delay(Movements::length("hero", "attack"), [this] { strike(); }));
        }
        return reduceTime();
    }
    void strike() {
        double damage = getFormulaValue(1);
        entity_.hero.addSkillEffect("skill_hit", entity_.direction());
        entity_.hurt(damage);
        damageMeters(damage);
        if (source_.caster) source_.caster->mainSkill.killMp(entity_);
    }
    void pause() override {
        coming_.pause();
        for (Timer& blow : blows_) blow.pause();
    }
    void resume() override {
        coming_.resume();
        for (Timer& blow : blows_) blow.resume();
    }
    void stop() override {
        coming_.stop();
        blows_.clear();
    }

    Timer coming_;
    std::vector<Timer> blows_; ///< one may begin before the last has struck
    int pause_ = 0;            ///< ticks until the next blow
    bool called_ = false;
    bool appeared_ = false;
};

/// Bolts strike its victim, fewer when there are many victims; the last may be stronger.
class ThunderboltView : public BuffMovie {
public:
    ThunderboltView(BaseEntity& entity, const BuffSource& source)
        : BuffMovie(entity, source)
        , dt_(getTimeValue(2) / 10.0) {
        size_t enemies = source.caster ? source.caster->manager.getAllEntity(*source.caster, false).size() : 1;
        bolts_ = 6.0 / static_cast<double>(std::max<size_t>(1, enemies));
    }

private:
    bool onTick() override {
        if (!skill_ && !over_) prepare();
        return over_;
    }
    void prepare() {
        BaseEntity* caster = source_.caster;
        // The buff names the bolt's skill where others name a formula.
        const Skill* bolt = SkillDM::getData(source_.buff->effectFormulaA);
        if (!bolt) throw BattleError("天雷技能不存在", source_.buff->buffName);
        if (!caster) {
            over_ = true;
            return;
        }
        skill_ = &caster->skills.conjure(*bolt, *source_.skill);
        fire();
    }
    void fire() {
        if (bolts_ <= 0) {
            over_ = true;
            return strike(lastFactor());
        }
        --bolts_;
        strike(1);
        timer_ = entity_.manager.clock.delay(dt_, [this] { fire(); });
    }
    void strike(double factor) { make<HeroSkill>(*source_.caster, *skill_, &entity_)->start(factor); }
    double lastFactor() const {
        if (!improvement_) return 1;
        double chance = improvement_->getFormulaValue(100, 2);
        return chance <= 0 || entity_.dice().happens(chance) ? 1 + improvement_->getFormulaValue(1, 1) : 1;
    }
    void pause() override { timer_.pause(); }
    void resume() override { timer_.resume(); }
    void stop() override { timer_.stop(); }

    const FighterSkill* skill_ = nullptr;
    Timer timer_;
    double dt_;    ///< seconds between them
    double bolts_; ///< still to come before the last
    bool over_ = false;
};

} // namespace

Ref<BuffMovie> createWorking(BaseEntity& entity, const BuffSource& source) {
    const Buff& buff = *source.buff;
    if (buff.buffType == BUFF_TYPE_BUFF) {
        switch (buff.bufEffect) {
        case BuffEffect::Revive: return make<ReviveView>(entity, source);
        case BuffEffect::Link: return make<LinkingView>(entity, source);
        case BuffEffect::BlowShield: return make<MagicShieldView>(entity, source, FORMULA_TYPE_PHYSICAL);
        case BuffEffect::SpellShield: return make<MagicShieldView>(entity, source, FORMULA_TYPE_MAGIC);
        case BuffEffect::Shield: return make<MagicShieldView>(entity, source, FORMULA_TYPE_BOTH);
        case BuffEffect::HpForFallen: return make<DeathForHpView>(entity, source);
        case BuffEffect::Rebirth: return make<RebirthView>(entity, source);
        case BuffEffect::AttackForFallen: return make<DeathForAttackView>(entity, source);
        default: return {};
        }
    }
    if (buff.buffType == BUFF_TYPE_DEBUFF) {
        switch (buff.debufEffect) {
        case DebuffEffect::Bleed: return make<BleedView>(entity, source);
        case DebuffEffect::Poison: return make<PoisonView>(entity, source);
        case DebuffEffect::Fire: return make<FiringView>(entity, source);
        default: return {};
        }
    }
    switch (buff.magicEffect) {
    case MagicEffect::DispelEnemy:
    case MagicEffect::DispelBuffs: return make<DisperseBuffView>(entity, source, false);
    case MagicEffect::DispelDebuffs: return make<DisperseBuffView>(entity, source, true);
    case MagicEffect::Heal: return make<RejuvenationView>(entity, source);
    case MagicEffect::SuckBlood: return make<SuckBloodView>(entity, source);
    case MagicEffect::Summon: return make<SummonView>(entity, source);
    case MagicEffect::Chain: return make<ChainView>(entity, source);
    case MagicEffect::AddMana: return make<AddManaView>(entity, source);
    case MagicEffect::Thunderbolt: return make<ThunderboltView>(entity, source);
    case MagicEffect::BloodPrice: return make<HpDamageView>(entity, source);
    default: return {};
    }
}
