#pragma once

#include "shell/Owner.h"

#include <any>
#include <concepts>
#include <functional>

/// A callback for something that comes later. Given with a node, `{this, [this] { showHeroes(); }}`, it ends
/// with that node; a function alone is called in any case.
template<class... Arguments>
class Listener {
public:
    Listener() = default;
    template<std::invocable<Arguments...> Function>
    Listener(Function function)
        : function_(std::move(function)) {}
    template<std::invocable<Arguments...> Function>
    Listener(const Owner& owner, Function function)
        : owner_(owner)
        , function_(std::move(function)) {}

    explicit operator bool() const { return function_ != nullptr; }
    /// Whether whoever waits for the call is still there.
    bool awaited() const { return function_ && owner_.present(); }
    void operator()(Arguments... arguments) const {
        if (awaited()) function_(arguments...);
    }

    /// What the call is about; see `about`.
    std::any subject;

private:
    Owner owner_ = Owner::program();
    std::function<void(Arguments...)> function_;
};

/// For a request about something that its answer changes, a battle for instance: the rules that apply the
/// answer get it by `Request::about`.
inline Listener<> about(std::any subject, Listener<> listener) {
    listener.subject = std::move(subject);
    return listener;
}
