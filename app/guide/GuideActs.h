#pragma once

#include "engine/services/Value.h"

#include <string>

/// What a lesson does besides words and taps.
namespace GuideActs {

/// By its name in the script. An unknown one does nothing.
void run(const std::string& name, const Value& param, int lesson);

/// Shows the roster with a hero before all others: he stands too far down in it. Lessons give his portrait,
/// those of older updates his name.
void bringForward(const std::string& portraitOrName);

/// The portrait of the best hero who could still join the lineup that is being made, of those in sight if there
/// are any; empty when there is nobody, or no place.
std::string freeHero();

} // namespace GuideActs
