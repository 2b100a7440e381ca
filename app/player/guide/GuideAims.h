#pragma once

#include "engine/services/Value.h"

/// What lessons lead to.
namespace GuideAims {

/// Whether there is nothing left to do: {"won": 101} a stage, {"hero": 20} to get a hero, {"call": 23} to call
/// one by his souls, {"chest": 104} to open a stage's chest, {"equipment": 1} to upgrade a hero's piece,
/// {"suit": 1} to promote his whole suit, {"destiny": 1} to raise his destiny, {"signIn": 1} to sign in today.
/// Of several, all. Never without an aim.
bool isReached(const Value& aim);

} // namespace GuideAims
