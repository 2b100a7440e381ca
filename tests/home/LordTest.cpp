#include "gamedata/Lord.h"
#include "engine/services/Settings.h"
#include "engine/world/SceneQuery.h"
#include "player/SystemDM.h"
#include "player/social/MailBO.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

class LordTest : public Play {
protected:
    void openProfile() {
        start();
        enterGame();
        play("info_bg_37.png; see 系统设置; wait 1");
    }
};

} // namespace

TEST_F(LordTest, AnotherNameCostsIngots) {
    openProfile();
    double ingots = session<Lord>().ingot;
    std::string old = session<Lord>().nick;
    play("更换昵称; wait 1; 确定; wait 1; see 更换头像");
    const struct {
        const char* name;
        const char* answer;
    } names[] = {{"云", "角色昵称长度必须2到6个字"},
                 {"常山赵子龙将军", "角色昵称长度必须2到6个字"},
                 {"　　", "请输入您的昵称"}};
    play("更换昵称; wait 1");
    for (const auto& [name, answer] : names)
        play(std::string("box 确定; write ") + name + "; enter; see 需要花费100钻石; wait 1; 确定; see " +
             answer + "; wait 2");
    EXPECT_EQ(session<Lord>().nick, old);
    play("box 确定; write 常山赵子龙; 确定; wait 1; 确定; see 修改成功; wait 2; see 常山赵子龙");
    EXPECT_EQ(session<Lord>().nick, "常山赵子龙");
    EXPECT_EQ(session<Lord>().ingot, ingots - 100);

    session<Lord>().ingot = 99;
    play("更换昵称; wait 1; icon_dice.png; 确定; wait 1; 确定; see 钻石不足");
    EXPECT_EQ(session<Lord>().nick, "常山赵子龙");
}

TEST_F(LordTest, AGangCanBeLeftFromTheProfile) {
    server.world.lord().set("partyId", 7).set("partyName", "桃园结义");
    openProfile();
    server.answerNext("partyOperate", Value::record());
    play("see 桃园结义; 退出军团; see 24小时内将无法再次加入军团; wait 1; 确定; see 退出军团成功; wait 2");
    EXPECT_EQ(session<Lord>().partyId, 0);
    EXPECT_FALSE(SceneQuery::has("桃园结义"));
    EXPECT_FALSE(SceneQuery::has("退出军团"));
}

TEST_F(LordTest, CodesAreLookedAtBeforeTheyAreSent) {
    openProfile();
    play("系统设置; wait 1; btn_gift_code_normal.png; wait 1");
    const struct {
        const char* code;
        const char* answer;
        bool sent;
    } codes[] = {{"12345678901234", "兑换码必须为15位数字", false},
                 {"abcdefghijklmno", "兑换码必须为15位数字", false},
                 {"abc 12345 1234567", "兑换成功，请去邮件领取", true},
                 {"abc123451234567", "兑换码已使用", true},
                 {"abc123451234568", "同一类型兑换码不能使用多次", true}};
    for (const auto& [code, answer, sent] : codes) {
        SCOPED_TRACE(code);
        server.asked.clear();
        play(std::string("box 确定; write ") + code + "; enter; see " + answer);
        EXPECT_FALSE(ManagerUI::hasShadow()) << "over the answer, while the mails are asked for";
        play("wait 2");
        EXPECT_EQ(!server.asked.empty(), sent);
    }
    EXPECT_TRUE(MailBO::getMailByKey("abc123451234567"));
}

TEST_F(LordTest, ThePhonesRemindersFollowTheirSwitches) {
    openProfile();
    Settings::set("platform", "mac");
    play("系统设置; wait 1; btn_sound_on_normal.png; see 游戏声音:关");
    EXPECT_FALSE(ManagerSound::soundEnable());
    play("btn_sound_off_normal.png; see 游戏声音:开; drag 568,250 568,500; wait 1; @680,110; wait 1");
    EXPECT_TRUE(ManagerSound::soundEnable());
    EXPECT_EQ(std::ranges::count(SystemDM::getCueOptions(), false, &SystemDM::CueOption::status), 1);
}

TEST_F(LordTest, ARiseIsCelebratedAndToldToTheGuide) {
    start();
    enterGame();
    Value told;
    NotificationData::bindUpdate(Owner::login(), ShowNewerEvent, [&told](const Value& data) { told = data; });
    NotificationData::notify(TeamLevelEvent, Value::record({{"oldLevel", 5}, {"newLevel", 6}}));
    bool closed = false;
    ManagerUI::addTeamUpgradeDialog([&closed] { closed = true; });
    play("see LV.6; wait 1");
    for (const char* words : {"58", "60", "恭喜开启", "日常", "Lv.8开启", "武将升星", "Lv.11开启", "神兵"})
        EXPECT_TRUE(SceneQuery::has(words)) << words;
    play("aside; wait 1");
    EXPECT_TRUE(closed);
    EXPECT_EQ(told["type"], 2);
    EXPECT_EQ(told["level"], 6);
}
