#include "shell/Session.h"

#include <utility>
#include <vector>

namespace {

struct State {
    std::vector<std::shared_ptr<void>> slots;
    /// What ends the login, last first.
    std::vector<std::function<void()>> ends;
    int number = 1;
};

/// Outlives everything that might still ask when the program ends.
State& state() {
    static State& theState = *new State;
    return theState;
}

} // namespace

void Session::begin() {
    while (!state().ends.empty()) {
        auto end = std::move(state().ends.back());
        state().ends.pop_back();
        end();
    }
    ++state().number;
}

int Session::number() {
    return state().number;
}

void Session::whenOver(std::function<void()> end) {
    state().ends.push_back(std::move(end));
}

int Session::newSlot() {
    state().slots.emplace_back();
    return static_cast<int>(state().slots.size()) - 1;
}

void* Session::find(int slot) {
    return state().slots[static_cast<size_t>(slot)].get();
}

void* Session::keep(int slot, std::shared_ptr<void> made) {
    auto place = static_cast<size_t>(slot);
    whenOver([place] { std::exchange(state().slots[place], nullptr); });
    state().slots[place] = std::move(made);
    return state().slots[place].get();
}
