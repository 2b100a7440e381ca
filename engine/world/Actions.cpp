#include "engine/world/Actions.h"

#include "engine/world/Action.h"
#include "engine/world/LiveList.h"
#include "engine/world/Loop.h"
#include "engine/world/Node.h"

namespace {

struct Entry {
    Actions::Run run;
    std::unique_ptr<ActionPlay> play;
};

/// Never destroyed, since nodes may be freed until the very end of the program.
LiveList<Entry>& entries = *new LiveList<Entry>;

void advance(int64_t id, Entry& entry, double seconds) {
    if (entry.run.halted()) return;
    entry.run.begun = true;
    if (entry.play->advance(entry.run, seconds)) entries.remove(id);
}

} // namespace

bool Actions::Run::halted() const {
    return stopped || paused || !node->running();
}

int64_t Actions::start(Node* node, const Action& action) {
    return entries.add({{node}, action.spec().play()});
}

void Actions::stop(int64_t id) {
    if (Entry* entry = entries.find(id)) entry->run.stopped = true;
    entries.remove(id);
}

void Actions::stopAll(const Node* node) {
    entries.removeIf([node](Entry& entry) {
        if (entry.run.node != node) return false;
        entry.run.stopped = true;
        return true;
    });
}

void Actions::setPaused(const Node* node, bool paused) {
    entries.walk([&](int64_t, Entry& entry) {
        if (entry.run.node == node) entry.run.paused = paused;
    });
}

void Actions::advance() {
    entries.walk([](int64_t id, Entry& entry) { ::advance(id, entry, entry.run.begun ? Loop::Step : 0); });
}

void Actions::begin() {
    entries.walk([](int64_t id, Entry& entry) {
        if (!entry.run.begun) ::advance(id, entry, 0);
    });
}
