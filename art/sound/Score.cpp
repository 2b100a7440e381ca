#include "art/sound/Score.h"
#include "art/Random.h"
#include "art/sound/Mix.h"
#include "art/sound/Tone.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {
double pitchOf(const std::string& name) { // "D4", "F#3"
    const std::map<char, int> steps = {{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5}, {'G', 7}, {'A', 9}, {'B', 11}};
    int sharp = name[1] == '#', octave = name[size_t(1 + sharp)] - '0';
    return 440 * std::exp2((steps.at(name[0]) + sharp - 9) / 12.0 + octave - 4);
}

// Puts phrases in the places of their names.
std::string spelled(const std::string& notes, const std::map<std::string, std::string>& phrases) {
    std::string out;
    for (size_t i = 0; i < notes.size(); i++) {
        if (notes[i] != '{') {
            out += notes[i];
            continue;
        }
        size_t end = notes.find('}', i);
        auto phrase = phrases.find(notes.substr(i + 1, end - i - 1));
        if (phrase == phrases.end()) throw std::runtime_error("no phrase " + notes.substr(i, end - i + 1));
        int times = 1;
        if (end + 2 < notes.size() && notes[end + 1] == '*') {
            size_t digits = 0;
            times = std::stoi(notes.substr(end + 2), &digits);
            end += 1 + digits;
        }
        while (times-- > 0) out += " " + phrase->second + " ";
        i = end;
    }
    return out;
}

class Reader {
public:
    Reader(const Piece& piece, const Voice& voice)
        : piece_(piece)
        , voice_(voice)
        , random_(piece.name + voice.instrument + voice.notes) {}

    Wave play() {
        while (skip()) {
            if (voice_.notes[at_] == '|') {
                bar();
                continue;
            }
            if (voice_.notes[at_] == '(')
                group();
            else
                note(1);
        }
        return std::move(wave_);
    }
    double length() const { return beat_ * 60 / piece_.tempo; }

private:
    [[noreturn]] void fail(const std::string& what) const {
        throw std::runtime_error(piece_.name + ", " + voice_.instrument + ": " + what + " at " +
                                 voice_.notes.substr(at_, 24));
    }
    bool skip() {
        while (at_ < voice_.notes.size() && std::isspace(static_cast<unsigned char>(voice_.notes[at_]))) at_++;
        return at_ < voice_.notes.size();
    }
    char next() const { return at_ < voice_.notes.size() ? voice_.notes[at_] : ' '; }

    void bar() {
        at_++;
        if (piece_.beats > 0 && std::abs(beat_ - barStart_ - piece_.beats) > 0.001)
            fail("a bar of " + std::to_string(beat_ - barStart_) + " beats ends");
        barStart_ = beat_;
    }

    double pitch() {
        const int steps[] = {0, 0, 2, 4, 5, 7, 9, 11};
        double shift = 0;
        if (next() == '#' || next() == 'b') shift = voice_.notes[at_++] == '#' ? 1 : -1;
        if (next() < '0' || next() > '7') fail("no note");
        int step = voice_.notes[at_++] - '0';
        for (; next() == '\'' || next() == ','; at_++) shift += next() == ',' ? -12 : 12;
        return step == 0 ? 0 : piece_.key * std::exp2((steps[step] + shift) / 12);
    }

    // What stands after a pitch, in any order.
    struct Marks {
        double beats = 1, force = 0.7;
        bool fast = false;
    };
    Marks marks() {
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

    void group() {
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

    void note(double unit) {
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
                double loose = piece_.beats > 0 ? random_.range(0, 0.012) : 0,
                       uneven = random_.range(0.92, 1.06);
                Note n;
                n.start = start + length * s / strokes + loose + 0.022 * double(i);
                n.length = length / strokes;
                n.pitch = pitches[i];
                n.to = to > 0 ? to : n.pitch;
                n.force = std::clamp(force * uneven * (fast ? (s % 2 ? 0.62 : 0.74) + 0.2 * s / strokes : 1),
                                     0.05, 1.0);
                n.seed = unsigned(random_.bits());
                tone::play(voice_.instrument, n, wave_);
            }
    }

    const Piece& piece_;
    const Voice& voice_;
    Random random_;
    Wave wave_;
    size_t at_ = 0;
    double beat_ = 0, barStart_ = 0;
};
} // namespace

std::vector<Piece> readScore(const std::string& file) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("cannot open " + file);
    std::vector<Piece> pieces;
    std::map<std::string, std::string> phrases;
    std::string* open = nullptr; // what an indented line goes on with
    auto finish = [&] {
        if (!pieces.empty())
            for (Voice& v : pieces.back().voices) v.notes = spelled(v.notes, phrases);
        phrases.clear();
        open = nullptr;
    };
    for (std::string line; std::getline(in, line);) {
        if (size_t comment = line.find("//"); comment != std::string::npos) line.resize(comment);
        std::istringstream words(line);
        std::string first, word;
        if (!(words >> first)) continue;
        if (!pieces.empty()) pieces.back().text += line + "\n";
        if (line[0] == ' ') {
            if (!open) throw std::runtime_error(file + ": nothing to go on with: " + line);
            *open += " " + line;
        } else if (first == "piece") {
            Piece p;
            p.text = line + "\n";
            words >> p.name;
            while (words >> word) {
                if (word == "loop")
                    p.loop = true;
                else if (word == "key")
                    words >> word, p.key = pitchOf(word);
                else if (!(words >> (word == "tempo"   ? p.tempo
                                     : word == "beats" ? p.beats
                                     : word == "room"  ? p.room
                                     : word == "ring"  ? p.ring
                                                       : p.level)))
                    throw std::runtime_error(file + ": cannot read: " + line);
            }
            finish();
            pieces.push_back(p);
        } else if (first == "phrase") {
            words >> word;
            open = &phrases[word];
            *open = line.substr(line.find('=') + 1);
        } else {
            if (pieces.empty()) throw std::runtime_error(file + ": no piece yet: " + line);
            Voice v;
            v.instrument = first;
            for (words >> word; words && word != ":"; words >> word)
                if (word == "left" || word == "right")
                    v.pan = word == "left" ? -0.45 : 0.45;
                else
                    v.volume = std::stod(word);
            v.notes = line.substr(line.find(':') + 1);
            pieces.back().voices.push_back(v);
            open = &pieces.back().voices.back().notes;
        }
    }
    finish();
    return pieces;
}

Sound perform(const Piece& piece) {
    double length = 0;
    std::vector<std::pair<Wave, double>> voices;
    Sound sound;
    for (const Voice& voice : piece.voices) {
        Reader reader(piece, voice);
        Wave wave = reader.play();
        if (piece.loop && length > 0 && std::abs(reader.length() - length) > 0.001)
            throw std::runtime_error(piece.name + ": " + voice.instrument + " ends after " +
                                     std::to_string(reader.length()) + " s, others after " +
                                     std::to_string(length));
        length = std::max(length, reader.length());
        for (double& v : wave) v *= voice.volume;
        voices.emplace_back(std::move(wave), voice.pan);
    }
    sound.loop = piece.loop;
    mix::blend(sound, voices, piece.loop ? length : 0);
    mix::hall(sound, piece.room);
    if (!piece.loop) mix::damp(sound, length, piece.ring);
    mix::master(sound, piece.level);
    return sound;
}
