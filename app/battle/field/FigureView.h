#pragma once

#include <string>

class BuffMovie;
struct Buff;

/// What shows a fighter's figure. The rules tell it of everything that happens at a moment, and nothing that it
/// does comes back to them: a battle is the same with and without pictures. What lasts (position, facing,
/// order, size, shade, hit points) it reads from the fighter on each step.
///
/// All of it may be left out; this one shows nothing.
class FigureView {
public:
    virtual ~FigureView() = default;

    virtual void play(const std::string& /*movement*/, bool /*loop*/, double /*speed*/) {}
    /// A skill's own figure stands in until `endSkill`.
    virtual void playSkill(const std::string& /*actor*/, double /*speed*/) {}
    virtual void endSkill() {}
    /// The movement holds where it is.
    virtual void stop() {}
    /// Of the figure and, as a rule, of the effects on it.
    virtual void pause(bool /*effectsToo*/) {}
    virtual void resume() {}

    /// Once, before the figure.
    virtual void addSkillEffect(const std::string& /*effect*/, int /*direction*/) {}
    /// Behind the figure, until it steps aside or the effects are cleared.
    virtual void addLastSkill(const std::string& /*effect*/) {}
    virtual void removeLastSkill() {}
    virtual void clearEffects() {}
    /// Dust where it lands from a jump.
    virtual void land() {}
    virtual void knockUp() {}
    virtual void revive() {}
    /// A dead one leaves the field.
    virtual void fadeOut() {}

    /// Numbers and words that rise from the figure. Hit points below 0 are a wound.
    virtual void showHp(double /*change*/, bool /*crit*/) {}
    virtual void showMana(double /*gain*/) {}
    virtual void showKillMana(double /*gain*/) {}
    virtual void showLabel(const std::string& /*name*/) {}
    /// A skill has left this many buffs, the first of them this one.
    virtual void showBuffText(const Buff& /*first*/, size_t /*count*/) {}

    /// What a buff shows, and when it is seen at work.
    virtual void addBuff(const BuffMovie& /*buff*/) {}
    virtual void removeBuff(const BuffMovie& /*buff*/) {}
    virtual void playBuff(const BuffMovie& /*buff*/) {}
};
