#pragma once
#include <string>
#include <vector>

// The orchestra: every instrument is worked out from its physics or its partials, note by note.
struct Note {
    double start = 0, length = 0.5; // seconds; struck and plucked ones ring on as long as they do
    double pitch = 440, to = 440;   // Hz, at its beginning and its end
    double force = 0.7;             // 0 to 1: louder and brighter
    unsigned seed = 1;              // no two strokes are quite alike
};

using Wave = std::vector<double>;

namespace tone {
constexpr int Rate = 44100;

// Adds a note to what is there, which grows as needed. Throws on unknown names. Plucked: zither lute qin. Blown
// and bowed: flute fiddle horn choir. Struck: drum tom block clap gong smallgong cymbal bell steel. Noises:
// wind rumble crackle paper bubble crowd.
void play(const std::string& instrument, const Note& note, Wave& out);

} // namespace tone
