#include "engine/services/Value.h"
#include "tests/art/Workshop.h"
#include "tests/support/Scratch.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <map>
#include <set>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

namespace {
namespace fs = std::filesystem;
using Workshop::read;

constexpr int Rate = 44100;

// What an ear hears of one side of a laptop, which plays nothing below 250 Hz.
class Laptop {
public:
    double operator()(double x) {
        for (Treble& speaker : speakers_) x = speaker.pass(x, 0.984);
        return x + 0.6 * ear_.pass(x, 0.8);
    }

private:
    struct Treble {
        double in = 0, out = 0;
        double pass(double x, double keep) {
            out = keep * (out + x - in), in = x;
            return out;
        }
    };
    std::array<Treble, 4> speakers_;
    Treble ear_;
};

// What the mixer makes of a file: both sides, 44100 a second.
struct Heard {
    size_t length = 0; // of one side, in samples
    double peak = 0, first = 0, last = 0;
    double loudest = 0, begins = 0; // on a laptop: dB, seconds

    explicit Heard(const std::string& file) {
        Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
        if (!chunk) return;
        auto* data = reinterpret_cast<const int16_t*>(chunk->abuf);
        length = chunk->alen / 4;
        std::vector<double> power;
        Laptop left, right;
        for (size_t i = 0; i < length; i++) {
            double l = data[2 * i] / 32768.0, r = data[2 * i + 1] / 32768.0;
            last = std::max(std::abs(l), std::abs(r));
            if (i == 0) first = last;
            peak = std::max(peak, last);
            power.push_back(std::pow(left(l), 2) + std::pow(right(r), 2));
        }
        Mix_FreeChunk(chunk);

        constexpr size_t Moment = Rate * 15 / 100;
        double now = 0, most = 0;
        for (size_t i = 0; i < length; i++) {
            now += power[i] - (i < Moment ? 0 : power[i - Moment]);
            most = std::max(most, now / Moment);
        }
        loudest = 10 * std::log10(most);
        auto audible = std::ranges::find_if(power, [&](double v) { return v > most / 10; });
        begins = double(audible - power.begin()) / Rate;
    }
};

// How loud each short sound is meant to be, in dB beside the usual.
std::map<std::string, double> levels() {
    std::map<std::string, double> all;
    for (const char* score : {"res/scores/sounds.txt", "res/scores/voices.txt"}) {
        std::istringstream words(read(score));
        std::string piece;
        for (std::string word; words >> word;) {
            if (word == "piece") words >> piece, all[piece] = 0;
            if (word == "level") words >> all[piece];
        }
    }
    return all;
}

struct Sounds : testing::Test {
    static void SetUpTestSuite() {
        Workshop::make("*.mp3");
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_AUDIO), 0);
        ASSERT_EQ(Mix_OpenAudio(Rate, AUDIO_S16SYS, 2, 1024), 0) << Mix_GetError();
    }
    static void TearDownTestSuite() {
        Mix_CloseAudio();
        SDL_Quit();
    }
};

TEST_F(Sounds, ExistForEveryRowThatNamesOne) {
    std::set<std::string> names;
    auto column = [&](const char* table, size_t cell) {
        for (const Value& row : Value::parse(read(std::string("res/tables/") + table))["records"].items())
            if (row[cell].isText()) names.insert(row[cell].text());
    };
    column("c_skill_view.json", 14), column("c_skill_view.json", 15);
    column("c_hero_view.json", 3), column("c_hero_view.json", 4), column("c_hero_view.json", 5);
    ASSERT_GT(names.size(), 70u);
    for (const std::string& name : names)
        EXPECT_TRUE(fs::exists(Workshop::Made / "sound" / (name + ".mp3"))) << name;
}

TEST_F(Sounds, AreMadeAgainAfterAFullDisk) {
    const std::string place = scratchFolder("disk"), name = "sound/ui_click_button.mp3";
    // No file can grow beyond two kilobytes.
    std::string full = "ulimit -f 4; trap '' XFSZ; \"" ART_PROGRAM "\" res '" + place + "' --only " + name;
    EXPECT_NE(std::system(full.c_str()), 0);
    Workshop::make(name, place);
    EXPECT_EQ(read(place + name), read(Workshop::Made / name));
}

// On a laptop, too, a heavy blow is louder than a light one, and no answer to a tap comes late.
TEST_F(Sounds, AreAsLoudAsTheyAreMeantAndDoNotClick) {
    size_t bytes = 0;
    for (auto& [name, level] : levels()) {
        fs::path file = Workshop::Made / "sound" / (name + ".mp3");
        Heard sound(file.string());
        SCOPED_TRACE(name);
        bytes += fs::file_size(file);
        EXPECT_GT(sound.length, Rate * 0.08);
        EXPECT_LT(sound.length, Rate * 3.5);
        EXPECT_LT(sound.peak, 0.98);
        EXPECT_NEAR(sound.loudest, level - 18.2, 1.5);
        EXPECT_LT(sound.begins, 0.07);
        EXPECT_LT(sound.first, 0.03);
        EXPECT_LT(sound.last, 0.002);
    }
    EXPECT_LT(bytes, 10'000'000u);
}

// A loop comes out of the mixer to the sample as long as its bars are, so that it goes on without a gap.
TEST_F(Sounds, MusicLoopsWithoutASeam) {
    struct Case {
        const char* name;
        double beats, tempo;
    };
    for (const Case& c : {Case{"main", 128, 64}, {"loading", 64, 54}, {"vs", 128, 100}, {"fight1", 160, 138}}) {
        Heard music((Workshop::Made / "music" / (std::string(c.name) + ".mp3")).string());
        EXPECT_NEAR(double(music.length), c.beats * 60 / c.tempo * Rate, 1) << c.name;
        EXPECT_LT(music.peak, 0.98) << c.name;
        EXPECT_LT(std::abs(music.first - music.last), 0.05) << c.name;
    }
}
} // namespace
