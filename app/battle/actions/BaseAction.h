#pragma once

#include "engine/world/Geometry.h"
#include "engine/world/Ref.h"

#include <functional>

class BaseEntity;

/// What a fighter does at present, one thing at a time. At its end the fighter chooses anew.
class BaseAction : public RefCounted {
public:
    explicit BaseAction(BaseEntity& entity)
        : entity_(entity) {}

    virtual void start() = 0;
    virtual void pause() {}
    virtual void resume() {}
    /// Ends it before its time.
    virtual void stop() {}

    /// A blow wants to break it: true when it has ended by that.
    virtual bool interrupt() { return false; }
    /// Nothing can hurt the fighter now.
    virtual bool isGodTime() const { return false; }
    /// The fighter's buffs aren't shown meanwhile.
    virtual bool hidesBuffs() const { return false; }

protected:
    /// The fighter goes there. What it would do on arrival is void once it does something else.
    void moveTo(Vec2 position, double seconds, std::function<void()> arrived);

    BaseEntity& entity_;
};
