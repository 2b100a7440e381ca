#pragma once

#include "engine/services/Value.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Node;

/// Something that a node tells its listeners, by name: `{.name = "onItemClicked", .data = ...}`.
struct Event {
    std::string name;
    Value data = {};
    /// The node that dispatched it.
    Node* target = nullptr;
    bool stopped = false;

    /// No further listener hears it.
    void stop() { stopped = true; }
};

using EventListener = std::function<void(Event&)>;
using ListenerId = int64_t;

/// Listeners by name; names compare without case. Removing and adding during a dispatch is safe: what was
/// removed is not called any more, what was added hears the next event.
class Listeners {
public:
    Listeners();
    ~Listeners();
    ListenerId add(std::string_view name, EventListener listener);
    void remove(ListenerId id);
    void removeAll();
    /// The event's name reaches the listeners in capitals.
    void dispatch(Event& event);

private:
    struct State;
    std::shared_ptr<State> state_;
};
