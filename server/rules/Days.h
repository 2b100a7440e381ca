#pragma once

#include "server/World.h"

/// Points grow back, waits get shorter, and after midnight a new day begins; also for who hasn't played.
void passTime(World& world, int64_t now);
/// What is there once a day is there again. `days` have begun since the last one that the lord saw.
void beginDay(World& world, int64_t days);
/// Tells how often coins, power and skill points can still be bought today, by the VIP level.
void limitPurchases(World& world);
