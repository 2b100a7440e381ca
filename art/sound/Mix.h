#pragma once
#include "art/sound/Score.h"

#include <utility>

// From single voices to what comes out of the loudspeaker. Loops are treated as rings: what rings on at their
// end is heard at their beginning.
namespace mix {

// Each voice with its place between left and right. `loop`: length of a loop in seconds, or 0.
void blend(Sound& sound, const std::vector<std::pair<std::vector<double>, double>>& voices, double loop);
void hall(Sound& sound, double amount);
void damp(Sound& sound, double length, double ring); // lets what still sounds after `length` seconds die away
// Brings it to the loudness of all others (`level` dB above), keeps peaks below the top, cuts silence off.
void master(Sound& sound, double level);

// As ears weigh it, in dB; of a short sound the loudest moment counts.
double loudness(const Sound& sound);

} // namespace mix
