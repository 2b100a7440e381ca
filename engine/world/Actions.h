#pragma once

#include "engine/world/Action.h"

#include <memory>
#include <optional>

/// The actions that run, in the order in which they were started.
namespace Actions {

/// What the parts of a running action know about it.
struct Run {
    Node* node;
    bool begun = false;
    bool paused = false;
    bool stopped = false;

    /// True when a part has stopped, paused or taken out of the scene the very action that it belongs to.
    bool halted() const;
};

int64_t start(Node* node, const Action& action);
void stop(int64_t id);
void stopAll(const Node* node);
void setPaused(const Node* node, bool paused);
void advance();
/// Puts what was set going since then where it starts from, or it would be seen elsewhere for a frame.
void begin();

} // namespace Actions

/// One run of an action or a part of it, with its progress.
class ActionPlay {
public:
    virtual ~ActionPlay() = default;
    /// Moves on by some seconds. Done, it gives the time that is left over for the next part.
    virtual std::optional<double> advance(Actions::Run& run, double seconds) = 0;
};

class Action::Spec {
public:
    std::function<std::unique_ptr<ActionPlay>()> play;
};
