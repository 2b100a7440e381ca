#include "engine/world/Event.h"

#include "engine/world/LiveList.h"

namespace {

std::string capitals(std::string_view name) {
    std::string result(name);
    for (char& c : result)
        if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
    return result;
}

} // namespace

struct Listeners::State {
    struct Entry {
        std::string name;
        EventListener listener;
    };
    LiveList<Entry> entries;
};

Listeners::Listeners()
    : state_(std::make_shared<State>()) {}

Listeners::~Listeners() = default;

ListenerId Listeners::add(std::string_view name, EventListener listener) {
    return state_->entries.add({capitals(name), std::move(listener)});
}

void Listeners::remove(ListenerId id) {
    state_->entries.remove(id);
}

void Listeners::removeAll() {
    state_->entries.removeIf([](const State::Entry&) { return true; });
}

void Listeners::dispatch(Event& event) {
    event.name = capitals(event.name);
    // A listener may end the owner of this object.
    std::shared_ptr<State> state = state_;
    state->entries.walk([&](ListenerId, State::Entry& entry) {
        if (!event.stopped && entry.listener && entry.name == event.name) entry.listener(event);
    });
}
