#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "guide/GuideActs.h"
#include "guide/GuideTip.h"
#include "heroes/FedHero.h"
#include "heroes/dialogs/HeroUseExpItemDlg.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/guide/GuideAims.h"
#include "player/guide/GuideSteps.h"
#include "player/guide/NewerDM.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/HeroBO.h"
#include "player/shops/LotteryBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/SignInHelper.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ItemRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "server/rules/Rules.h"
#include "shell/Doors.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tests/play/Play.h"
#include "tests/server/Desync.h"
#include "tests/server/Latency.h"
#include "tests/support/Scratch.h"

#include <algorithm>
#include <filesystem>
#include <set>

namespace {

constexpr int LastLevel = 40;
constexpr int64_t LiuBei = 1, DianWei = 20, XiaoQiao = 23;

int64_t frontier() {
    return CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER);
}

/// A player who does as the guide says, and else what everybody does: go on in the campaign.
class Pupil : public Play {
protected:
    Pupil() { server.holdTime(false); }
    void createLord() {
        start();
        play("label_click_screen_star.png; 注册; 请输入账号; write liubei; 请输入密码; write taoyuan; "
             "请确认密码; write taoyuan; 注册; 三顾茅庐; 进入游戏; r_zb02.png; 确定");
    }
    /// As a lord who is about to raise his first suit, and has all that it takes.
    void enterBeforeTheSuit(const std::vector<int64_t>& moreHeroes = {}) {
        server.world.newLord("test", 1);
        for (int64_t hero : moreHeroes) server.world.give(ITEM_TYPE_HERO, hero, 1);
        server.world.lord().set("newState", "1312710000").set("level", 5).set("combat", 108);
        for (int64_t material : {2, 19, 23, 49}) server.world.give(ITEM_TYPE_MATERIAL, material, 1);
        start();
        enterGame();
    }
    void followUntil(const std::function<bool()>& done) {
        constexpr double patience = 1000, pause = 0.3;
        for (double time = 0; !done(); time += pause) {
            ASSERT_LT(time, patience) << "The guide gets nowhere in lesson " << GuideSteps::current();
            ASSERT_FALSE(HasFailure()) << "Lesson " << GuideSteps::current();
            goOn();
            play("wait " + std::to_string(pause));
            noteLesson();
        }
    }
    void noteLesson() {
        if (GuideSteps::current() == lesson_) return;
        lesson_ = GuideSteps::current();
        lessons_ += " " + std::to_string(lesson_);
    }
    virtual void goOn() {
        // The next one follows at once.
        noteLesson();
        if (GuideTip::wantedNow()) return play("guide");
        if (SceneQuery::has("军粮上限")) return play("aside");
        if (SceneQuery::find("btn_continue_normal.png")) return play("btn_continue_normal.png");
        if (!isFree()) return;
        if (screen() == "StartGameView")
            if (std::string hero = GuideActs::freeHero(); !hero.empty()) return play(hero);
        if (SceneQuery::find("btn_fight_normal.png")) return play("btn_fight_normal.png");
        const Combat* next = CombatDM::getById(frontier());
        // Only towns have a name on the map; of the camps that are lit, the next one is the furthest.
        if (screen() == "ChoseLevelView")
            play(next->isElite() ? next->combatName : "level_n_open.png");
        else if (SceneQuery::find("btn_return_normal.png"))
            play("btn_return_normal.png");
    }
    /// Whether the guide leaves the player alone for a while.
    bool isFree() {
        play("wait 3");
        return !GuideTip::wantedNow();
    }
    /// Whoever has only done as he was told may be too weak for what comes next.
    void growStrong() {
        constexpr double trained = 5000;
        for (HeroTable& hero : session<Roster>().heroes) {
            hero.train = {trained, trained, 0, trained, 0};
            Value record = server.world.hero(hero.heroId);
            for (const char* value : {"addHp", "attack", "magAttack"}) record.set(value, trained);
        }
    }
    /// As any reward does that brings enough experience.
    void gainLevel() {
        int64_t exp = LordDM::getExpByLevel(session<Lord>().level) - session<Lord>().exp;
        server.world.giveExp(exp);
        UserInfo::addExp(exp);
        ManagerUI::addTeamUpgradeDialog();
        play("see 军粮上限");
    }
    void gainAllLevels() {
        while (session<Lord>().level < LastLevel && !HasFailure()) {
            gainLevel();
            auto followed = [this] { return !SceneQuery::has("军粮上限") && isFree(); };
            followUntil(followed);
            // One that pauses goes on, and one that finds nothing to point at tells of it.
            if (GuideSteps::current() != 0) play("wait 8");
            followUntil(followed);
        }
    }

