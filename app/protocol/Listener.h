#pragma once

#include "shell/Owner.h"

#include <any>
#include <concepts>
#include <functional>

/// A callback for something that comes later. Given with a node, `{this, [this] { showHeroes(); }}`, it ends
/// with that node; a function alone is called in any case. Who has no use for the arguments leaves them out.
template<class... Arguments>
class Listener {
    template<class Function>
    static constexpr bool takesAll = std::invocable<Function, Arguments...>;

public:
    Listener() = default;
    template<class Function>
    requires(takesAll<Function> || std::invocable<Function>) Listener(Function function)
        : function_(fitted(std::move(function))) {}
    template<class Function>
    requires(takesAll<Function> || std::invocable<Function>) Listener(const Owner& owner, Function function)
        : owner_(owner)
        , function_(fitted(std::move(function))) {}

    explicit operator bool() const { return function_ != nullptr; }
    /// Whether whoever waits for the call is still there.
    bool awaited() const { return function_ && owner_.present(); }
    void operator()(Arguments... arguments) const {
        if (awaited()) function_(arguments...);
    }

    /// What the call is about; see `about`.
    std::any subject;

private:
    template<class Function>
    static std::function<void(Arguments...)> fitted(Function function) {
        if constexpr (takesAll<Function>) {
            return function;
        } else {
            // Without anybody to hear, there is still nobody.
            if constexpr (std::same_as<Function, Listener<>>)
                if (!function) return {};
            return [function = std::move(function)](const Arguments&...) mutable { function(); };
        }
    }

    Owner owner_ = Owner::program();
    std::function<void(Arguments...)> function_;
};

/// For a request about something that its answer changes, a battle for instance: the rules that apply the
/// answer get it by `Request::about`.
inline Listener<> about(std::any subject, Listener<> listener) {
    listener.subject = std::move(subject);
    return listener;
}
