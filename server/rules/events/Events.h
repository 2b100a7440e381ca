#pragma once

#include "server/World.h"

/// The events that run in a lord's world, as `home/events.json` plans them: some begin with the lord, others
/// anew each month. None goes while it still owes him something.
namespace Events {

/// For a lord who has just come.
void begin(World& world);
/// At each midnight, before the new day's login counts.
void turnDay(World& world);
/// Once for a world that an earlier version has kept: gives back what went too early or was never to be had.
void restore(World& world);

/// The entry that the client is told of, by its "activityId" or "festivalId"; absent when it isn't running.
Value running(World& world, const Value& id);

} // namespace Events
