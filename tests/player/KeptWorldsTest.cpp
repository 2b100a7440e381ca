#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/shops/LotteryBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "player/tasks/SignInHelper.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequestLogin.h"
#include "server/GameServer.h"
#include "server/SharedServer.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"
#include "tests/player/LoggedIn.h"
#include "tests/support/Exchanges.h"

#include <csignal>
#include <filesystem>
#include <sys/socket.h>
#include <sys/wait.h>

namespace {

/// A client and the small server as `./run` has them, and no care at the end of either.
class KeptWorldsTest : public LoggedIn {
protected:
    /// Both start on what lies in the folder.
    void startBoth() {
        home.reset();
        home = std::make_unique<GameServer>(folder);
        Session::begin();
        gameConfig().accountURL = gameConfig().URL = home->address();
        gameConfig().areaId = 1;
    }
    /// What the disk holds now is all that a kill leaves.
    void killBoth() {
        std::string left = scratchFolder("left" + std::to_string(++kills));
        std::filesystem::copy(folder, left, std::filesystem::copy_options::recursive);
        folder = left;
        startBoth();
    }
    void login(void (*request)(const Value&, Listener<>), const char* password) {
        request(Value::record({{"plat", "self"}, {"accountId", "liubei"}, {"passwd", password}}), {});
        settle();
    }
    int64_t begin() {
        ManagerRequestLogin::requestBeginGame([] {});
        settle();
        return ManagerData::getCacheData("beginGame").data["state"].toInt();
    }
    void enter() {
        ManagerRequestLogin::requestRoleLogin([](Request&) {});
        settle();
        story.clear();
        load();
    }
    void win(int64_t combatId) {
        Fight game = FightGameBO::startManager(VIEW_FOR_CHAPTER, combatId);
        CombatBO::asynBeginCombat(game, {});
        settle();
        CombatBO::asynEndCombat(game, 3, {});
        settle();
    }
    /// All that the player has, in words.
    static std::string possessions() {
        const Lord& lord = session<Lord>();
        std::string all = lord.nick + " " + std::to_string(lord.level) + "." + std::to_string(lord.exp) + " " +
                          Value(lord.coin).toText() + " " + Value(lord.ingot).toText() + " stage " +
                          std::to_string(CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER));
        for (const HeroTable& hero : session<Roster>().heroes)
            all += " hero " + std::to_string(hero.heroId) + ":" + std::to_string(hero.heroLv);
        for (const MainTask& task : GetAllTask::getShowList())
            all += " task " + std::to_string(task.taskId) + ":" + std::to_string(task.status);
        std::map<std::pair<int, int64_t>, double> bag;
        for (const Award& stack : session<Bag>().stacks) bag[{stack.kind, stack.id}] = stack.count;
        for (const auto& [thing, count] : bag)
            all += " item " + std::to_string(thing.second) + "x" + Value(count).toText();
        return all + " signed " + std::to_string(SignInHelper::getSignCount());
    }

    std::string folder = scratchFolder("worlds");
    std::unique_ptr<GameServer> home;
    int kills = 0;
};

/// A program that plays once it is told to. All begin before the test has threads: a copy of the process would
/// wait forever for what they hold at that moment.
class Program {
public:
    explicit Program(const std::string& folder) {
        int ends[2];
        EXPECT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
        process_ = fork();
        line_ = ends[process_ == 0];
        close(ends[process_ != 0]);
        int port = 0;
        while (process_ == 0) {
            if (read(line_, &port, sizeof port) != sizeof port) _exit(0);
            port = SharedServer::join(folder);
            if (write(line_, &port, sizeof port) != sizeof port) _exit(1);
        }
    }
    /// The server's port.
    int join() {
        int port = 0;
        EXPECT_EQ(write(line_, &port, sizeof port), ssize_t(sizeof port));
        EXPECT_EQ(read(line_, &port, sizeof port), ssize_t(sizeof port));
        return port;
    }
    void kill() {
        ::kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

private:
    pid_t process_;
    int line_;
};

void again(const Value& account, Listener<> done) {
    ManagerRequestLogin::requestUserLogin(account, std::move(done));
}

} // namespace

