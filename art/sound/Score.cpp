#include "art/sound/Score.h"
#include "art/sound/Mix.h"
#include "art/sound/Musician.h"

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
        Musician musician(piece, voice);
        Wave wave = musician.play();
        if (piece.loop && length > 0 && std::abs(musician.length() - length) > 0.001)
            throw std::runtime_error(piece.name + ": " + voice.instrument + " ends after " +
                                     std::to_string(musician.length()) + " s, others after " +
                                     std::to_string(length));
        length = std::max(length, musician.length());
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
