#pragma once

#include "tests/player/LoggedIn.h"
#include "tests/support/Luck.h"

#include <functional>
#include <string>

/// A day of deeds drawn by luck. After each, the client's picture of the player must be the server's.
///
///     while (goesOn(200)) live(anyOf(deeds));
class RandomDay : public LoggedIn {
protected:
    struct Deed {
        const char* name;
        std::function<void()> act;
    };

    explicit RandomDay(uint32_t seed)
        : luck_(seed) {}

    /// Until so many deeds are done or one has gone wrong.
    bool goesOn(int deeds) const { return done_ < deeds && !HasFailure(); }
    /// When it goes wrong, it tells what was asked for last and what the player was told.
    void live(const Deed& deed);
    /// Until all is answered.
    void finish();

    int any(int first, int last) { return luck_.number(first, last); }
    template<class List>
    const auto& anyOf(const List& list) {
        return luck_.any(list);
    }

private:
    Luck luck_;
    int done_ = 0;
};
