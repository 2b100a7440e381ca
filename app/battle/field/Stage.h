#pragma once

#include "battle/field/FigureView.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

class BaseEntity;
struct SkillAsset;

/// What shows a battle: its field, its sounds and, through `FigureView`, its fighters. As there, the rules only
/// tell, and all of it may be left out.
class Stage {
public:
    virtual ~Stage() = default;

    /// A fighter comes to the field, off its edge at first. The stage keeps whatever shows it until it leaves.
    virtual FigureView* enter(const BaseEntity& /*entity*/) { return nullptr; }
    virtual void leave(const BaseEntity& /*entity*/) {}

    virtual void shake() {}
    /// Everything but a caster lies in the dark; fighters tell by `Figure::dark`.
    virtual void showMask(bool /*on*/) {}
    /// The limit has run out.
    virtual void showTimeUp() {}

    // Of divine weapons: a banner and, when it has unrolled, `callback`; lines of speed; a closer look; a flash
    // and a long shake at the blow.
    virtual void playBisha(const std::function<void()>& /*callback*/) {}
    virtual void playSuduxian(bool /*on*/) {}
    virtual void scaleScene(bool /*near*/) {}
    virtual void playShanbai() {}
    virtual void skillShake() {}

    /// An effect over the whole field; "ZhanShenMovie" strikes each target for itself.
    virtual void playScreenSkill(const std::string& /*effect*/, double /*speed*/, const BaseEntity& /*caster*/,
                                 const std::vector<BaseEntity*>& /*targets*/) {}
    /// Whoever is chained is linked by lines as long as `buffEntity().any(&BuffMovie::isChain)`.
    virtual void addChainEntity(const BaseEntity& /*entity*/, const SkillAsset* /*asset*/) {}
    virtual void pauseSkills() {}
    virtual void resumeSkills() {}
    virtual void stopSkills() {}

    /// A sound that is held up with its fighter; 0 for none.
    virtual int64_t playSound(const std::string& /*name*/) { return 0; }
    virtual void pauseSound(int64_t /*sound*/) {}
    virtual void resumeSound(int64_t /*sound*/) {}
    virtual void stopSound(int64_t /*sound*/) {}
};
