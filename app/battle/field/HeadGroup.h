#pragma once

class ManualHeroEntity;

/// The buttons with which the player casts the main skills of a lane: the front fighter's and the rear's. They
/// read from the fighters what they show.
class HeadGroup {
public:
    virtual ~HeadGroup() = default;

    virtual void setEntity(ManualHeroEntity& entity, bool front) = 0;
    /// The rear has taken the place of its fallen front.
    virtual void exchange() = 0;
    virtual void setEnabled(bool enabled) = 0;
    /// Shown while a wave is fought.
    virtual void show(bool shown) = 0;
};
