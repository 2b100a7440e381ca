#include "engine/services/Audio.h"
#include "engine/services/Cipher.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/world/Clock.h"
#include "tests/support/Scratch.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

namespace {

std::string emptyFolder() {
    std::string folder = scratchFolder("services");
    Files::useFolder(folder);
    return folder;
}

} // namespace

TEST(Cipher, AgreesWithOtherMakersAndRefusesWhatIsNotItsOwn) {
    std::string theirs =
        "\x42\x77\x01\xd4\x2d\x2b\x1d\x0a\x19\xd5\xe4\x62\x3c\xce\x1d\xb1\x9b\x51\x8b\xda\x4d\xae\x9e\xec"
        "\xaa\xf5\xfb\xe9\xc1\x57\xbe\xba\xc8\x1d\x72\xfa";
    EXPECT_EQ(Cipher::encrypt("Hello World! 你好，中国！", "1234567890"), theirs);
    for (size_t size : {0, 1, 3, 4, 5, 16, 1000}) {
        std::string plain(size, '\x9c'), bytes = Cipher::encrypt(plain, "kelpmandrix");
        EXPECT_EQ(Cipher::decrypt(bytes, "kelpmandrix"), plain) << size;
        EXPECT_EQ(Cipher::decrypt(bytes, "another key") == plain, size == 0) << size;
    }
    for (const char* foreign : {"abc", "abcd", "twelve bytes", "no answer of a game server at all..."})
        EXPECT_FALSE(Cipher::decrypt(foreign, "kelpmandrix")) << foreign;
    EXPECT_EQ(Cipher::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST(Files, FindsUpdatedFilesFirstAndWritesWhole) {
    std::string folder = emptyFolder();
    auto shipped = Files::read("settings.json");
    ASSERT_TRUE(shipped);
    ASSERT_TRUE(Files::makeFolders(folder + "cache/res/a/b"));
    ASSERT_TRUE(Files::write(folder + "cache/res/settings.json", "{}"));
    EXPECT_EQ(Files::read("settings.json"), "{}");
    ASSERT_TRUE(Files::remove(folder + "cache/res/settings.json"));
    EXPECT_EQ(Files::read("settings.json"), shipped);

    for (const auto& [name, left] : std::map<std::string, std::string>{
             {"image/scene/bj0.jpg", ""}, {"music/loading.mp3", std::string(4096, '\0')}}) {
        auto shipped = Files::read(name);
        auto path = Files::fullPath(name);
        ASSERT_TRUE(path && Files::makeFolders(folder + "cache/res/" + name.substr(0, name.rfind('/'))));
        ASSERT_TRUE(Files::write(folder + "cache/res/" + name, left));
        EXPECT_EQ(Files::fullPath(name), path) << "what the disk left blank hides nothing";
        EXPECT_EQ(Files::read(name), shipped);
    }
    EXPECT_FALSE(Files::read("Settings.json")) << "names keep their case";
    EXPECT_FALSE(Files::read("tables")) << "a folder is no file";
    EXPECT_FALSE(Files::write(folder + "no/such/folder", "x"));
    ASSERT_TRUE(Files::write(folder + "file", "x"));
    EXPECT_FALSE(Files::makeFolders(folder + "file/below"));

    Files::useFolder(std::filesystem::relative(folder));
    EXPECT_EQ(Files::read(Files::writableFolder() + "file"), "x") << "what is written there can be read again";
}

TEST(Settings, LayTheUsersOwnOverTheShippedOnes) {
    std::string folder = emptyFolder();
    Files::write(folder + "settings.json",
                 R"({"platform":"android","servers":{"host":"one"},"window":{"width":7}})");
    setenv("GAME_SETTINGS", "servers.host=two window.height=8", 1);
    const char* arguments[] = {"game", "servers.host=127.0.0.1:80", "network=true", "--other"};
    Settings::load(4, arguments);
    EXPECT_EQ(Settings::text("platform"), "android");
    EXPECT_EQ(Settings::text("servers.host"), "127.0.0.1:80");
    EXPECT_EQ(Settings::text("servers.protocol"), "http") << "its neighbours stay";
    EXPECT_EQ(Settings::get("window.width").toInt() + Settings::get("window.height").toInt(), 15);
    EXPECT_TRUE(Settings::on("network"));

    unsetenv("GAME_SETTINGS");
    Files::write(folder + "settings.json", "{broken");
    Settings::load(1, arguments);
    EXPECT_EQ(Settings::text("platform"), "windows");

    const char* almost[] = {"game", "network=1"};
    Settings::load(2, almost);
    int errors = Log::errorCount();
    EXPECT_FALSE(Settings::on("network"));
    EXPECT_EQ(Log::errorCount(), errors + 1) << "nobody plays without his server and isn't told";

    const std::pair<const char*, int> words[] = {
        {"network=true", 0}, {"servers.hosts.anybody=there", 0}, {"widnow.width=9", 1}, {"window.widht=9", 1}};
    for (auto [word, told] : words) {
        const char* given[] = {"game", word};
        Settings::load(2, given);
        errors = Log::errorCount();
        Settings::reportUnknown();
        EXPECT_EQ(Log::errorCount(), errors + told) << word;
    }
}

TEST(Clock, GivesTheCalendarAndStandsStillForTests) {
    setenv("TZ", "Asia/Shanghai", 1);
    tzset();
    Clock::Date date = Clock::date(1704038400); // 1 January 2024, a Monday
    EXPECT_EQ(date.year * 10000 + date.month * 100 + date.day, 20240101);
    EXPECT_EQ(date.weekday, 2);
    EXPECT_EQ(date.yearDay, 1);
    unsetenv("TZ");
    tzset();

    Clock::hold(1000);
    for (int i = 0; i < 10; ++i) Clock::sleep(0.1);
    EXPECT_EQ(Clock::now(), 1001);
    Clock::release();
    EXPECT_GT(Clock::now(), 1700000000);
}

TEST(Audio, IsSilentWithoutDeviceOrFile) {
    for (const char* driver : {"no such driver", "dummy"}) {
        setenv("SDL_AUDIODRIVER", driver, 1);
        Audio::open();
        Audio::playMusic("music/missing.mp3", true);
        EXPECT_EQ(Audio::music(), "music/missing.mp3");
        Audio::SoundId id = Audio::playSound("sound/missing.mp3");
        Audio::pauseSound(id);
        Audio::stopSound(id);
        Audio::close();
    }
}

TEST(Audio, PlaysWhatSoundsTogetherOnce) {
    std::string file = emptyFolder() + "blow.wav", silence(88200, '\0');
    using namespace std::string_literals;
    ASSERT_TRUE(Files::write(file, "RIFF\xac\x58\x01\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x44\xac\0\0\x88\x58\x01\0"
                                   "\x02\0\x10\0data\x88\x58\x01\0"s +
                                       silence));
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Audio::open();
    for (int target = 0; target < 6; ++target) Audio::playSound(file);
    EXPECT_EQ(Mix_Playing(-1), 1);
    SDL_Delay(60);
    Audio::SoundId later = Audio::playSound(file);
    EXPECT_EQ(Mix_Playing(-1), 2);
    Audio::stopSound(later);
    EXPECT_EQ(Mix_Playing(-1), 1);
    Audio::close();
}
