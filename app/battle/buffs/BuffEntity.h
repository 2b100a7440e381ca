#pragma once

#include "battle/buffs/BuffMovie.h"
#include "battle/buffs/SkillBuffData.h"
#include "battle/clock/TimeUtil.h"

#include <functional>
#include <vector>

/// All that acts on one fighter: its buffs, debuffs and instant effects, and what makes its skills stronger.
class BuffEntity {
public:
    explicit BuffEntity(BaseEntity& entity);
    ~BuffEntity();

    /// On the field, and off it: there its buffs only run out.
    void active();
    void rest();
    bool resting() const { return resting_; }
    void pause();
    void resume();
    /// While its fighter has stepped aside.
    void freeze(bool on);
    /// Ends everything but what lasts.
    void clear();

    /// Adds a buff, or renews the same one.
    void addView(const BuffSource& source);
    void addSkillBuff(const BuffSource& source);
    /// Other buffs of this fighter's are stronger from now on.
    void setImpBuffs(const Skill& skill, const std::vector<const Buff*>& buffs);
    void disBuff();
    void disDeBuff();

    using List = std::vector<Ref<BuffMovie>>;
    const List& buffs() const { return buffs_; }
    const List& debuffs() const { return debuffs_; }
    bool hasDebuff() const { return !debuffs_.empty(); }

    // All are asked one of `BuffMovie`'s questions in turn, each with the facts that it wants:
    //
    //     buffs.any(&BuffMovie::limitAct)
    //     buffs.sum(&BuffMovie::addDamage, damage, kind)

    bool any(auto question, auto&&... facts) const { return find(question, facts...) != nullptr; }
    /// The first that says yes, or nothing.
    BuffMovie* find(auto question, auto&&... facts) const {
        for (const auto& buff : all())
            if (std::invoke(question, *buff, facts...)) return buff.get();
        return nullptr;
    }
    double sum(auto question, auto&&... facts) const {
        double sum = 0;
        for (const auto& buff : all()) sum += std::invoke(question, *buff, facts...);
        return sum;
    }
    double product(auto question, auto&&... facts) const {
        double product = 1;
        for (const auto& buff : all()) product *= std::invoke(question, *buff, facts...);
        return product;
    }
    /// What they make of a value, each of what the one before has left.
    double changed(double value, auto question) const {
        for (const auto& buff : all()) value = std::invoke(question, *buff, value);
        return value;
    }
    /// Something has happened.
    void tell(auto news, auto&&... facts) const {
        for (const auto& buff : all()) std::invoke(news, *buff, facts...);
    }
    /// Nothing when it can't come back to life.
    BuffMovie* getReliveBuff() const { return find(&BuffMovie::canRelive); }
    /// What the buffs of its skills add to the damage of one of them.
    double damageAddition(double damage, int64_t skillId, const BaseEntity& target) const;

private:
    struct Improvement {
        int64_t buffId;
        BuffFormula formula;
    };

    /// As they are now: some that are asked or told end others, or bring new ones.
    List all() const;
    void onTick();
    void tick(List& list);
    void add(List& list, const BuffSource& source);
    void remove(List& list, const Ref<BuffMovie>& buff);
    void disperse(List& list);
    const BuffFormula* findImprovement(const Buff& buff) const;

    BaseEntity& entity_;
    List buffs_;
    List debuffs_;
    List magics_;
    std::vector<SkillBuffData> skillBuffs_;
    std::vector<Improvement> improvements_;
    Timer clock_;
    bool resting_ = true;
};