    int64_t lesson_ = 0;
    std::string lessons_; ///< all that have begun
};

struct Device {
    int width, height;
    /// An update has changed all words by which the lessons find things.
    bool reworded = false;
};

class LessonsTest : public Pupil, public testing::WithParamInterface<Device> {
protected:
    LessonsTest() { Screen::setPixels(GetParam().width, GetParam().height); }
    ~LessonsTest() override {
        Screen::setPixels(1136, 640);
        Files::removeFolder(device + "cache");
        Files::replaced();
    }
    void reword() {
        std::set<std::string> captions;
        for (const GuideRecord& lesson : GuideScript().lessons)
            for (const GuideAction& step : lesson.process) captions.insert({step.on, step.when});
        captions.erase("");
        for (std::string folder : {"texts/", "tables/"}) {
            Files::makeFolders(device + "cache/res/" + folder);
            for (const auto& file : std::filesystem::directory_iterator("res/" + folder)) {
                std::string name = folder + file.path().filename().string(), content = *Files::read(name);
                int number = 100;
                for (const std::string& caption : captions) {
                    std::string old = '"' + caption + '"', other = "\"新词" + std::to_string(++number) + '"';
                    for (size_t at = 0; (at = content.find(old, at)) != content.npos;)
                        content.replace(at, old.size(), other);
                }
                Files::write(device + "cache/res/" + name, content);
            }
        }
        Files::replaced();
    }
};

/// A player who knows it all already: he skips what can be skipped, and helps himself as soon as he can.
class QuickLessonsTest : public Pupil {
protected:
    void goOn() override {
        if (SceneQuery::find("跳过")) return play("跳过");
        // It tells him what he has got.
        if (!GuideTip::wantedNow() && SceneQuery::find("确定")) return play("确定");
        if (!screen().empty() && isFree())
            if (Deed deed = findDeed()) {
                deed();
                return play("wait 1");
            }
        Pupil::goOn();
    }

private:
    /// One of the things by which he can help himself now; nothing when there is none.
    using Deed = std::function<void()>;
    static Deed findDeed() {
        if (Deed prize = findPrize()) return prize;
        if (Deed call = findHero()) return call;
        for (const HeroTable& hero : session<Roster>().heroes)
            if (Deed raise = findRaise(hero)) return raise;
        return {};
    }
    static Deed findPrize() {
        for (const MainTask& task : GetAllTask::getShowList())
            if (task.canReceive()) return [id = task.taskId] { GetAllTask::asynReceive(id, {}); };
        for (const Combat& stage : CombatDM::getAll())
            if (!GuideAims::isReached(Value::record({{"chest", stage.combatId}})) &&
                !CombatDM::getPassAward(VIEW_FOR_CHAPTER, stage.combatId).empty())
                return [id = stage.combatId] { CombatBO::asynGetCombatAward(VIEW_FOR_CHAPTER, id, {}); };
        if (!SignInHelper::canSignToday()) return {};
        return [] { SignInHelper::asynSign(SignInHelper::getSignCount() + 1, {}); };
    }
    static Deed findHero() {
        for (const HeroKind* hero : HeroDM::getAllHero())
            if (!UserData::hasHero(hero->heroId) && HeroBO::canRecruit(*hero) &&
                canPay(HeroDM::getHeroRecruitCost(hero->defaltStar)))
                return [id = hero->heroId] { HeroBO::asynComposeHero(id, {}); };
        for (auto kind : {LotteryBO::Kind::Coin, LotteryBO::Kind::Ingot})
            if (LotteryBO::getCost(kind, 1) == 0) return [kind] { LotteryBO::asynDoLottery(kind, 1, {}); };
        return {};
    }
    static bool canPay(double coins) { return session<Lord>().coin >= coins; }
    static Deed findRaise(const HeroTable& hero) {
        int64_t id = hero.heroId;
        for (int64_t pill : HeroUseExpItemDlg::Items)
            if (BagBO::count(BAG_KIND_XIAOHAOPIN, pill) > 0 && FedHero(id).refusal().empty())
                return [id, pill] { ManagerRequest::requestUseItemExt({}, id, {{pill, 1}}); };
        for (int slot = 1; slot <= 4; ++slot)
            if (EquipBO::isHeroEquipCanMerge(id, slot) == EquipBO::Readiness::Ready)
                return [id, slot] { EquipBO::asynUpgradeEquip(id, slot, {}); };
        if (EquipBO::canShenJie(hero)) return [id] { EquipBO::asynEquipPromote(id, {}); };
        for (int skill = 1; skill <= 4 && LordDM::isOpen(MODULE_SKILL_UPGRADE); ++skill)
            if (int level = hero.skillLv[static_cast<size_t>(skill) - 1];
                level > 0 && UserInfo::getSkillPoint() > 0 && UserData::canHeroSkillUpgrade(id, skill) &&
                canPay(SkillDM::getSkillUpCost(skill, level)))
                return [id, skill] { ManagerRequest::requestUpgradeSkill({}, id, skill); };
        return {};
    }
};

