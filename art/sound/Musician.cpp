#include "art/sound/Musician.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

Musician::Musician(const Piece& piece, const Voice& voice)
    : piece_(piece)
    , voice_(voice)
    , random_(piece.name + voice.instrument + voice.notes) {}

Wave Musician::play() {
    while (skip()) switch (next()) {
        case '|': bar(); break;
        case '@': swell(); break;
        case '(': group(); break;
        default: note(1);
        }
    Wave wave;
    for (Note& n : notes_) {
        n.force = std::clamp(n.force * swelled(n.start), 0.05, 1.0);
        tone::play(voice_.instrument, n, wave);
    }
    return wave;
}

double Musician::length() const {
    return beat_ * 60 / piece_.tempo;
}

void Musician::fail(const std::string& what) const {
    throw std::runtime_error(piece_.name + ", " + voice_.instrument + ": " + what + " at " +
                             voice_.notes.substr(at_, 24));
}

bool Musician::skip() {
    while (at_ < voice_.notes.size() && std::isspace(static_cast<unsigned char>(voice_.notes[at_]))) at_++;
    return at_ < voice_.notes.size();
}

char Musician::next() const {
    return at_ < voice_.notes.size() ? voice_.notes[at_] : ' ';
}

void Musician::bar() {
    at_++;
    if (piece_.beats > 0 && std::abs(beat_ - barStart_ - piece_.beats) > 0.001)
        fail("a bar of " + std::to_string(beat_ - barStart_) + " beats ends");
    barStart_ = beat_;
}

void Musician::swell() {
    at_++;
    if (next() < '1' || next() > '9') fail("no loudness");
    swells_.push_back({beat_, (voice_.notes[at_++] - '0') / 7.0});
}

double Musician::swelled(double start) const {
    if (swells_.empty()) return 1;
    double beat = start * piece_.tempo / 60;
    auto after = std::find_if(swells_.begin(), swells_.end(), [&](const Swell& s) { return s.beat > beat; });
    if (after == swells_.begin()) return after->force;
    const Swell& before = *(after - 1);
    if (after == swells_.end()) return before.force;
    return std::lerp(before.force, after->force, (beat - before.beat) / (after->beat - before.beat));
}

double Musician::pitch() {
    const int steps[] = {0, 0, 2, 4, 5, 7, 9, 11};
    double shift = 0;
    if (next() == '#' || next() == 'b') shift = voice_.notes[at_++] == '#' ? 1 : -1;
    if (next() < '0' || next() > '7') fail("no note");
    int step = voice_.notes[at_++] - '0';
    for (; next() == '\'' || next() == ','; at_++) shift += next() == ',' ? -12 : 12;
    return step == 0 ? 0 : piece_.key * std::exp2((steps[step] + shift) / 12);
}

Musician::Marks Musician::marks() {
    Marks m;
    for (;; at_++) switch (next()) {
        case '-': m.beats += 1; break;
        case '_': m.beats /= 2; break;
        case '.': m.beats *= 1.5; break;
        case '!': m.force = std::min(1.0, m.force + 0.25); break;
        case '?': m.force -= 0.25; break;
        case '~': m.fast = true; break;
        default: return m;
        }
}

void Musician::group() {
    size_t start = ++at_;
    int count = 0;
    while (skip() && next() != ')') {
        count++;
        while (!std::isspace(static_cast<unsigned char>(next())) && next() != ')') at_++;
    }
    if (next() != ')' || count == 0) fail("a group does not end");
    at_++;
    double each = marks().beats / count;
    size_t end = at_;
    for (at_ = start; skip() && next() != ')';) note(each);
    at_ = end;
}

void Musician::note(double unit) {
    std::vector<double> pitches{pitch()};
    double to = 0;
    for (; next() == '+' || next() == '>';)
        if (voice_.notes[at_++] == '+')
            pitches.push_back(pitch());
        else
            to = pitch();
    auto [beats, force, fast] = marks();
    double length = beats * unit * 60 / piece_.tempo;
    // The first beat of a bar leads, what lies between beats follows.
    double place = beat_ - barStart_;
    if (piece_.beats > 0)
        force *= place < 0.01 ? 1.08 : std::abs(place - std::round(place)) > 0.01 ? 0.86 : 0.97;
    double start = beat_ * 60 / piece_.tempo;
    beat_ += beats * unit;
    if (pitches[0] <= 0) return;
    int strokes = fast ? std::max(1, int(length / 0.082)) : 1;
    for (int s = 0; s < strokes; s++)
        for (size_t i = 0; i < pitches.size(); i++) {
            // People are never quite together, nor quite even.
            double loose = piece_.beats > 0 ? random_.range(0, 0.012) : 0, uneven = random_.range(0.92, 1.06);
            Note n;
            n.start = start + length * s / strokes + loose + 0.022 * double(i);
            n.length = length / strokes;
            n.pitch = pitches[i];
            n.to = to > 0 ? to : n.pitch;
            n.force = force * uneven * (fast ? (s % 2 ? 0.62 : 0.74) + 0.2 * s / strokes : 1);
            n.seed = unsigned(random_.bits());
            notes_.push_back(n);
        }
}
