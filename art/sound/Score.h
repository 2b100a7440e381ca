#pragma once
#include <string>
#include <vector>

// Music as text. A piece begins with its name and how it is played, then one line for each voice:
//
//     piece main  tempo 60  key D4  beats 4  room 0.3  loop
//     phrase rise = 1 2 3 5 | 6--- |
//     zither 0.8 left  : {rise} {rise}*2
//     drum   0.5       : 1! 0 1? 0 |
//
// Numbers are the steps of the scale, 0 is a rest; ' lifts a note by an octave and , lowers it, # and b before
// it by half a step. After it: - lasts a beat longer, _ half as long, . half as long again; ! is strong, ?
// soft, ~ repeats it fast. 1+5 sound together, 1>5 glides. What stands in ( ) shares the time of one note.
// @1 to @9 before a note say how loud the voice is there, @7 as usual; between two of them it changes evenly,
// two side by side are a leap. Bars are counted where "beats" is given. The file res/scores/sounds.txt holds
// all short sounds.
struct Voice {
    std::string instrument;
    double volume = 0.8, pan = 0; // -1 left, 1 right
    std::string notes;
};

struct Piece {
    std::string name;
    double tempo = 600, key = 293.66; // beats a minute: without it one lasts a tenth of a second; Hz of step 1
    double beats = 0;                 // of a bar; 0: free
    double room = 0.2;                // how much the hall answers
    double ring = 0.8;                // seconds that a short sound may go on after its last note
    double level = 0;                 // dB louder than usual, on a laptop as elsewhere
    bool loop = false;
    std::vector<Voice> voices;
    std::string text; // as written, to know when it has changed
};

std::vector<Piece> readScore(const std::string& file);

struct Sound {
    std::vector<double> left, right; // 44100 a second
    bool loop = false;
};
Sound perform(const Piece& piece);
