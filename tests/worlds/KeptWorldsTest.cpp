#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/UserData.h"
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
#include "server/LocalSocket.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"
#include "tests/player/LoggedIn.h"

#include <filesystem>

namespace {

void firstTime(const Value& account, Listener<> done) {
    ManagerRequestLogin::requestUserRegister(account, std::move(done));
}

void again(const Value& account, Listener<> done) {
    ManagerRequestLogin::requestUserLogin(account, std::move(done));
}

/// A client and the small server as `./run` has them, and no care at the end of either.
class KeptWorldsTest : public LoggedIn {
protected:
    void startServer() {
        home.reset();
        home = std::make_unique<GameServer>(folder, HttpServer::atPort(0), "one seal for all");
        gameConfig().accountURL = gameConfig().URL = home->address();
    }
    /// Both start on what lies in the folder.
    void startBoth() {
        startServer();
        Session::begin();
        gameConfig().areaId = 1;
    }
    /// What the disk holds now is all that a kill leaves.
    void killBoth() {
        std::string left = scratchFolder("left" + std::to_string(++kills));
        std::filesystem::copy(folder, left, std::filesystem::copy_options::recursive);
        folder = left;
        startBoth();
    }
    void login(void (*request)(const Value&, Listener<>), const char* password, const char* name = "liubei") {
        request(Value::record({{"plat", "self"}, {"accountId", name}, {"passwd", password}}), {});
        settle();
    }
    /// 0 when the server refuses.
    int64_t begin() {
        int64_t state = 0;
        ManagerRequestLogin::requestBeginGame(
            [&state] { state = ManagerData::getCacheData("beginGame").data["state"].toInt(); });
        settle();
        return state;
    }
    void makeLord(const char* name = "liubei") {
        login(firstTime, "taoyuan3", name);
        EXPECT_EQ(begin(), ManagerRequestLogin::NoRole);
        ManagerRequestLogin::requestGetNames([] {});
        settle();
        EXPECT_FALSE(Files::exists(folder + name + "-1.json")) << "Nobody lives there yet";
        ManagerRequestLogin::requestCreateRole(Value::record({{"nick", "刘玄德"}, {"portrait", 2}}), [] {});
        settle();
        enter();
    }
    void enter() {
        ManagerRequestLogin::requestRoleLogin([] {});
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

} // namespace

TEST_F(KeptWorldsTest, ANewLordFindsEverythingAfterBothProgramsWereKilled) {
    using namespace ManagerRequestLogin;
    startBoth();
    makeLord();
    EXPECT_EQ(session<Lord>().level, 1);
    EXPECT_EQ(session<Lord>().vip, 0);
    EXPECT_EQ(SignInHelper::getSignCount(), 0);
    win(101);
    startServer();
    for (int64_t stage : {102, 103}) win(stage);
    EXPECT_EQ(story, "") << "Nobody notices that the server alone fell and was started again";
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

TEST_F(KeptWorldsTest, LordsWhoWereBornWithOneNumberHaveALineupEach) {
    constexpr int64_t LiuBei = 1;
    const std::pair<const char*, int> lords[] = {{"liubei", 1}, {"guanyu", 3}};
    for (const auto& [name, slot] : lords) {
        startBoth();
        makeLord(name);
        home.reset();
        std::string file = folder + name + "-1.json";
        World world(Value::parse(*Files::read(file)));
        world.renumber(100086);
        Files::write(file, world.state().json());
    }
    for (bool isArranged : {false, true})
        for (const auto& [name, slot] : lords) {
            startBoth();
            login(again, "taoyuan3", name);
            begin();
            enter();
            EXPECT_EQ(UserData::getFightIndex(HERO_FIGHT_FOR_COMBAT, LiuBei), isArranged ? slot : 0) << name;
            UserData::clearMember(HERO_FIGHT_FOR_COMBAT);
            UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_COMBAT, slot, LiuBei);
            UserData::writeFightList();
        }
}

TEST_F(KeptWorldsTest, ADiskInTroubleCostsNoLordAndIsTold) {
    startBoth();
    makeLord();
    win(101);
    killBoth();
    login(again, "taoyuan3");
    EXPECT_EQ(begin(), ManagerRequestLogin::RoleExists);
    enter();
    win(102);

    auto spoil = [this](const char* file) { Files::write(folder + file, "{\"half of"); };
    // A folder in the place of a file can be neither read nor written.
    auto hide = [this] {
        std::filesystem::rename(folder + "liubei-1.json", folder + "away");
        std::filesystem::create_directories(folder + "liubei-1.json/in the way");
    };
    auto giveBack = [this] {
        std::filesystem::remove_all(folder + "liubei-1.json");
        std::filesystem::rename(folder + "away", folder + "liubei-1.json");
    };
    hide();
    SignInHelper::asynSign(1, {});
    settle();
    EXPECT_EQ(story, "toast 存档无法写入，请检查磁盘空间; ");
    EXPECT_TRUE(SignInHelper::canSignToday()) << "What can't be kept isn't promised";
    giveBack();

    struct {
        std::function<void()> trouble;
        /// At the login, at the gate, and what is left there at the second try.
        std::string login, gate;
        int64_t state, stage;
        std::function<void()> mend = [] {};
    } cases[] = {
        // Stage 102 was won after the login.
        {[&] { spoil("liubei-1.json"); }, "", "toast 存档已损坏，已换回上次登录时的备份，请重试; ", 2, 102},
        {[&] { spoil("accounts.json"); }, "toast 存档已损坏，已换回上次登录时的备份，请重试; ", "", 2, 102},
        {hide, "", "toast 存档暂时无法读取，请稍后再试; ", 2, 102, giveBack},
        {[&] { spoil("liubei-1.json"), spoil("liubei-1.json.copy"); }, "",
         "toast 存档已损坏，又没有备份，只能重新开始; ", 1, 0},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.login + each.gate);
        each.trouble();
        killBoth();
        story.clear();
        login(again, "taoyuan3");
        EXPECT_EQ(story, each.login);
        if (!story.empty()) login(again, "taoyuan3");
        story.clear();
        begin();
        EXPECT_EQ(story, each.gate);
        each.mend();
        EXPECT_EQ(begin(), each.state);
        if (each.state == ManagerRequestLogin::NoRole) continue;
        enter();
        EXPECT_EQ(CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER), each.stage);
    }
    EXPECT_EQ(Files::read(folder + "liubei-1.json.damaged-1"), "{\"half of");
}