/// Whoever is cut off tries again.
class PatientPupil : public Pupil {
protected:
    void goOn() override {
        if (SceneQuery::has("请重试")) return tap(SceneQuery::find("确定"));
        if (auto wanted = GuideTip::wantedNow()) return tap(wanted);
        Pupil::goOn();
    }
    /// A script would wait for what the lost connection has covered, and lift its finger at once.
    void tap(std::optional<Vec2> place) {
        if (!place) return;
        Touches::began(*place);
        play("wait 0.7");
        Touches::ended(*place);
    }
};

/// On a bad line: every third exchange never reaches the server.
class LostLessonsTest : public PatientPupil {
protected:
    LostLessonsTest() {
        Http::setTransport(
            [this](const Http::Request& request, const std::function<void(const Http::Answer&)>& hear) {
                Http::Answer answer = {.error = Http::NotConnected};
                if (!bad_ || ++exchanges_ % 3 != 0) {
                    HttpServer::Reply reply = server.reply(onTheWire(request));
                    answer = {.status = reply.status, .body = reply.body};
                }
                Loop::after(0.05, [hear, answer] { hear(answer); });
            });
    }
    ~LostLessonsTest() override { Http::setTransport({}); }

    bool bad_ = false;
    int exchanges_ = 0;
};

/// Each answer takes its time.
class SlowLessonsTest : public Pupil {
protected:
    SlowLessonsTest() { latency_.seconds = 2; }

private:
    Latency latency_{server};
};

/// Whatever the player does for the first time is refused.
class RefusedLessonsTest : public Pupil {
protected:
    RefusedLessonsTest() {
        server.setMood([this](const Value& item, const std::function<Value()>& honest) {
            constexpr int Overloaded = 500;
            std::string request = item["request"].toText();
            bool first = known_.insert(request).second;
            return refuses_ && (first || request == forever_) ? Value(Overloaded) : honest();
        });
    }
    void goOn() override {
        if (SceneQuery::has("网络异常，请重新挑战")) return play("确定");
        Pupil::goOn();
    }

    bool refuses_ = false;
    std::string forever_;

private:
    std::set<std::string> known_;
};

/// Whatever the player does for the first time is done, but its answer is lost.
class UnheardLessonsTest : public PatientPupil {
protected:
    UnheardLessonsTest() {
        server.setMood([this](const Value& item, const std::function<Value()>& honest) {
            bool first = known_.insert(item["request"].toText()).second;
            if (loses_ && first) server.loseNextAnswer();
            return honest();
        });
    }

    bool loses_ = false;

private:
    std::set<std::string> known_;
};

using LateLessonsTest = Pupil;

} // namespace

