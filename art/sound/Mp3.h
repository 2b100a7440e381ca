#pragma once
#include "art/sound/Score.h"

// Writes a sound as mp3. A loop comes back from the decoder to the sample as long as it was, without a seam.
void saveMp3(const std::string& file, const Sound& sound);
