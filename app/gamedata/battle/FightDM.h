#pragma once

/// What all battles have in common.
namespace FightDM {

// In seconds.
inline constexpr double skillDelay = 0.3; ///< after a skill, until the next action
inline constexpr double breakDealy = 1;   ///< of a fighter whose skill was interrupted
inline constexpr double pauseDelay = 0.1; ///< while another's skill holds an action up
inline constexpr double combatTime = 90;
inline constexpr double drillTime = 60; ///< in the martial field

inline constexpr int drillScore = 10; ///< for each enemy killed there

} // namespace FightDM
