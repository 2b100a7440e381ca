#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Settings.h"
#include "engine/world/SceneQuery.h"
#include "entry/accounts/SavedAccounts.h"
#include "gamedata/Lord.h"
#include "player/UserBO.h"
#include "player/UserInfo.h"
#include "protocol/ManagerData.h"
#include "shell/ManagerScenes.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "shell/start/HotUpdate.h"
#include "tests/play/Play.h"

#include <filesystem>

using EntryTest = Play;

namespace {

const std::string Start = "label_click_screen_star.png; ";

/// What the device's files hold, all together.
std::string allFiles(const std::string& folder) {
    std::string all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) all += Files::read(entry.path().string()).value_or("");
    return all;
}

/// In place of the list that ships, which the game server sends on.
void publish(const std::string& device, const std::string& list) {
    Files::makeFolders(device + "cache/res/config");
    Files::write(device + "cache/res/config/serverlist.json", list);
}

} // namespace

TEST_F(EntryTest, ANewPlayerMakesALord) {
    testing::internal::CaptureStderr();
    testing::internal::CaptureStdout();
    start();
    play(Start + "注册; tab; write liu bei; tab; write taoyuan3; enter; write taoyuan3; enter");
    play("三顾茅庐; 进入游戏; see title_create_role.png");
    std::vector<std::string> names;
    for (const Value& name : server.world.answer("getNames")["names"].items()) names.push_back(name.text());
    play("see " + names[0] + "; icon_dice.png; see " + names[1]);

    std::string written = names[1];
    struct {
        const char* name;
        const char* toast;
    } refusals[] = {
        {"刘", "角色昵称长度必须2到6个字"},
        {"刘玄德刘玄德刘", "角色昵称长度必须2到6个字"},
        {"刘 玄德", "请选择您的头像"},
        {"", "请输入您的昵称"},
    };
    for (const auto& each : refusals) {
        play(written + "; write " + each.name + "; enter; see " + each.toast + "; wait 2");
        written = each.name;
    }
    play("icon_dice.png; see " + names[2] + "; r_zb02.png; 确定; see 同意");
    EXPECT_EQ(session<Lord>().nick, names[2]);
    EXPECT_EQ(session<Lord>().portrait, 3);
    EXPECT_EQ(gameConfig().areaId, 2);

    std::string left =
        allFiles(device) + testing::internal::GetCapturedStderr() + testing::internal::GetCapturedStdout();
    EXPECT_NE(left.find("liubei"), left.npos);
    for (const char* secret : {"taoyuan3", "secret-"}) EXPECT_EQ(left.find(secret), left.npos) << secret;
}

TEST_F(EntryTest, NobodyIsStuckWithoutALord) {
    start();
    server.forgetLords();
    play(LogIn + "进入游戏; r_zb02.png");
    server.answerNext("createRole", 230);
    play(
        "确定; see 昵称已存在; btn_return_normal.png; see 进入游戏; btn_return_normal.png; 登录; 进入游戏; r_zb02.png");

    // He has thought about his name for so long that the session ended. Then the server makes the lord, but its
    // answer is lost.
    server.forgetSessions();
    bool lost = false;
    server.setMood([&lost](const Value& item, const std::function<Value()>& honest) {
        Value answer = honest();
        return item["request"] != "createRole" || std::exchange(lost, true) ? answer : Value(500);
    });
    play("确定; wait 2; 确定; see 同意");
}

TEST_F(EntryTest, FetchesNewFilesBeforeTheLogin) {
    Value words = Value::parse(Files::read("texts/InitText.json").value_or(""));
    std::string texts = words.set("6", "两军对垒").json();
    server.files = {{"ver.manifest", "2"},
                    {"cache.manifest", R"({"ver":"2","stage":[{"name":"res/texts/InitText.json","code":")" +
                                           HotUpdate::code(texts) + "\"}]}"},
                    {"res/texts/InitText.json", texts}};
    start();
    // Back at the splash, the same process reads the new files.
    play(Start + "see 更新完成; " + Start + "see 两军对垒; see 登录");

    server.files = {{"ver.manifest", "3"}};
    start();
    play(Start + "see 404; wait 3");
    EXPECT_FALSE(SceneQuery::has("登录")) << "without an answer there is no way on";
}

