#pragma once

#include <functional>
#include <memory>

/// What belongs to one login: the state of every module, made on first use, gone when the next login begins.
namespace Session {

/// Starts a login with nothing left of the one before: its state ends in the reverse order of making, its
/// listeners and timers with it.
void begin();
/// Grows with each login: an answer that comes late can tell that it belongs to an earlier one.
int number();

/// Runs when this login ends, in the reverse order of asking.
void whenOver(std::function<void()> end);

int newSlot();
void* find(int slot);
void* keep(int slot, std::shared_ptr<void> state);

} // namespace Session

/// The login's own instance of a plain struct: `session<Shops>().coins`. Ask again rather than keep the
/// reference.
template<class State>
State& session() {
    static const int slot = Session::newSlot();
    void* state = Session::find(slot);
    if (!state) state = Session::keep(slot, std::make_shared<State>());
    return *static_cast<State*>(state);
}
