#include "engine/world/Clock.h"
#include "engine/world/Scene.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/UIView.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/Dialog.h"
#include "player/BagBO.h"
#include "player/UserBO.h"
#include "player/UserInfo.h"
#include "server/rules/Rules.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/monkey/Eyes.h"
#include "tests/screens/Explorer.h"
#include "tests/support/Morning.h"

#include <algorithm>

namespace {

/// A mail, a payment, a dialog above or the clock may bring anything while something is open.
class NewsTest : public Explorer {
protected:
    /// Both sides know of it.
    void gain(BagKind kind) {
        auto give = [this, kind](int64_t id, double count) {
            server.world.give(kind, id, count);
            BagBO::addBag(kind, id, count);
        };
        if (kind == BAG_KIND_VIGOR) return void(UserBO::reduceVigor(2));
        if (kind == BAG_KIND_YUANSHEN)
            for (const HeroKind* hero : HeroDM::getAllHero()) give(hero->heroId, 15);
        else if (std::vector<Award> stacks = BagBO::getBagsByKind(kind); !stacks.empty())
            for (const Award& stack : stacks) give(stack.id, 3);
        else
            give(0, 123456789);
    }
    void setVip(int level) {
        server.world.lord().set("vip", level);
        UserInfo::setVIP(level);
    }
    void setLevel(int level) {
        session<Lord>().level = level;
        session<Lord>().exp = 0;
        server.world.lord().set("level", level).set("exp", 0);
    }
    void pay() {
        Value levels = Value::record({{"oldVipLv", session<Lord>().vip}, {"newVipLv", 12}});
        setVip(12);
        NotificationData::notify(VIPLevelEvent, levels);
        NotificationData::notify(RechargeEvent);
    }
    void rise() {
        while (session<Lord>().level < 80) UserInfo::addExp(20000);
        setLevel(80);
        wait(1);
        for (const Ref<Dialog>& dialog : all<Dialog>(Scene::running()))
            if (Eyes::kind(dialog.get()) == "TeamUpgradeDlg") dialog->close();
    }
    /// On the first morning.
    void beginAnew(const World& world) {
        server.world = world.copy();
        beginMorning();
        returnToGame();
    }

    struct News {
        const char* name;
        std::function<void()> happen;
    };
    /// What differs on purpose after some news; without any, always.
    static bool isExcepted(const std::string& layer, const std::string& news) {
        const struct {
            const char* layer;
            const char* news;
        } exceptions[] = {
            // They go on by themselves.
            {"ReplayBattleView", ""},
            {"ChristmasActivityView", ""}, // the names of winners
            // It tells what a level brought.
            {"TeamUpgradeDlg", ""},
            // Lords stand in lists as the server told of them.
            {"GangFunView", "a new level"},
            {"FameRankAllDlg", "a new level"},
            // It is built anew, and begins with its first small pages.
            {"HeroUpgradeView", "a new level"},
            // New goods are looked at from the first tab on.
            {"VarietyShopView", "a night"},
            // The way leads to what is first in a list, and that is another mail or encounter by now.
            {"MailsView", "a night"},
            {"MailInfoDlg", "a night"},
            {"TriggerView", "a nap"},
            // It counts minutes, and one may end before the morning's news have come.
            {"PartyMyHeroDlg", "a night"},
        };
        return std::ranges::any_of(exceptions, [&](const auto& each) {
            return layer == each.layer && (!*each.news || news == each.news);
        });
    }
    /// Until all has come, and the hints of a page that has just opened have gone.
    static constexpr double Pause = 3;
    /// What is drawn anew while nothing happens goes away under the finger.
    void expectRest(const Place& place) {
        std::vector<Ref<Button>> buttons = all<Button>(Scene::running());
        wait(Pause);
        auto isGone = [](const Ref<Button>& button) { return !button->running(); };
        auto gone = std::ranges::find_if(buttons, isGone);
        EXPECT_TRUE(gone == buttons.end())
            << Eyes::words(gone->get()) << " is replaced again and again in " << place.path();
    }
    /// What has closed by itself shows nothing wrong. Tells how often it compared.
    int follow(const Place& place, const std::vector<News>& news) {
        int compared = 0;
        // Some pages count whole minutes, as the server told of them: none ends meanwhile.
        Clock::pass(static_cast<double>(60 - Clock::now() % 60));
        bool isThere = go(place);
        expectRest(place);
        for (const auto& [name, happen] : news) {
            if (!isThere) return compared;
            happen();
            wait(Pause);
            std::map<std::string, ScreenSnapshot> followed = look();
            isThere = go(place);
            wait(Pause);
            std::map<std::string, ScreenSnapshot> fresh = look();
            for (const auto& [layer, look] : followed)
                if (isThere && fresh.contains(layer) && !isExcepted(layer, name))
                    look.expectSame(fresh[layer],
                                    "After " + std::string(name) + ", " + layer + " in " + place.path());
            compared += isThere;
        }
        return compared;
    }
};

class GainsTest : public NewsTest, public testing::WithParamInterface<BagKind> {};
using RosterNewsTest = Tour;

} // namespace

