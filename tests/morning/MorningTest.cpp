#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Scene.h"
#include "engine/world/Touch.h"
#include "kit/UIView.h"
#include "kit/dialogs/Dialog.h"
#include "kit/lists/ListView.h"
#include "kit/lists/ScrollPage.h"
#include "player/UserBO.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

/// Lists of records, at any depth, with so many rows instead. The last ones repeat the first.
Value withRows(const Value& answer, const std::function<size_t(size_t rows)>& count) {
    if (answer.isRecord()) {
        Value changed = Value::record();
        for (const auto& [name, value] : answer.fields()) changed.set(name, withRows(value, count));
        return changed;
    }
    bool hasRows = answer[0].isRecord() || answer[0].size() > 3;
    if (!hasRows) return answer;
    Value changed = Value::list();
    for (size_t i = 0; i < count(answer.size()); ++i) changed.push(withRows(answer[i % answer.size()], count));
    return changed;
}

template<class T>
std::vector<Ref<T>> all(Node* above) {
    std::vector<Ref<T>> found;
    if (!above->visible()) return found;
    if (auto* wanted = dynamic_cast<T*>(above)) found.push_back(wanted);
    for (const Ref<Node>& child : std::vector(above->children()))
        for (const Ref<T>& each : all<T>(child.get())) found.push_back(each);
    return found;
}

/// A lord who is far enough for everything, at the end of a month, in a town where all doors are open.
class MorningTest : public Play, public testing::WithParamInterface<size_t> {
protected:
    void wait(double seconds) {
        for (int left = static_cast<int>(seconds * 60); left > 0; --left) step();
    }
    void serve(std::function<size_t(size_t rows)> count) {
        server.setMood(
            [count](const Value&, const std::function<Value()>& honest) { return withRows(honest(), count); });
    }
    void serveMuch() {
        serve([](size_t rows) { return std::max<size_t>(rows, 12); });
    }
    void enterTown() {
        serveMuch();
        Value& blocked = server.world.answer("getChatBlack");
        blocked = Value::record({{"data", Value::list()}});
        for (int lord = 1; lord < 10; ++lord)
            Value(blocked["data"]).push(Value::record({{"lordId", lord}, {"lordName", "张三"}}));
        Value& lord = server.world.lord();
        Value gang = server.world.answer("partyApply", Value::record({{"partyId", 1001}}))["partyInfo"];
        server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
        lord.set("level", 80).set("vip", 10).set("partyId", 1001);
        while (Clock::date(Clock::now()).day < 31) Clock::pass(86400);
        start();
        enterGame();
        wait(1);
    }
    /// The day before, with all that the last night took.
    void spendEvening() {
        serveMuch();
        bool loaded = false;
        UserBO::asynLordData([&loaded] { loaded = true; });
        for (int seconds = 0; seconds < 90 && !loaded; ++seconds) wait(1);
        EXPECT_TRUE(loaded);
    }
    /// Until everything of the new day is there.
    void sleep() {
        serve([part = GetParam()](size_t rows) { return part == 0 ? 0 : rows / part; });
        bool woken = false;
        ListenerId morning =
            NotificationData::bindUpdate(Owner::program(), NewDayEvent, [&woken] { woken = true; });
        Clock::Date now = ManagerTimer::getDate();
        Clock::pass(86400 - now.hour * 3600 - now.minute * 60 - now.second);
        for (int seconds = 0; seconds < 90 && !woken; ++seconds) wait(1);
        EXPECT_TRUE(woken);
        NotificationData::unBindUpdate(morning);
    }
    void tap(Vec2 point) {
        Touches::began(point);
        wait(0.05);
        Touches::ended(point);
        wait(0.5);
    }
    /// Brings each row and each page into sight, then taps into the midst of them.
    void lookThrough() {
        for (const Ref<ScrollPage>& pages : all<ScrollPage>(Scene::running()))
            for (size_t page = 0; page < pages->getTotalCellNum() && pages->running(); ++page) {
                pages->scrollToCell(page);
                wait(0.05);
            }
        for (const Ref<ListView>& list : all<ListView>(Scene::running())) {
            for (double way = 0; list->running() && list->scrolled() >= way - 1 && way < 20000; way += 100) {
                list->scrollTo(way + 100);
                wait(0.04);
            }
            if (list->running()) tap(list->toScreen({list->size().width / 3, list->size().height / 2}));
        }
    }
    /// False when the way led out of the town.
    bool goHome() {
        if (!UIDirector::getTopUI() || !UIDirector::getTopUI()->running()) return false;
        UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
        UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
        for (const Ref<Dialog>& dialog : all<Dialog>(Scene::running())) dialog->close();
        wait(0.3);
        return true;
    }
};

} // namespace

TEST_P(MorningTest, EveryDoorStaysOpenOverANightThatLeavesLess) {
    enterTown();
    std::vector<std::string> doors = {"SignInView"};
    for (const auto& [door, uses] : Doors::uses()) doors.push_back(door);
    for (const std::string& door : doors) {
        // These end something, or are about something that must be named.
        static const std::vector<std::string> Others = {"returnLogin",  "returnLogout",    "onPush",
                                                        "GamePauseDlg", "HeroUpgradeView", "CoverEffect"};
        if (std::ranges::count(Others, door) || door.ends_with("Scene")) continue;
        SCOPED_TRACE(door);
        int errors = Log::errorCount();
        spendEvening();
        Ref<Node> node = Doors::make(door);
        if (dynamic_cast<UIView*>(node.get()) && door != "HomeView")
            UIDirector::pushUI(node, UIDirector::UI_LEVEL_SECOND);
        else if (auto* dialog = dynamic_cast<Dialog*>(node.get()))
            dialog->open();
        else
            continue;
        wait(1);
        sleep();
        lookThrough();
        if (!goHome()) enterTown();
        EXPECT_EQ(Log::errorCount(), errors) << "The log tells what went wrong";
    }
}

INSTANTIATE_TEST_SUITE_P(Lists, MorningTest, testing::Values(0, 2),
                         [](const auto& part) { return part.param == 0 ? "Empty" : "Halved"; });
