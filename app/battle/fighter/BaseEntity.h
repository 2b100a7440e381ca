#pragma once

#include "battle/actions/BaseAction.h"
#include "battle/buffs/BuffEntity.h"
#include "battle/field/Figure.h"
#include "battle/fighter/FighterValues.h"
#include "battle/fighter/Foes.h"
#include "battle/fighter/MainSkill.h"
#include "battle/fighter/SkillSet.h"
#include "battle/skills/HeroSkill.h"
#include "gamedata/battle/FormulaDM.h"

#include <map>
#include <memory>
#include <vector>

class FightManager;
class HeadGroup;

/// A fighter. Whenever an action of its ends, it looks around and starts the next: a blow, a skill, a step
/// towards its opponent, a wait; and it takes what others do to it.
class BaseEntity : public FormulaFighter {
public:
    BaseEntity(FightManager& manager, const Fighter& record, int direction);
    ~BaseEntity() override;
    BaseEntity(const BaseEntity&) = delete;

    FightManager& manager;
    /// Who it is; `first` tells whether it is its lane's front.
    Fighter baseData;
    Figure hero;
    const FighterValues values;
    SkillSet skills;
    Foes foes;
    MainSkill mainSkill;

    const HeroKind& kind() const { return *baseData.hero.kind; }
    int direction() const { return hero.direction(); }
    int lane() const { return baseData.pt; }
    BuffEntity& buffEntity() { return *buffEntity_; }
    const BuffEntity& buffEntity() const { return *buffEntity_; }
    /// The player casts its main skill; others cast by themselves.
    virtual bool isManual() const { return false; }
    virtual void setCell(HeadGroup* /*group*/) {}
    /// Hit points, energy or readiness have changed.
    virtual void update() {}

    /// In battle, with all bonuses and buffs: a whole number.
    double getAttribute(Attribute attribute) override;
    int getLevel() const override { return baseData.hero.heroLv; }
    Dice& dice() override;
    double ignorePhysicalDefence(double defence) override;
    double ignoreMagicDefence(double defence) override;
    double getHp() const { return hp_; }
    double getMaxHp() const { return maxHp_; }
    void setHp(double hp);
    /// The buffs have changed the most that it can have.
    void updateHp(bool full);
    /// Begins with the hit points of its record.
    void initHp();
    /// Damage as this fighter deals it: some enemies are stronger than their attributes.
    double damageRate(double damage) const { return damage * baseData.hero.atkCof / 100; }
    /// How much longer than normal its actions take.
    double getActRate() const;
    /// Told of every change, for the bars of bosses.
    std::function<void(double change)> hpChangeCallback;

    void nextAction();
    /// Looks for opponents only in its own row.
    bool lockAtRow = false;
    void procWait(double seconds = TimeUtil::Tick);
    void rushAct(const Piece& piece, double delay, double wait);
    BaseAction* curAction() const { return curAction_.get(); }

    /// Starts the main skill of its lane if it can be cast, once in each turn.
    virtual bool canDoMainSkill();
    /// Casts now; a rear fighter jumps in for it. False when it can't.
    bool doMainskill();
    /// The front of its lane, if this is a rear fighter.
    void addMainEntity(BaseEntity& front) { mainEntity_ = &front; }
    BaseEntity* mainEntity() const { return mainEntity_; }

    /// On the field, but not fighting yet.
    void join();
    /// Out of sight behind its front; its buffs wait.
    void rest();
    /// From now on it acts, and can be hit.
    void fight();
    /// A front steps aside while its rear jumps in for a cast, and fights on when that rests again.
    void leave();
    void comeBack();
    void help();
    void helpFinish();
    /// Takes the place of its fallen front.
    void comeOn(BaseEntity& front);
    void disappear();
    enum class End { None, Win, Lose };
    void finish(End end = End::None);

    /// All that it does, with its buffs.
    void pause();
    void resume();
    void stop();
    /// Its action and movement, while its buffs go on. Without an action it resumes with the next.
    void pauseAct(bool effectsToo = true);
    void resumeAct();
    void stopAct(bool keepAction = false);
    void stopActAndWait();

    bool isGodTime() const { return curAction_ && curAction_->isGodTime(); }
    /// Rears that jump in for a cast can't be hurt.
    bool goldenBody() const { return goldenBody_; }
    void hurt(double amount, bool crit = false, int breakLevel = 0);
    void addHp(double amount);
    void die();
    /// Breaks its action off, if that lets itself be broken; else false.
    bool canInterrupt();
    void interruptSkillAct();
    void dodge();
    void immune(int formulaType);
    /// Between waves; what was gained.
    double battleHeal();
    double suck(double damage);
    void thorns(BaseEntity& attacker, double damage);
    void damageMeters(double damage) { overallDmg_ += damage; }
    double overallDmg() const { return overallDmg_; }

    /// How much of the damage of a skill it takes, where that isn't all.
    std::map<int64_t, double> skillDamageRates;
    /// A skill of its own takes effect, for as long as it strikes.
    void addHeroSkill(HeroSkill& skill);
    void clearHeroSkill();
    void defaultSkill();
    /// From the kind of battle, not from a fighter.
    void addSceneBuff(const Buff& buff);
    /// `damage` is what the hit that brought it has done.
    void addBuff(BaseEntity* caster, const Skill& skill, const Buff& buff, std::optional<double> damage = {});
    void updateController();

protected:
    virtual void setController(bool /*on*/) {}
    virtual void exchangeHeads() {}
    virtual Ref<BaseAction> createMainSkill(const FighterSkill& skill);

private:
    void procAct();
    void procMove();
    bool createAction(int number);
    bool createHelpAction();
    void setCurAction(Ref<BaseAction> action);
    void stopCurAction();
    bool inRange(const BaseEntity& enemy) const;
    void fallen();
    void relive(BuffMovie& buff);
    void breakAct(int level, std::function<void()> callback);
    double updateMaxHp();

    std::unique_ptr<BuffEntity> buffEntity_;
    Ref<BaseAction> curAction_;
    std::vector<Ref<HeroSkill>> heroSkills_;
    BaseEntity* mainEntity_ = nullptr;

    double hp_ = 0;
    double maxHp_ = 0;
    double overallDmg_ = 0;
    bool hadAct_ = false;         ///< has met an opponent: none casts before
    bool hadDoMainSkill_ = false; ///< in this turn
    bool goldenBody_ = false;
    bool isMortal_ = false; ///< performs its last gasp, and dies after it
    bool validBuff_ = true; ///< skills that hold wherever it is are still to begin: they do so once
};