TEST_F(KeptWorldsTest, NobodyUndoesWhatWasWrittenElsewhere) {
    startBoth();
    makeLord();
    win(101);
    std::string backup = *Files::read(folder + "liubei-1.json");
    win(102);
    Files::write(folder + "liubei-1.json", backup);
    std::string elsewhere = scratchFolder("elsewhere") + "accounts.json";
    std::filesystem::copy(folder + "accounts.json", elsewhere);
    Accounts(elsewhere).add("guanyu", "taoyuan3");
    Files::write(folder + "accounts.json", *Files::read(elsewhere));

    SignInHelper::asynSign(1, {});
    settle();
    EXPECT_EQ(story, "error 帐号在其他地方登录，请退出重新登录; ");
    EXPECT_EQ(Files::read(folder + "liubei-1.json"), backup);
    login(again, "taoyuan3");
    EXPECT_EQ(begin(), ManagerRequestLogin::RoleExists);
    enter();
    EXPECT_EQ(CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER), 102);
    story.clear();
    login(firstTime, "taoyuan3", "zhangfei");
    login(again, "taoyuan3", "guanyu");
    EXPECT_EQ(story, "");
}

TEST_F(KeptWorldsTest, TheServerIsFoundWhereverItsFolderLies) {
    std::string noSockets = scratchFolder("stick");
    std::filesystem::create_directories(noSockets + "server.socket/in the way");
    for (const std::string& place :
         {folder, noSockets, scratchFolder("我的 备份") + std::string(100, 'x') + "/"}) {
        SCOPED_TRACE(place);
        folder = place;
        Files::makeFolders(folder);
        home = std::make_unique<GameServer>(folder, LocalSocket::listen(folder));
        std::string file = LocalSocket::pathIn(folder);
        Http::setSocket(file);
        Session::begin();
        gameConfig().areaId = 1;
        gameConfig().accountURL = gameConfig().URL = home->address();
        makeLord();
        EXPECT_TRUE(Files::exists(folder + "liubei-1.json"));
        LocalSocket::remove(file);
        Http::setSocket("");
    }
}