// Each comes once and finds what it points at: a lesson that doesn't is reported, and fails the script.
TEST_P(LessonsTest, TeachAllOnceAndInOrder) {
    createLord();
    if (GetParam().reworded) reword();
    // The pills that he was told to give have been given.
    followUntil([] { return GuideSteps::current() == 205; });
    EXPECT_EQ(server.world.hero(LiuBei)["level"].toInt(), 3);
    followUntil([] { return session<Lord>().newCombatState == 236; });
    EXPECT_EQ(server.world.hero(XiaoQiao)["level"].toInt(), 4);
    // The first battle without a guide opens a chest, whoever was drawn before.
    growStrong();
    followUntil([] { return frontier() == 105; });
    EXPECT_EQ(CombatProgress::getFightCombat(VIEW_FOR_CHAPTER, 104)->star, 3);
    growStrong();
    // By now a draw is free again.
    Clock::pass(600);
    followUntil([this] { return session<Lord>().newCombatState == 268 && isFree(); });
    EXPECT_EQ(server.world.lord()["newState"].toText(), "1062680000");
    EXPECT_EQ(timesAsked("doLottery"), 3);
    growStrong();
    followUntil([this] { return session<Lord>().newCombatState == 290 && isFree(); });
    EXPECT_EQ(findDesync(server.world), "");

    gainAllLevels();
    EXPECT_EQ(lessons_,
              " 50 60 101 102 103 104 106 200 205 210 215 220 225 230 235 236 240 241 242 245 250 255 260"
              " 265 266 267 268 130 131 270 271 300 272 132 275 280 285 290 133 223 140 143 144 145 148"
              " 150 151 152 155 160 170 180");
    EXPECT_EQ(server.world.lord()["newState"].toText(), "180290300223");

    start();
    play("label_click_screen_star.png; 登录; 进入游戏; wait 5");
    // The gift of the week comes by itself, once a run.
    if (screen() == "ActivityLoginDaysView") play("btn_return_normal.png; wait 2");
    EXPECT_EQ(GuideSteps::current(), 0);
    play("btn_bag_normal.png; btn_return_normal.png; see btn_bag_normal.png");
}

INSTANTIATE_TEST_SUITE_P(Shapes, LessonsTest,
                         testing::Values(Device{1136, 640}, Device{960, 640}, Device{1024, 768},
                                         Device{1280, 1024}, Device{2400, 1080}, Device{1136, 640, true}));

TEST_F(LostLessonsTest, WaitForTheConnection) {
    createLord();
    bad_ = true;
    followUntil([] { return session<Lord>().newCombatState == 236; });
    EXPECT_EQ(lessons_, " 50 60 101 102 103 104 106 200 205 210 215 220 225 230 235 236");
    EXPECT_FALSE(server.world.hero(XiaoQiao).isAbsent());
}

/// On another device, say.
TEST_F(LateLessonsTest, GoOnWhereEverythingWasDoneAlready) {
    createLord();
    followUntil([] { return frontier() > 101; });
    answerAs(server.world, "getCombatAward", Value::parse(R"({"type":1,"id":101})"));
    server.world.give(ITEM_TYPE_HERO, XiaoQiao, 1);
    followUntil([] { return frontier() > 103 && session<Roster>().find(XiaoQiao); });
}

TEST_F(RefusedLessonsTest, LeadBackToWhatWasRefused) {
    createLord();
    followUntil([] { return GuideSteps::current() > 0; });
    refuses_ = true;
    followUntil([] { return session<Lord>().newCombatState == 236; });
    EXPECT_EQ(lessons_, " 50 60 101 102 103 104 106 200 205 210 215 220 225 230 235 236");
    EXPECT_FALSE(server.world.hero(XiaoQiao).isAbsent());
    forever_ = "upgradeSkill";
    for (int lesson : {268, 290}) {
        growStrong();
        followUntil([&] { return session<Lord>().newCombatState == lesson && isFree(); });
    }
    gainAllLevels();
    EXPECT_LT(timesAsked("upgradeSkill"), 10);
    EXPECT_EQ(findDesync(server.world), "");
}

TEST_F(RefusedLessonsTest, FightTheStorysBattleAgainWhenItsEndIsRefused) {
    server.world.newLord("test", 1);
    server.world.lord().set("newState", "1062000000").set("level", 2).set("combat", 101);
    start();
    enterGame();
    refuses_ = true;
    followUntil([] { return frontier() == 103; });
    EXPECT_EQ(timesAsked("beginCombat"), 3);
}

