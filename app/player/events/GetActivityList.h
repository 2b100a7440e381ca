#pragma once

#include "player/events/ServerActivityBO.h"

#include <map>

/// The events as the server told of them last; one a login. Their rules are in `ServerActivityBO`.
struct GetActivityList {
    /// Applies answers; once, at the start of the program.
    static void connect();

    /// The server tells what an event holds before it tells which events are on.
    std::map<int64_t, ServerActivity> known;
    /// Seconds that are left of those that are on.
    std::map<int64_t, int64_t> running;
};
