#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "gamedata/items/BagKind.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/AlertDialog.h"
#include "kit/dialogs/NetErrorDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Cell.h"
#include "player/UserBO.h"
#include "player/campaign/TriggerBo.h"
#include "shell/MainScene.h"
#include "shell/ManagerUI.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"
#include "tests/monkey/Eyes.h"
#include "tests/screens/Explorer.h"
#include "tests/server/Desync.h"
#include "tests/server/Latency.h"
#include "tests/support/Luck.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>

namespace {

/// A lord with something to do everywhere, and a server that refuses every second request.
class RefusalsTest : public Tour {
protected:
    RefusalsTest() {
        server.setMood([this](const Value&, const std::function<Value()>& honest) {
            constexpr int Overloaded = 500;
            refused_ = refuses_ && luck_.onceIn(2);
            return refused_ ? Value(Overloaded) : honest();
        });
        server.holdTime(false);
        World& world = server.world;
        for (ItemType money : {ITEM_TYPE_COIN, ITEM_TYPE_INGOT, ITEM_TYPE_PARTY_COIN, ITEM_TYPE_ARENA_COIN})
            world.give(money, 0, 1e7);
        for (const Table::Row& hero : DataBase::table("s_hero").all("canGet", 0))
            world.give(hero[0].toInt() % 2 ? ITEM_TYPE_HERO : ITEM_TYPE_YUANSHEN, hero[0].toInt(), 300);
        for (const Table::Row& prop : DataBase::table("s_prop").all())
            world.give(ITEM_TYPE_PROP, prop[0].toInt(), 300);
        Value encounters = world.answer("triggerList")["triggerList"];
        for (const Table::Row& kind : DataBase::table("s_trigger").all())
            encounters.push(Value::record({{"keyId", kind[0]}, {"triggerId", kind[0]}, {"disappear", 3000}}));
    }

    void enterTown() {
        Tour::enterTown();
        // Only who has asked for them has encounters.
        TriggerBo::getTriggerList();
        settle();
        goHome();
    }
    /// On this screen and whatever opens from it.
    void pressAround() {
        refuses_ = true;
        for (int presses = 0; presses < 60 && dynamic_cast<MainScene*>(Scene::running()); ++presses) {
            std::optional<Vec2> next = choose();
            if (!next) break;
            Touches::began(*next);
            wait(0.05);
            Touches::ended(*next);
            settle();
        }
        refuses_ = false;
    }
    std::string findDesync() {
        // Points that grow back may be told a little later.
        for (int seconds = 0; seconds < 30 && !::findDesync(server.world).empty(); ++seconds) wait(1);
        return ::findDesync(server.world);
    }

private:
    void settle() {
        wait(0.1);
        while (Http::pending() > 0 || ManagerUI::hasShadow()) wait(0.1);
    }
    /// What was pressed least so far; but after a refusal a button that is still there, for it may belong to
    /// what was refused.
    std::optional<Vec2> choose() {
        bool refused = std::exchange(refused_, false);
        Eyes eyes;
        std::vector<Node*> things = eyes.touchable;
        for (Node* each : eyes.painted)
            if (each->parent() && dynamic_cast<Cell*>(each->parent()->parent())) things.push_back(each);
        std::ranges::shuffle(things, luck_.source);
        std::optional<Vec2> chosen;
        std::string name; // by which its presses are counted
        for (Node* thing : things) {
            std::string words = Eyes::words(thing);
            if (words.starts_with("btn_return")) continue;
            std::optional<Vec2> point = SceneQuery::reach(thing);
            if (!point) continue;
            bool isStillThere = refused && dynamic_cast<Button*>(thing);
            if (chosen && !isStillThere && pressed_[eyes.place + words] >= pressed_[name]) continue;
            chosen = point;
            name = eyes.place + words;
            if (isStillThere) break;
        }
        if (chosen) ++pressed_[name];
        return chosen;
    }

    Latency line_{server};
    Luck luck_{2};
    bool refuses_ = false, refused_ = false;
    std::map<std::string, int> pressed_;
};

/// Whatever asks the server for something is refused it, or its answer is lost.
class AskingTest : public Explorer {
protected:
    AskingTest()
        : watch_(Loop::every(Loop::Step, [this] {
            if (!Toast::isShow()) return;
            toldWhy_ = true;
            toldOfLoss_ = toldOfLoss_ || SceneQuery::has(text("DialogText", "mayBeDone"));
        })) {}
    ~AskingTest() override { Loop::stop(watch_); }