/// It has closed the page, and the way back is long.
TEST_F(RefusedLessonsTest, LeadOnToTheSuitWhenOneOfItsPiecesIsRefused) {
    enterBeforeTheSuit();
    auto upgrades = [this](long times) { return [=, this] { return timesAsked("upgradeEquip") == times; }; };
    followUntil(upgrades(2));
    forever_ = "upgradeEquip";
    refuses_ = true;
    followUntil(upgrades(3));
    refuses_ = false;
    followUntil([this] { return server.world.hero(LiuBei)["equipQuality"] == 2; });
}

TEST_F(RefusedLessonsTest, LetGoOfWhomeverIsRefusedForEver) {
    struct Case {
        const char* request;
        const char* done;
        int level;
        int64_t won;
    };
    const Case cases[] = {{"getCombatAward", "1060000000", 2, 101},
                          {"beginCombat", "1062000000", 2, 101},
                          {"destinyHero", "145295300223", 17, 130}};
    start();
    enterGame();
    for (const Case& each : cases) {
        refuses_ = false;
        server.world.newLord("test", 1);
        server.world.give(ITEM_TYPE_PROP, PROP_ID_DESTINY_STONE, 200);
        server.world.lord().set("newState", each.done).set("level", each.level).set("combat", each.won);
        Value stage = Value::record({{"combatId", each.won}, {"result", 3}, {"pass", 0}});
        server.world.answer("getCombats").set("combats", Value::list({stage}));
        start();
        play("label_click_screen_star.png; 登录; 进入游戏; wait 2");
        refuses_ = true;
        forever_ = each.request;
        long before = timesAsked(each.request);
        followUntil([&] { return timesAsked(each.request) > before && !screen().empty() && isFree(); });
        EXPECT_LT(timesAsked(each.request) - before, 8) << each.request;
    }
}

TEST_F(UnheardLessonsTest, LeadOnFromWhatIsDone) {
    createLord();
    followUntil([] { return GuideSteps::current() > 0; });
    loses_ = true;
    followUntil([] { return session<Lord>().newCombatState == 236; });
    EXPECT_EQ(lessons_, " 50 60 101 102 103 104 106 200 205 210 215 220 225 230 235 236");
    EXPECT_FALSE(server.world.hero(XiaoQiao).isAbsent());
    EXPECT_EQ(timesAsked("ingotBuy"), 0) << "The guide has led to a purchase";
}

TEST_F(UnheardLessonsTest, RaiseASuitThoughAnUpgradeIsRefusedForHavingBeenMade) {
    enterBeforeTheSuit();
    loses_ = true;
    followUntil([this] { return server.world.hero(LiuBei)["equipQuality"] == 2; });
}

TEST_F(SlowLessonsTest, WaitForTheServer) {
    createLord();
    followUntil([] { return frontier() == 105; });
    growStrong();
    followUntil([this] { return session<Lord>().newCombatState == 268 && isFree(); });
    growStrong();
    followUntil([] { return GuideSteps::current() == 272; });
}

TEST(Lessons, BeginThoughAnOlderUpdateDoesNotSayWhen) {
    std::string shipped = Files::writableFolder(), updated = scratchFolder("older");
    Files::useFolder(updated);
    Files::makeFolders(updated + "cache/res/guide");
    Files::write(updated + "cache/res/guide/lessons.json", R"([{"id": 200, "prev": 0, "process": []}])");
    Session::begin();
    EXPECT_FALSE(NewerDM::showReturnBtn(101));
    Files::useFolder(shipped);
    Session::begin();
}

TEST_F(LateLessonsTest, FindAHeroFarDownByTheNameThatAnOlderUpdateGives) {
    std::string lessons = *Files::read("guide/lessons.json"), portrait = "r_liubei.png";
    for (size_t at = 0; (at = lessons.find(portrait, at)) != lessons.npos;)
        lessons.replace(at, portrait.size(), "刘备");
    Files::makeFolders(device + "cache/res/guide");
    Files::write(device + "cache/res/guide/lessons.json", lessons);
    enterBeforeTheSuit({2, 3, 4, 5, 6, 7, 8, 9});
    followUntil([this] { return server.world.hero(LiuBei)["equipQuality"] == 2; });
    Files::removeFolder(device + "cache");
}