TEST_F(EntryTest, RefusesWhatTheFormsCannotTake) {
    start();
    play(Start + "登录; see 账号或密码不能为空; wait 2");
    // Who taps 注册 twice isn't led back by the button that comes in its place.
    play("注册; @608,152; 注册; see 账号或密码不能为空; wait 2");
    play("请输入账号; write abcdefghijklm; 请输入密码; write pass1; 注册; see 两次输入的密码不相同; "
         "wait 2");
    play("请确认密码; write pass2; 注册; see 两次输入的密码不相同; wait 2");
    play("*****; write pass1; 注册; see 用户名不能超过12位; wait 2");
    play("abcdefghijklm; write liu_bei; 注册; see 账号和密码只能为字母和数字; wait 2");
    EXPECT_TRUE(server.asked.empty());
    play("liu_bei; write test; 注册; see 帐号已存在; wait 2");
    play("返回; 请输入账号; write nobody; 请输入密码; write x; 登录; see 帐号不存在; wait 2");
    play("nobody; write test; 登录; see 密码错误; wait 2");
    play("test; write; 登录; see 账号或密码不能为空");
}

TEST_F(EntryTest, RemembersWhoPlayedHere) {
    start();
    play(Start + "see 登录");
    for (const char* name : {"guanyu", "zhangfei", "zhaoyun"}) {
        play(std::string("注册; 请输入账号; write ") + name + "; 请输入密码; write pw" + name +
             "; 请确认密码; write pw" + name + "; 注册; see 所有服务器");
        ManagerScenes::switchScene("login");
        play(std::string("see ") + name);
    }
    // The newest stands in the form, the others in the list.
    play("arrow_11.png; see zhangfei; guanyu; see ******; 登录; see 进入游戏");
    ManagerScenes::switchScene("login");
    // A double click forgets one: the next has come under the finger.
    play("see guanyu; arrow_11.png; see zhaoyun; wait 0.3; @894,255; @894,255; wait 0.3");
    EXPECT_TRUE(SceneQuery::has("zhaoyun") != SceneQuery::has("zhangfei"));
    play("del.png; wait 0.3");
    EXPECT_FALSE(SceneQuery::has("arrow_11.png"));

    // Nobody can use the passwords on another device, but the names are still there.
    Files::remove(device + "device.key");
    ManagerScenes::switchScene("login");
    play("see guanyu; 登录; see 账号或密码不能为空");
}

TEST_F(EntryTest, LetsInOnlyAProgramThatIsNewEnough) {
    struct {
        const char* list;
        const char* then;
    } lists[] = {
        {R"({"baseVersion":"1.0.1","list":[]})", "label_click_screen_star.png; see 登录"},
        // The groups make one number: 20 is less than 101.
        {R"({"baseVersion":"2.0","list":[]})", "label_click_screen_star.png; see 登录"},
        {R"({"baseVersion":"1.0.10","list":[]})", "see 版本过低; wait 2; aside; see 版本过低"},
        {R"({"baseVersion":"soon","list":[]})", "see 获取服务器列表失败"},
        {R"({"list":[]})", "see 获取服务器列表失败"},
        {R"("<html>")", "see 获取服务器列表失败"},
    };
    for (const auto& each : lists) {
        SCOPED_TRACE(each.list);
        publish(device, each.list);
        start();
        play(each.then);
    }
    publish(device, lists[0].list);
    play("确定; label_click_screen_star.png; see 登录");
}

TEST_F(EntryTest, TellsWhyAServerCannotBeEntered) {
    start();
    play(LogIn + "see 进入游戏");
    auto state = [](int state) { return Value::record({{"sd", "x"}, {"state", state}}); };
    server.answerNext("beginGame", state(3));
    play("进入游戏; see 帐号被禁止登录; wait 2");
    server.answerNext("beginGame", state(4));
    play("进入游戏; see 服务器正在维护; wait 2");
    server.answerNext("beginGame", state(5));
    play("进入游戏; see 请稍后再试; wait 2");
    server.answerNext("beginGame", 1006);
    play("进入游戏; see Token验证未通过; wait 2; btn_return_normal.png; see 注册; 登录; see 进入游戏");
    play("点击换区; 火烧赤壁; 进入游戏; see 敬请期待; wait 2");

    // It closes, and then goes for good, between the look at the list and the tap.
    play("点击换区; 桃园结义");
    std::string one = R"({"baseVersion":"1.0.1","list":[{"id":)";
    publish(device, one + R"(1,"name":"一区","stop":1}]})");
    play("进入游戏; see 服务器正在维护中，请稍候重试！; wait 2");
    publish(device, one + R"(7,"name":"七区"}]})");
    play("进入游戏; see 获取服务器列表失败; 确定; 七区; 进入游戏; see icon_coin.png");
    EXPECT_EQ(gameConfig().areaId, 7);
}