    /// What the client asks for from time to time, whatever is pressed.
    static bool isBackground(const std::string& request) {
        constexpr std::array Names = {"getTime",  "getMails",      "JJCRecord",
                                      "doQuartz", "getDoubleFunc", "getChatList"};
        return std::ranges::count(Names, request) > 0;
    }
    /// On the first the names of winners pass by. On the second nothing of the encounter before may be taken in
    /// place of the one that was chosen. The chat asks for news in its own time, and the last goes on with the
    /// gem that was raised.
    static bool isExcepted(const std::string& layer) {
        constexpr std::array Layers = {"ChristmasActivityView", "TriggerView", "ChatMainDlg", "GemUpgradeDlg"};
        return std::ranges::count(Layers, layer) > 0;
    }
    void refuse(const std::string& refused) {
        server.setMood([this, refused](const Value& item, const std::function<Value()>& honest) {
            if (item["request"].text() != refused) return answerCarefully(item, honest);
            ++refusals_;
            return Value(Overloaded);
        });
        refusals_ = 0;
        toldWhy_ = false;
    }
    void closeErrors() {
        for (const Ref<Dialog>& dialog : all<Dialog>(Scene::running()))
            if (dynamic_cast<NetErrorDlg*>(dialog.get()) || dynamic_cast<AlertDialog*>(dialog.get())) {
                dialog->close();
                toldWhy_ = true;
            }
    }
    /// The server does it, but the player doesn't hear of it. From then on all is well.
    void lose(const std::string& lost) {
        server.setMood([this, lost](const Value& item, const std::function<Value()>& honest) {
            bool asked = item["request"].text() == lost;
            if (!lost_ && !(asked && answerCarefully(item, [] { return Value(); }) == Value(Overloaded)))
                return answerCarefully(item, honest);
            Value answer = honest();
            if (!lost_) server.loseNextAnswer();
            if (lost_ && asked) refusals_ += answer.isNumber();
            lost_ = true;
            return answer;
        });
        lost_ = toldOfLoss_ = false;
        refusals_ = 0;
    }
    void askAfterLoss(const Place& place, const Thing& thing, const std::string& request) {
        if (!go(place)) return;
        const World before = server.world.copy();
        lose(request);
        press(thing);
        if (!lost_) return;
        play("确定");
        wait(LoadingTakes);
        EXPECT_EQ(findDesync(server.world), "");
        EXPECT_TRUE(toldOfLoss_ || refusals_ == 0) << "What was done seems to have failed";
        const std::map<std::string, ScreenSnapshot> followed = look();
        if (go(place)) {
            wait(HintsGo);
            std::map<std::string, ScreenSnapshot> fresh = look();
            for (const auto& [layer, look] : followed)
                if (fresh.contains(layer) && !isExcepted(layer)) look.expectSame(fresh[layer], layer);
        }
        server.world = before.copy();
        UserBO::asynLordData({});
        wait(1);
    }
    void askTwice(const Place& place, const Thing& thing, const std::string& request) {
        if (!go(place)) return;
        wait(HintsGo);
        const std::map<std::string, ScreenSnapshot> before = look();
        refuse(request);
        press(thing);
        // What was kept from the first time isn't asked for again.
        if (refusals_ == 0) return;
        closeErrors();
        wait(HintsGo);
        EXPECT_TRUE(toldWhy_) << "Nobody tells why";
        bool opened = false;
        for (const auto& [layer, look] : look()) {
            auto old = before.find(layer);
            opened = opened || old == before.end();
            if (old != before.end() && !isExcepted(layer)) look.expectSame(old->second, layer);
        }
        // What has opened asks by itself.
        if (opened) return;
        refusals_ = 0;
        // A question has closed with its answer.
        if (!standsAt(place) && !place.way.empty()) press(place.way.back());
        press(thing);
        wait(HintsGo);
        EXPECT_GT(refusals_, 0) << "The second press does nothing";
    }

private:
    /// In seconds; an exchange starts each.
    static constexpr double HintsGo = 3, LoadingTakes = 6;
    Loop::TimerId watch_;
    bool toldWhy_ = false, toldOfLoss_ = false;
    bool lost_ = false;
    int refusals_ = 0;
};

} // namespace

TEST_F(AskingTest, WhoIsRefusedReadsWhyAndMayAskAgain) {
    beginTasks();
    enterTown();
    std::set<std::string> tried;
    for (const Place& place : explore())
        for (const Thing& thing : place.things)
            for (const std::string& request : thing.requests) {
                if (isBackground(request) || !tried.insert(place.name + thing.words + request).second) continue;
                SCOPED_TRACE(request + " by " + thing.words + " in " + place.path());
                askTwice(place, thing, request);
                askAfterLoss(place, thing, request);
                server.setMood({});
            }
    EXPECT_GT(tried.size(), 100u);
}

TEST_F(RefusalsTest, WhatAServerRefusesBreaksNothing) {
    enterTown();
    for (const std::string& door : doors()) {
        // It must be told of a hero.
        if (door == "RecruitAwardDlg") continue;
        SCOPED_TRACE(door);
        int errors = Log::errorCount();
        if (!open(door)) continue;
        pressAround();
        EXPECT_EQ(Log::errorCount(), errors) << "The log tells what went wrong";
        if (!goHome()) enterTown();
        EXPECT_EQ(findDesync(), "");
    }
}