TEST_F(QuickLessonsTest, PassOverWhatIsDoneAlready) {
    createLord();
    followUntil([this] { return !session<Roster>().heroes.empty(); });
    for (int lesson : {236, 268, 290}) {
        growStrong();
        followUntil([&] { return session<Lord>().newCombatState == lesson && isFree(); });
    }
    EXPECT_EQ(findDesync(server.world), "");
    gainAllLevels();
    EXPECT_EQ(lessons_,
              " 50 60 200 205 210 215 220 225 230 235 236 240 241 242 245 250 255 265 266 267 268 130 131 270"
              " 271 300 272 132 275 280 285 290 133 223 140 143 144 145 148 150 151 152 155 160 170 180");
}

TEST_F(LateLessonsTest, ReachThePlayerWhateverHasHappened) {
    struct Case {
        const char* who;
        const char* done;
        int level;
        int64_t won;
        const char* lessons;
        std::function<void(World&)> happened;
        Value hero = {}; ///< what the first one, or the one that it names, has become
    };
    const Case cases[] = {
        {"who has drawn already", "1010000000", 1, 0, " 102 103 104",
         [](World& world) {
             for (Value draw : world.answer("getLotteryInfo")["lotteryInfo"].items()) draw.set("cdt", 600);
         }},
        {"who has spent what a hero costs", "1062250000", 3, 103, " 235 236",
         [](World& world) {
             world.give(ITEM_TYPE_YUANSHEN, XiaoQiao, 100);
             world.lord().set("coin", 40000).set("ingot", 100);
         }},
        {"who lacks the power for the next battle", "1062100000", 3, 102, " 215",
         [](World& world) { world.lord().set("power", 1); }},
        {"whose best heroes stand further down", "1062300000", 3, 103, " 235 236", [](World&) {}},
        {"who has upgraded nothing before", "1312710000", 5, 108, " 300",
         [](World& world) {
             for (int64_t material : {2, 19, 23, 49}) world.give(ITEM_TYPE_MATERIAL, material, 1);
         },
         Value::record({{"equipQuality", 2}})},
        {"who can raise no suit after shopping", "1312700000", 5, 108, " 271", [](World&) {}},
        {"who has used up the free draws", "1062600000", 5, 105, " 265 266 267",
         [](World& world) {
             for (Value draw : world.answer("getLotteryInfo")["lotteryInfo"].items()) draw.set("freeTimes", 0);
         }},
        {"who has taken no prize yet", "1312720000", 5, 111, " 275",
         [](World& world) {
             world.answer("getAllTask")
                 .set("taskInfos", Value::parse(R"([{"taskId":37},{"taskId":403},{"taskId":501}])"));
         },
         Value::record({{"heroId", DianWei}})},
        // It opens once a run, over the town in which the lesson is to begin.
        {"whom a gift awaits", "132295300000", 11, 130, " 133 223",
         [](World& world) { world.answer("getSevenData").set("orders", Value::list()); }},
        {"whose first hero was left behind by all others", "140295300223", 14, 130, " 143",
         [](World& world) {
             for (Value hero : world.answer("getHeroList")["heroList"].items())
                 hero.set("level", hero["heroId"] == 1 ? 1 : 14);
         }},
        {"who has the stones to raise a destiny", "145295300223", 17, 130, " 148",
         [](World& world) { world.give(ITEM_TYPE_PROP, PROP_ID_DESTINY_STONE, 200); },
         Value::record({{"destinyLevel", 2}})},
    };
    start();
    enterGame();
    for (const Case& each : cases) {
        server.world.newLord("test", 1);
        for (int64_t hero : {2, 3, 4, 5, 6, 7, 8, 9}) server.world.give(ITEM_TYPE_HERO, hero, 1);
        server.world.lord().set("newState", each.done).set("level", each.level).set("combat", each.won);
        each.happened(server.world);
        lessons_.clear();
        lesson_ = 0;
        start();
        play("label_click_screen_star.png; 登录; 进入游戏; wait 2");
        followUntil([&] { return lessons_.size() >= std::string(each.lessons).size() && isFree(); });
        EXPECT_EQ(lessons_, each.lessons) << each.who;
        for (const char* payment : {"doLottery", "ingotBuy"}) EXPECT_EQ(timesAsked(payment), 0) << each.who;
        // It sells nothing but the lesson.
        EXPECT_NE(screen(), "NewerShopView") << each.who;
        for (const auto& [field, value] : each.hero.fields())
            EXPECT_EQ(server.world.hero(each.hero["heroId"].toInt(LiuBei))[field], value) << each.who;
    }
}

