#pragma once

#include "kit/Interlude.h"

class Armature;

/// An encounter turns up in the middle of the screen, then flies to the button under which it can be found.
class NewTriggerView : public Interlude {
public:
    /// {type, x, y}: the kind of encounter, and where the button is on the screen.
    explicit NewTriggerView(const Value& data);

private:
    void appear(int64_t type);
    void playOnce(const Ref<Armature>& effect, Vec2 place, std::function<void()> done);
    void fly(Armature* sign);
    void sparkle();

    Vec2 button_;
};
