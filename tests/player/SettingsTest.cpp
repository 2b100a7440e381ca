#include "engine/Files.h"
#include "player/SystemDM.h"
#include "tests/player/LoggedIn.h"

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

    for (const char* damaged : {"", "{\"dinner\":", "[1,2]", "{\"dinner\":7,\"speed\":\"x\",\"auto\":[]}"}) {
        for (const char* file : {"pushStatus", "battleStatus"})
            Files::write(Files::cacheFolder() + file, damaged);
        EXPECT_TRUE(SystemDM::getCueOptions()[1].status) << damaged;
        EXPECT_FALSE(SystemDM::getBattleStatus().autoFight) << damaged;
        EXPECT_EQ(SystemDM::getBattleStatus().speed, 1) << damaged;
    }
}
