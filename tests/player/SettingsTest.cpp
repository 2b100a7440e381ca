#include "engine/services/Settings.h"
#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "player/SystemDM.h"
#include "shell/start/StartUp.h"
#include "tests/player/LoggedIn.h"

#include <algorithm>
#include <stdexcept>

using SettingsTest = LoggedIn;

TEST_F(SettingsTest, KeepsWhatThePlayerChose) {
    SystemDM::setCueStatus("dinner", false);
    SystemDM::setBattleStatus({.autoFight = true, .speed = 2});
    std::vector<SystemDM::CueOption> options = SystemDM::getCueOptions();
    ASSERT_EQ(options.size(), 5u);
    EXPECT_TRUE(options[0].status);
    EXPECT_FALSE(options[1].status);
    EXPECT_EQ(options[1].hour, 18);
    EXPECT_FALSE(options[4].hour);
    EXPECT_TRUE(SystemDM::getBattleStatus().autoFight);
    EXPECT_EQ(SystemDM::getBattleStatus().speed, 2);

    Files::remove(Files::cacheFolder() + "battleStatus");
    EXPECT_FALSE(SystemDM::getBattleStatus().autoFight);
    EXPECT_EQ(Files::read(Files::cacheFolder() + "battleStatus"), R"({"auto":false,"speed":1})");

    for (const char* damaged : {"", "{\"dinner\":", "[1,2]", "{\"dinner\":7,\"speed\":\"x\",\"auto\":[]}"}) {
        for (const char* file : {"pushStatus", "battleStatus"})
            Files::write(Files::cacheFolder() + file, damaged);
        EXPECT_TRUE(SystemDM::getCueOptions()[1].status) << damaged;
        EXPECT_FALSE(SystemDM::getBattleStatus().autoFight) << damaged;
        EXPECT_EQ(SystemDM::getBattleStatus().speed, 1) << damaged;
    }
}

TEST_F(SettingsTest, APhoneTellsTheServerOfEachErrorOnce) {
    const char* arguments[] = {"game", "network=true", "platform=android"};
    StartUp::prepare(3, arguments);
    // Nor may a report that is refused open a session, or trouble the player.
    server.forgetSessions();
    for (int i = 0; i < 3; ++i) Loop::post([] { throw std::runtime_error("nobody is in slot 7"); });
    settle();
    EXPECT_EQ(
        std::ranges::count_if(
            server.asked, [](const Value& item) { return item["param"]["msgData"] == "nobody is in slot 7"; }),
        1);
    EXPECT_EQ(server.asked.back()["request"], "sendClientMsg");
    EXPECT_EQ(story, "");
    Loop::setErrorHandler({});
    Settings::load();
}
