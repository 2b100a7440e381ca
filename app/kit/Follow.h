#pragma once

#include "engine/world/Node.h"

#include <optional>
#include <utility>

/// How a page stays right while it lies open: it says what it shows, and how to draw that. It is drawn at once,
/// and anew each time that `tell` says something else, whatever the reason: a deed, an answer, a payment, a new
/// day.
///
///     auto* left = add<Label>("", FONTS_SIZE_MEDIUM);
///     follow(
///         left, [] { return session<Ring>().count; },
///         [left](int count) { left->setText(std::to_string(count)); });
///
/// `tell` runs at each step, so it only reads what the client has. As long as it says the same nothing is
/// touched: no flash, and what the player has typed, chosen or scrolled to is still there. So follow apart what
/// changes apart.
template<class Tell, class Draw>
void follow(Node* on, Tell tell, Draw draw) {
    auto look = [tell = std::move(tell), draw = std::move(draw),
                 shown = std::optional<std::decay_t<decltype(tell())>>()]() mutable {
        auto now = tell();
        if (shown == now) return;
        shown = now;
        draw(std::as_const(now));
    };
    look();
    on->everyStep(std::move(look));
}
