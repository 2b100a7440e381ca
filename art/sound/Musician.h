#pragma once
#include "art/Random.h"
#include "art/sound/Score.h"
#include "art/sound/Tone.h"

// Reads one voice of a piece and plays it as people do: leaning on the first beat, never quite together nor
// quite even.
class Musician {
public:
    Musician(const Piece& piece, const Voice& voice);

    Wave play();
    double length() const; // seconds, once played

private:
    struct Marks { // what stands after a pitch, in any order
        double beats = 1, force = 0.7;
        bool fast = false;
    };
    struct Swell { // how loud it is at a beat; between two of them it changes evenly
        double beat, force;
    };

    [[noreturn]] void fail(const std::string& what) const;
    bool skip(); // to what comes next; false at the end
    char next() const;

    void bar();
    void swell();
    void group();
    void note(double unit);
    double pitch();
    Marks marks();
    double swelled(double start) const;

    const Piece& piece_;
    const Voice& voice_;
    Random random_;
    std::vector<Note> notes_;
    std::vector<Swell> swells_;
    size_t at_ = 0;
    double beat_ = 0, barStart_ = 0;
};