TEST_F(EntryTest, ALateServerListTroublesNoOtherScreen) {
    start();
    play(LogIn + "see 进入游戏");
    std::function<void(const Http::Answer&)> late;
    Http::setTransport([&late](const Http::Request&, auto answer) { late = answer; });
    play("进入游戏");
    Http::setTransport({});
    ManagerScenes::switchScene("login");
    play("see 注册");
    late({.error = Http::TimedOut});
    play("wait 1; 登录; see 进入游戏");
}

TEST_F(EntryTest, TakesAPhonesOwnLogin) {
    gameConfig().accountURL.clear();
    start();
    // Some phones log out whoever is there as soon as they can.
    GameService::receive("returnLogout");
    play("see label_click_screen_star.png");
    gameConfig().environment = "mi_client";
    server.answerNext("doLogin", 1008);
    ManagerScenes::switchScene("login");
    play("see 登录帐号验证失败; wait 1; aside; see 进入游戏");
    EXPECT_EQ(ManagerData::getCacheData("doLogin").param["sid"], "win32");
    EXPECT_EQ(allFiles(device).find("win32"), std::string::npos);
}

TEST_F(EntryTest, LeadsBackInAfterALoginElsewhere) {
    start();
    enterGame();
    server.loginElsewhere();
    UserBO::asynRefreshGame({});
    play("确定; see 注册");
    EXPECT_FALSE(session<Lord>().loaded);
    play("登录; 进入游戏; see icon_coin.png");
    EXPECT_TRUE(session<Lord>().loaded);
}

TEST_F(EntryTest, PlaysWithoutAnyServer) {
    start({"network=false"});
    play(LogIn + "进入游戏; see 第七天; btn_return_normal.png; see icon_coin.png");
    EXPECT_TRUE(server.asked.empty());
    EXPECT_TRUE(session<Lord>().loaded);
}

TEST_F(EntryTest, LosesNoSavedAccount) {
    start();
    play(Start + "see 登录");
    // Somebody registers in another window.
    Files::write(device + "accountList", R"([{"accountId":"zhangfei"}])");
    // The answer of his own registration is lost: the second time, the account is there.
    server.loseNextAnswer();
    play(
        "注册; 请输入账号; write guanyu; 请输入密码; write pw; 请确认密码; write pw; 注册; 确定; see 进入游戏");
    ManagerScenes::switchScene("login");
    play("see guanyu; arrow_11.png; see zhangfei; guanyu");

    server.answerNext("doLogin", Value::record());
    play("登录; see 请稍后再试; wait 2");
    EXPECT_EQ(Files::read(device + "accountList"), "");
    play("登录; see 进入游戏");
    ManagerScenes::switchScene("login");
    play("see guanyu; arrow_11.png; see zhangfei");
}

TEST_F(EntryTest, AnotherServerTakesNoPasswordFromHome) {
    start();
    auto save = [](const char* password) {
        SavedAccounts::save(Value::record({{"accountId", "guanyu"}, {"passwd", password}}));
    };
    auto known = [] { return SavedAccounts::load().front()["passwd"].toText(); };
    save("before");
    Settings::set("servers.socket", "home");
    EXPECT_EQ(known(), "before");
    save("home");
    Settings::set("servers.socket", "");
    save("elsewhere");
    Settings::set("servers.socket", "home");
    EXPECT_EQ(known(), "home");
}

TEST_F(EntryTest, ALordWhoCouldNotBeLoadedLeavesNothing) {
    server.world.lord().set("power", 10).set("powerTime", 300);
    server.answerNext("towerRecord", 500);
    start();
    play(Start + "请输入账号; write test; tab; write test; enter; 进入游戏; wait 6");
    ASSERT_EQ(session<Lord>().nick, server.world.lord()["nick"].text());
    int64_t whole = UserInfo::getPowerTotalTime();
    server.world.lord().set("powerTime", 100);
    play("btn_return_normal.png; 登录; 进入游戏; see icon_coin.png");
    EXPECT_NEAR(double(whole - UserInfo::getPowerTotalTime()), 200, 5);
}