TEST_P(GainsTest, AnOpenScreenShowsWhatANewOneWould) {
    enterTown();
    int compared = 0;
    for (const std::string& door : doors()) {
        // There one lord after another speaks, by lot.
        if (door == "FameRankTopView" || !dynamic_cast<UIView*>(open(door))) {
            if (!goHome()) enterTown();
            continue;
        }
        Handle<Node> screen = UIView::top(door);
        if (screen) gain(GetParam());
        wait(3);
        // Some have nothing to show and leave.
        ScreenSnapshot followed = screen && screen->running() ? ScreenSnapshot(screen.get()) : ScreenSnapshot();
        if (!goHome()) enterTown();
        screen = followed.empty() ? nullptr : open(door);
        wait(3);
        if (screen && screen->running()) {
            followed.expectSame(ScreenSnapshot(screen.get()), door);
            ++compared;
        }
        if (!goHome()) enterTown();
    }
    EXPECT_GT(compared, 30);
}

INSTANTIATE_TEST_SUITE_P(Of, GainsTest,
                         testing::Values(BAG_KIND_COIN, BAG_KIND_INGOT, BAG_KIND_ACTION, BAG_KIND_VIGOR,
                                         BAG_KIND_PARTY_COIN, BAG_KIND_ARENA_COIN, BAG_KIND_TOWER_COIN,
                                         BAG_KIND_CAILIAO, BAG_KIND_XIAOHAOPIN, BAG_KIND_PIECE,
                                         BAG_KIND_YUANSHEN));

TEST_F(NewsTest, WhatLiesOpenShowsWhatItWouldIfOpenedNow) {
    auto gainAll = [this](std::initializer_list<BagKind> kinds) {
        return [this, all = std::vector(kinds)] {
            for (BagKind kind : all) gain(kind);
        };
    };
    const std::vector<News> gains = {
        {"a payment", [this] { pay(); }},
        {"a gain of money", gainAll({BAG_KIND_COIN, BAG_KIND_INGOT, BAG_KIND_ACTION, BAG_KIND_VIGOR,
                                     BAG_KIND_PARTY_COIN, BAG_KIND_ARENA_COIN, BAG_KIND_TOWER_COIN})},
        {"a gain of things",
         gainAll({BAG_KIND_CAILIAO, BAG_KIND_XIAOHAOPIN, BAG_KIND_PIECE, BAG_KIND_YUANSHEN})},
    };
    const std::vector<News> times = {{"a new level", [this] { rise(); }},
                                     {"a nap", [] { Clock::pass(7200); }},
                                     {"a night", [this] { sleepUntilMorning(); }}};
    beginTasks();
    // The mine that yields is the one that is shown.
    Value& mines = server.world.answer("getMyTreasures");
    mines.set("treasures", Value::list({mines["treasures"][1], mines["treasures"][0]}));
    answerAs(server.world, "partyHeroUp", Value::parse(R"({"postion":1,"heroId":11})"));
    // They grow back.
    server.world.lord().set("power", 60).set("skillPt", 9).set("vigor", 12);
    enterTown();
    const std::vector<Place> places = explore();
    server.holdTime(false);
    const World begun = server.world.copy();
    int compared = 0, days = 0;
    for (const Place& place : places) {
        // On later days some ways are closed, and mails pile up.
        if (days++ % 4 == 0 || !go(place)) beginAnew(begun);
        setVip(3);
        compared += follow(place, gains);
        setLevel(20);
        compared += follow(place, times);
    }
    EXPECT_GT(compared, 800);
}

/// The cream is spent on others' gems as well, and the hero comes out of a chest.
TEST_F(RosterNewsTest, ItFollowsWhatWasWonElsewhere) {
    constexpr int64_t ZhangFei = 8, ZhugeLiang = 4, Model = 6080101, Cream = 3001;
    server.world.hero(ZhangFei).set("level", 50);
    server.world.give(ITEM_TYPE_GEM_HANDBOOK, Model, 1);
    enterTown();
    open("HeroView");
    wait(2);
    const Award changes[] = {
        {BAG_KIND_GEM_CREAM, Cream, 5}, {BAG_KIND_GEM_CREAM, Cream, -1}, {BAG_KIND_HERO, ZhugeLiang, 1}};
    for (const auto& [kind, id, count] : changes) {
        server.world.give(kind, id, count);
        BagBO::addBag(kind, id, count);
        wait(2);
        ScreenSnapshot followed(UIView::top("HeroView"));
        goHome();
        open("HeroView");
        wait(2);
        followed.expectSame(ScreenSnapshot(UIView::top("HeroView")), "HeroView");
    }
}