TEST_F(KeptWorldsTest, ANewLordFindsEverythingAfterBothProgramsWereKilled) {
    using namespace ManagerRequestLogin;
    startBoth();
    login(requestUserRegister, "taoyuan3");
    EXPECT_EQ(begin(), NoRole);
    requestCreateRole(Value::record({{"nick", "刘玄德"}, {"portrait", 2}}), [] {});
    settle();
    enter();
    EXPECT_EQ(session<Lord>().level, 1);
    EXPECT_EQ(session<Lord>().vip, 0);
    EXPECT_EQ(SignInHelper::getSignCount(), 0);
    for (int64_t stage : {101, 102, 103}) win(stage);
    SignInHelper::asynSign(1, {});
    GetAllTask::asynReceive(401, {});
    settle();
    std::string before = possessions();
    EXPECT_NE(before.find("stage 104"), before.npos) << before;
    EXPECT_NE(before.find("signed 1"), before.npos) << before;

    killBoth();
    story.clear();
    login(again, "taoyuan4");
    EXPECT_EQ(story, "toast 密码错误; ") << "The password isn't forgotten, nor written down";
    login(again, "taoyuan3");
    EXPECT_EQ(begin(), RoleExists);
    enter();
    EXPECT_EQ(possessions(), before);

    // While nobody plays, time goes on.
    LotteryBO::asynDoLottery(LotteryBO::Kind::Coin, 1, {});
    settle();
    EXPECT_GT(LotteryBO::getCost(LotteryBO::Kind::Coin, 1), 0);
    GetDayActive::add(TYPE_FIGHT_CHAPTER, 7);
    Clock::pass(86400);
    killBoth();
    login(again, "taoyuan3");
    begin();
    enter();
    EXPECT_EQ(LotteryBO::getCost(LotteryBO::Kind::Coin, 1), 0);
    EXPECT_TRUE(SignInHelper::canSignToday());
    EXPECT_EQ(GetDayActive::getShowList()[0].status, 0);
}

TEST_F(KeptWorldsTest, WhatIsDamagedIsPutAsideAndWhatCannotBeKeptIsNotPromised) {
    using namespace ManagerRequestLogin;
    startBoth();
    login(requestUserRegister, "taoyuan3");
    begin();
    requestCreateRole(Value::record({{"nick", "刘玄德"}, {"portrait", 2}}), [] {});
    settle();
    enter();
    // A folder where the file should go: the disk refuses.
    std::string world = folder + "liubei-1.json";
    std::filesystem::remove(world);
    std::filesystem::create_directories(world + "/in the way");
    SignInHelper::asynSign(1, {});
    settle();
    EXPECT_TRUE(SignInHelper::canSignToday());
    EXPECT_FALSE(story.empty()) << "The player is told";

    std::filesystem::remove_all(world);
    Files::write(world, "{\"answers\": half of it");
    killBoth();
    login(again, "taoyuan3");
    testing::internal::CaptureStderr();
    EXPECT_EQ(begin(), NoRole);
    EXPECT_NE(testing::internal::GetCapturedStderr().find("damaged"), std::string::npos);
    EXPECT_EQ(Files::read(folder + "liubei-1.json.damaged-1"), "{\"answers\": half of it");
}

TEST(SharedServer, LivesAsLongAsSomebodyPlays) {
    std::string folder = scratchFolder("shared");
    Program first(folder), second(folder), third(folder);
    auto answers = [](int port) {
        int status = 0;
        Http::setOffline(false);
        Http::send({.url = "http://127.0.0.1:" + std::to_string(port) + "/serverlist.json"},
                   [&status](const Http::Answer& answer) { status = answer.status; });
        finishExchanges();
        return status == 200;
    };
    int port = first.join();
    EXPECT_EQ(second.join(), port);
    first.kill();
    usleep(600'000);
    EXPECT_TRUE(answers(port));
    second.kill();
    for (int tries = 0; tries < 50 && answers(port); ++tries) usleep(100'000);
    EXPECT_FALSE(answers(port));
    EXPECT_TRUE(answers(third.join()));
    third.kill();
}
