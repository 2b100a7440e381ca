#pragma once

#include <string>

/// How long the figures' movements last. Battles are timed by them, so they are known without a picture.
namespace Movements {

/// In seconds at normal speed. Figures without lengths of their own have those of their kind: "hero", "dummy",
/// "skill", "stages", "strike". 0 for a movement that they lack.
double length(const std::string& figure, const std::string& kind, const std::string& movement);
double length(const std::string& kind, const std::string& movement);
/// To the hundredth of a second.
double atSpeed(double length, double speed);

} // namespace Movements
