#include "battle/actions/AttackAct.h"

#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/battle/FightDM.h"
#include "gamedata/heroes/HeroKind.h"

AttackAct::AttackAct(BaseEntity& entity, const FighterSkill& skill)
    : BaseAction(entity)
    , skill_(skill)
    , delayTimeValue_(FightDM::skillDelay) {}

void AttackAct::start() {
    TimeUtil& clock = entity_.manager.clock;
    const Skill& data = skill_.data;
    broken_ = false;
    double rate = entity_.getActRate();
    breakTime_.emplace(clock, data.breakTime * rate);
    entity_.hero.forward();
    if (skill_.asset) sound_ = entity_.manager.stage.playSound(skill_.asset->sound);

    double interval = entity_.kind().interval;
    if (interval < data.skillTime) interval = data.skillTime + delayTimeValue_;
    act(data.skillTime * rate);
    actTimer_ = clock.delay(data.actTime * rate, [this] { strike(); });
    waitTimer_ = clock.delay(interval * rate, [this] { completed(); });
    if (data.godTime2 > data.godTime && data.godTime2 <= data.skillTime)
        godStarter_ = clock.delay(data.godTime * rate, [this, span = (data.godTime2 - data.godTime) * rate] {
            godTime_.emplace(entity_.manager.clock, span);
        });
}

void AttackAct::act(double seconds) {
    entity_.hero.attack(seconds, [&hero = entity_.hero] { hero.wait(); });
}

void AttackAct::strike() {
    entity_.mainSkill.actMp();
    if (!entity_.hero.alive()) return;
    continueAction();
    make<HeroSkill>(entity_, skill_)->start();
}

void AttackAct::completed() {
    entity_.nextAction();
}

bool AttackAct::interrupt() {
    if (!entity_.hero.alive() || isGodTime() || broken_ || !breakTime_ || breakTime_->getTime() <= 0)
        return false;
    entity_.clearHeroSkill();
    delayTimer_.stop();
    enum Reaction { Ends = 0, Restarts = 1, Falters = 2 };
    TimeUtil& clock = entity_.manager.clock;
    switch (skill_.data.beBreak) {
    case Restarts:
        broken_ = true;
        entity_.stopAct(true);
        stopTimers();
        entity_.manager.stage.stopSound(sound_); // It begins anew, too.
        delayTimer_ = clock.delay(FightDM::pauseDelay, [this] { restart(); });
        return false;
    case Falters:
        broken_ = true;
        entity_.pauseAct(false);
        delayTimer_ = clock.delay(FightDM::pauseDelay, [this] { entity_.resumeAct(); });
        return false;
    default: entity_.stopAct(); return true;
    }
}

template<class Change>
void AttackAct::forTimers(Change change) {
    for (Timer* timer : {&actTimer_, &waitTimer_, &delayTimer_, &godStarter_}) change(*timer);
    for (auto* span : {&breakTime_, &godTime_})
        if (*span) change(**span);
}

void AttackAct::pause() {
    forTimers([](auto& timer) { timer.pause(); });
    entity_.manager.stage.pauseSound(sound_);
}

void AttackAct::resume() {
    forTimers([](auto& timer) { timer.resume(); });
    entity_.manager.stage.resumeSound(sound_);
}

void AttackAct::stopTimers() {
    for (Timer* timer : {&actTimer_, &waitTimer_, &delayTimer_, &godStarter_}) timer->stop();
    breakTime_.reset();
    godTime_.reset();
}

void AttackAct::stop() {
    entity_.manager.stage.stopSound(sound_);
    stopTimers();
}
