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
#include "shell/UIDirector.h"
#include "tests/play/Tour.h"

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

/// At the end of a month.
class MorningTest : public Tour, public testing::WithParamInterface<size_t> {
protected:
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
        while (Clock::date(Clock::now()).day < 31) Clock::pass(86400);
        Tour::enterTown();
    }
    /// The day before, with all that the last night took.
    void spendEvening() {
        serveMuch();
        bool loaded = false;
        UserBO::asynLordData([&loaded] { loaded = true; });
        for (int seconds = 0; seconds < 90 && !loaded; ++seconds) wait(1);
        EXPECT_TRUE(loaded);
    }
    /// The new day brings less.
    void sleep() {
        serve([part = GetParam()](size_t rows) { return part == 0 ? 0 : rows / part; });
        sleepUntilMorning();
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
};

} // namespace

TEST_P(MorningTest, EveryDoorStaysOpenOverANightThatLeavesLess) {
    enterTown();
    for (const std::string& door : doors()) {
        SCOPED_TRACE(door);
        int errors = Log::errorCount();
        spendEvening();
        if (!open(door)) continue;
        sleep();
        lookThrough();
        if (!goHome()) enterTown();
        EXPECT_EQ(Log::errorCount(), errors) << "The log tells what went wrong";
    }
}

INSTANTIATE_TEST_SUITE_P(Lists, MorningTest, testing::Values(0, 2),
                         [](const auto& part) { return part.param == 0 ? "Empty" : "Halved"; });
