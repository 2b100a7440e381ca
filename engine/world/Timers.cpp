#include "engine/world/Timers.h"

#include "engine/world/LiveList.h"
#include "engine/world/Loop.h"
#include "engine/world/Node.h"

namespace {

struct Timer {
    Node* owner;
    std::function<void()> callback;
    double interval = 0;
    bool repeats = true;
    Timers::Time time = Timers::Time::Scaled;
    double elapsed = 0;

    bool rests() const { return owner && !owner->running(); }
};

/// Never destroyed, since nodes may be freed until the very end of the program.
LiveList<Timer>& timers = *new LiveList<Timer>;
LiveList<Timer>& updates = *new LiveList<Timer>;

} // namespace

int64_t Timers::add(Node* owner, double seconds, bool repeats, std::function<void()> callback, Time time) {
    // Nothing fires more than once a step, and what was missed isn't made up for.
    double interval = std::max(seconds, Loop::Step);
    return timers.add({owner, std::move(callback), interval, repeats, time});
}

int64_t Timers::addUpdate(Node* owner, std::function<void()> callback) {
    return updates.add({owner, std::move(callback)});
}

void Timers::stop(int64_t id) {
    timers.remove(id);
    updates.remove(id);
}

void Timers::stopAll(const Node* owner) {
    auto owned = [owner](const Timer& timer) { return timer.owner == owner; };
    timers.removeIf(owned);
    updates.removeIf(owned);
}

void Timers::runTimers() {
    timers.walk([](int64_t id, Timer& timer) {
        if (timer.rests()) return;
        timer.elapsed += timer.time == Time::Wall ? Loop::Step / Loop::timeScale() : Loop::Step;
        if (timer.elapsed < timer.interval - Loop::Tolerance) return;
        timer.elapsed -= timer.interval;
        if (!timer.repeats) timers.remove(id);
        Loop::guard(timer.callback);
    });
}

void Timers::runUpdates() {
    updates.walk([](int64_t, Timer& update) {
        if (!update.rests()) Loop::guard(update.callback);
    });
}
