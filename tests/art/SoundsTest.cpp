#include "engine/services/Value.h"
#include "tests/art/Workshop.h"
#include "tests/support/Scratch.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <set>
#include <string>

namespace {
namespace fs = std::filesystem;
using Workshop::read;

constexpr int Rate = 44100;

// What the mixer makes of a file, as it is heard: both sides, 44100 a second.
struct Heard {
    size_t length = 0; // of one side, in samples
    double peak = 0, loudest = 0, first = 0, last = 0;

    explicit Heard(const std::string& file) {
        Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
        if (!chunk) return;
        auto* data = reinterpret_cast<const int16_t*>(chunk->abuf);
        length = chunk->alen / 4;
        auto at = [&](size_t i) {
            return std::max(std::abs(data[2 * i]), std::abs(data[2 * i + 1])) / 32768.0;
        };
        const size_t window = Rate / 10;
        for (size_t from = 0; from < length; from += window) {
            double power = 0;
            for (size_t i = from; i < std::min(from + window, length); i++) {
                peak = std::max(peak, at(i));
                power += at(i) * at(i);
            }
            loudest = std::max(loudest, std::sqrt(power / window));
        }
        first = at(0), last = at(length - 1);
        Mix_FreeChunk(chunk);
    }
};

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

TEST_F(Sounds, AreShortAndEvenAndDoNotClick) {
    size_t bytes = 0;
    for (auto& entry : fs::directory_iterator(Workshop::Made / "sound")) {
        Heard sound(entry.path().string());
        SCOPED_TRACE(entry.path().filename());
        bytes += entry.file_size();
        EXPECT_GT(sound.length, Rate * 0.08);
        EXPECT_LT(sound.length, Rate * 3.5);
        EXPECT_LT(sound.peak, 0.98);
        EXPECT_GT(sound.loudest, 0.01);
        EXPECT_LT(sound.loudest, 0.32);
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