TEST_F(LateLessonsTest, TakeADoubleTapForOne) {
    createLord();
    play("guide; guide; see 您可算醒了; guide; wait 1; guide; see 岂容你染指; wait 1");
    Vec2 middle = GuideTip::wantedNow().value();
    for (int taps = 0; taps < 2; ++taps) {
        Touches::began(middle);
        Touches::ended(middle);
        play("wait 0.1");
    }
    EXPECT_TRUE(SceneQuery::has("你兵不过千"));
}

TEST_F(LateLessonsTest, GoOnWhereTheFirstBattleWasLeft) {
    createLord();
    followUntil([this] { return timesAsked("beginCombat") == 1 && screen().empty(); });
    start();
    play("label_click_screen_star.png; 登录; 进入游戏; see 冀州的黄巾军正在劫掠百姓");
    followUntil([] { return frontier() == 102; });
}

TEST_F(LateLessonsTest, LeaveWhoLacksThePowerForABattleFreeToGetIt) {
    server.world.newLord("test", 1);
    server.world.lord().set("newState", "1062000000").set("level", 2).set("combat", 101).set("power", 1);
    start();
    enterGame();
    EXPECT_TRUE(isFree());
    for (Value offer : server.world.answer("getIngotBuyInfo")["ingotBuyInfo"].items()) offer.set("times", 1);
    server.world.lord().set("ingot", 100);
    UserInfo::addIngot(100);
    Doors::open("ExchangeActionDlg");
    play("wait 1; 确定; wait 1");
    followUntil([this] { return timesAsked("beginCombat") == 1 && screen().empty(); });
}

TEST_F(LateLessonsTest, LeaveADialogOverTheHandToThePlayerThoughAnAnswerIsAwaited) {
    server.world.newLord("test", 1);
    server.world.lord().set("newState", "1062200000").set("level", 3).set("combat", 103);
    start();
    enterGame();
    play("see 幽州到手; wait 1; guide; wait 2");
    Latency line(server);
    line.seconds = 20;
    ManagerRequest::requestGetChatList({}, false);
    ManagerUI::addTeamUpgradeDialog();
    auto wait = [this](double seconds) {
        for (double time = 0; time < seconds; time += Loop::Step) step();
    };
    wait(2);
    Touches::began({5, 5});
    Touches::ended({5, 5});
    wait(1);
    EXPECT_FALSE(SceneQuery::has("军粮上限"));
}

TEST_F(LateLessonsTest, LeadAgainToALineupThatWasLeft) {
    server.world.newLord("test", 1);
    for (int64_t hero : {2, 3, 4}) server.world.give(ITEM_TYPE_HERO, hero, 1);
    server.world.lord().set("newState", "1062300000").set("level", 3).set("combat", 103);
    start();
    enterGame();
    followUntil([] { return screen() == "StartGameView"; });
    play("wait 2");
    EXPECT_EQ(GuideSteps::current(), 235);
    EXPECT_EQ(session<Lord>().newCombatState, 230);
}

TEST_F(LateLessonsTest, TakeTheScreenFromAFingerThatIsOnAButton) {
    server.world.newLord("test", 1);
    server.world.lord().set("newState", "1062600000").set("level", 5).set("combat", 105);
    start();
    enterGame();
    Vec2 heroes = SceneQuery::find("btn_hero_normal.png").value();
    for (int tries = 0; tries < 20 && GuideSteps::current() == 0; ++tries) {
        Touches::began(heroes);
        play("wait 0.1");
    }
    ASSERT_EQ(GuideSteps::current(), 265);
    Touches::ended(heroes);
    play("wait 1");
    EXPECT_NE(screen(), "HeroView");
}
