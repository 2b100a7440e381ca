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
    auto play = [&folder] {
        int port[2];
        EXPECT_EQ(pipe(port), 0);
        pid_t player = fork();
        if (player == 0) {
            int told = SharedServer::join(folder);
            if (write(port[1], &told, sizeof told) != sizeof told) _exit(1);
            while (true) pause();
        }
        int told = 0;
        EXPECT_EQ(read(port[0], &told, sizeof told), ssize_t(sizeof told));
        close(port[0]);
        close(port[1]);
        return std::pair(player, told);
    };
    auto kill = [](pid_t player) {
        ::kill(player, SIGKILL);
        waitpid(player, nullptr, 0);
    };
    auto answers = [](int port) {
        int status = 0;
        Http::setOffline(false);
        Http::send({.url = "http://127.0.0.1:" + std::to_string(port) + "/serverlist.json"},
                   [&status](const Http::Answer& answer) { status = answer.status; });
        finishExchanges();
        return status == 200;
    };
    auto [first, port] = play();
    auto [second, samePort] = play();
    EXPECT_EQ(port, samePort);
    kill(first);
    usleep(600'000);
    EXPECT_TRUE(answers(port));
    kill(second);
    for (int tries = 0; tries < 50 && answers(port); ++tries) usleep(100'000);
    EXPECT_FALSE(answers(port));
    auto [third, newPort] = play();
    EXPECT_TRUE(answers(newPort));
    kill(third);
}
