#include "Hand.h"
#include "engine/world/SceneQuery.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Cell.h"
#include "kit/lists/FoldingList.h"
#include "kit/lists/ListViewSlider.h"
#include "kit/lists/ScrollPage.h"

#include <gtest/gtest.h>

#include <memory>

namespace {

/// Rows 400 wide and 100 high, each with a button of 100 x 100 at its left, in a list 300 high.
struct RowList {
    explicit RowList(size_t rows, bool bounceable = true) {
        list = newScene()->add<ListView>(Rect{0, 0, 400, 300});
        list->setBounceable(bounceable);
        for (size_t i = 1; i <= rows; ++i) {
            std::string number = std::to_string(i);
            auto row = make<Cell>(Size{400, 100});
            row->whenTapped([this, number](Vec2) { story.tell("row" + number); });
            auto picture = make<Node>();
            picture->setSize({100, 100});
            // Deep in the row, as on a card.
            auto* button =
                row->add<Node>()->add<ScaleButton>(picture, [this, number] { story.tell("button" + number); });
            button->setPosition(50, 50);
            buttons.push_back(button);
            list->addCell(row);
        }
    }

    ListView* list;
    std::vector<Button*> buttons;
    Story story;
};

/// Ten titles 50 high in a list 300 high; a tap unfolds a row of 400 beneath one.
struct Titles : FoldingList {
    Titles()
        : FoldingList({0, 0, 400, 300}, {.toTop = 0.4, .vanish = 0.6, .close = 0.5}) {
        for (size_t i = 0; i < 10; ++i) {
            auto title = make<Cell>(Size{400, 50});
            title->whenTapped([this, i](Vec2) { choose(i); });
            titles.push_back(title.get());
            addTitle(title);
        }
    }
    using FoldingList::choose;
    std::vector<Ref<Cell>> createRows(size_t) override { return {make<Cell>(Size{400, 400})}; }
    double heightOf(size_t title) const { return titles[title]->toScreen({}).y; }

    std::vector<Cell*> titles;
};

} // namespace

TEST(ListView, TellsTapsFromScrolling) {
    struct {
        const char* what;
        size_t rows;
        const char* gesture;
        const char* story;
        double scrolled;
    } cases[] = {
        {"a button", 9, "d50,250 u50,250", "button1", 0},
        {"a row beside its button", 9, "d200,150 u200,150", "row2", 0},
        {"19 units sideways and back", 9, "d50,250 m69,250 m50,250 u50,250", "button1", 0},
        {"20 units sideways and back", 9, "d50,250 m70,250 m50,250 u50,250", "row1", 0},
        {"far sideways is no scrolling", 9, "d200,250 m390,250 u390,250", "row1", 0},
        {"lifted beside the button", 9, "d90,250 m105,250 u105,250", "row1", 0},
        {"the first 7 units take hold", 9, "d50,100 m50,108 m50,128 m50,148", "", 40},
        {"less than that is a tap", 9, "d50,250 m50,256 u50,256", "button1", 0},
        {"beyond the start by a third", 9, "d50,250 m50,242 m50,142", "", -33},
        {"a short list stands at its top", 2, "d50,250 m50,200 m50,100", "", -33},
        {"below the last row: the row before", 2, "d200,150 u200,150 d200,20 u200,20", "row2 row2", 0},
        {"no row at all", 0, "d200,150 u200,150", "", 0},
        {"taken away", 9, "d50,250 c", "", 0},
    };
    for (const auto& [what, rows, gesture, expected, scrolled] : cases) {
        RowList rowList(rows);
        play(gesture);
        EXPECT_EQ(rowList.story.take(), expected) << what;
        EXPECT_NEAR(rowList.list->scrolled(), scrolled, 1e-9) << what;
    }
}

TEST(ListView, GlidesOnAndComesToRestInRange) {
    struct {
        const char* what;
        bool bounceable;
        const char* gesture;
        double least, most;
        bool leavesRange;
    } cases[] = {
        {"a slow drag stays", true, "d50,50 m50,58 m50,98 w1 m50,99 u50,99 w120", 40, 43, false},
        {"a throw glides on", true, "d50,50 m50,60 m50,90 m50,120 u50,120 w200", 400, 460, false},
        {"pulled beyond the start, it springs back", true, "d50,280 m50,270 m50,170 m50,70 u50,70 w60", 0, 0,
         true},
        {"thrown beyond the end, it springs back", true, "d50,10 m50,20 m50,290 u50,290 w200", 610, 610, true},
        {"without bounce it never leaves", false, "d50,280 m50,270 m50,170 u50,170 w60", 0, 0, false},
        {"nor when thrown", false, "d50,10 m50,20 m50,290 u50,290 w200", 610, 610, false},
        {"taken away beyond the start, too", true, "d50,280 m50,270 m50,170 c w60", 0, 0, true},
        {"a finger stops the glide", true, "d50,50 m50,60 m50,90 m50,120 u50,120 w2 d50,120 w60", 90, 140,
         false},
    };
    for (const auto& [what, bounceable, gesture, least, most, leavesRange] : cases) {
        RowList rows(9, bounceable);
        bool left = false;
        rows.list->whenScrolled(
            [&] { left = left || rows.list->scrolled() < 0 || rows.list->scrolled() > 610; });
        play(gesture);
        EXPECT_GE(rows.list->scrolled(), least - 1e-9) << what;
        EXPECT_LE(rows.list->scrolled(), most + 1e-9) << what;
        EXPECT_EQ(left, leavesRange) << what;
        EXPECT_EQ(rows.story.take(), "") << what;
    }
}

TEST(ListView, FindsBackFromWhereItsContentWasPut) {
    struct {
        const char* what;
        size_t rows;
        bool bounceable;
        double offset, scrolled, afterwards;
    } cases[] = {
        {"the foot", 9, true, 0, 610, 610},         {"the start", 9, true, -610, 0, 0},
        {"beyond the foot", 9, true, 40, 650, 610}, {"a list that keeps its ends", 9, false, 40, 610, 610},
        {"a short list", 2, true, 0, -90, 0},
    };
    for (const auto& [what, count, bounceable, offset, scrolled, afterwards] : cases) {
        for (bool animated : {false, true}) {
            RowList rows(count, bounceable);
            rows.list->setContentOffset(offset);
            EXPECT_EQ(rows.list->scrolled(), scrolled) << what;
            rows.list->relocateContainer(animated);
            Loop::steps(30);
            EXPECT_NEAR(rows.list->scrolled(), afterwards, 1e-9) << what;
        }
    }
}

TEST(ListView, GivesATouchToTheFirstButtonInOrder) {
    RowList rows(1);
    Cell* row = rows.list->getCellAtIndex(0);
    auto picture = make<Node>();
    picture->setSize({100, 100});
    auto* above = place(row->add<ScaleButton>(picture, [&] { rows.story.tell("above"); }), {50, 50});
    play("d50,250 u50,250");
    above->setVisible(false);
    play("d50,250 u50,250");
    row->setButtonPriority(above, 1);
    play("d50,250 u50,250");
    above->setVisible(true);
    row->setButtonPriority(rows.buttons[0], 2);
    play("d50,250 u50,250");
    rows.buttons[0]->parent()->setVisible(false);
    play("d50,250 u50,250");
    EXPECT_EQ(rows.story.take(), "above button1 button1") << "not seen, it still holds the touch";
}

TEST(ListView, LetsGoOfAButtonWhenItsOwnTouchIsTaken) {
    for (bool pages : {false, true}) {
        auto row = make<Cell>(Size{400, 100});
        auto picture = make<Node>();
        picture->setSize({100, 100});
        int calls = 0;
        place(row->add<TouchButton>(picture), {50, 50})->whenHeld([&] { ++calls; });
        if (pages)
            newScene()->add<ScrollPage>(Rect{0, 0, 400, 110})->addCell(row);
        else
            newScene()->add<ListView>(Rect{0, 0, 400, 110})->addCell(row);
        play("d50,50 w60 c");
        int held = calls;
        EXPECT_GT(held, 0);
        play("w120");
        EXPECT_EQ(calls, held) << (pages ? "page" : "list");
    }
}

TEST(FoldingList, WhatIsFoldedOutOfSightMovesNothing) {
    struct {
        const char* what;
        const char* open;
        double scrolled;
        size_t tapped;
    } cases[] = {{"above", "d200,275 u200,275 w90", 450, 3}, {"beneath", "d200,25 u200,25 w90", 0, 2}};
    for (const auto& [what, open, scrolled, tapped] : cases) {
        auto* list = newScene()->add<Titles>();
        play(open);
        list->scrollTo(scrolled);
        double before = list->heightOf(tapped);
        list->choose(tapped);
        EXPECT_EQ(list->heightOf(tapped), before) << what;
        play("w90");
        EXPECT_EQ(list->heightOf(tapped), 250) << what;
    }
}

TEST(CardList, DrawsWhatIsSeenAndKeepsItsPlace) {
    Story story;
    size_t drawn = 0;
    auto* list = newScene()->add<CardList<int>>(Rect{0, 0, 400, 300}, 4, 100, [&](Node*, int) { ++drawn; });
    list->whenTapped([&](int thing) { story.tell(std::to_string(thing)); });
    list->setMark(make<Node>());
    list->fill(numbers(0, 499));
    EXPECT_EQ(drawn, 12u);
    play("d50,250 u50,250 d350,150 u350,150");
    EXPECT_EQ(story.take(), "0 7");
    play("d50,250 m150,250 u150,250");
    EXPECT_EQ(story.take(), "") << "from one to its neighbour";
    EXPECT_EQ(list->selected(), 7u);

    list->show(499);
    EXPECT_LE(drawn, 28u);
    play("d350,60 u350,60");
    EXPECT_EQ(story.take(), "499");
    // One is sold: the list stays near its end, and what was chosen is gone.
    list->refill(numbers(0, 498));
    EXPECT_EQ(list->scrolled(), 125 * 100 + 10 - 300);
    EXPECT_FALSE(list->selected());
    play("d350,60 u350,60 d250,60 u250,60");
    EXPECT_EQ(story.take(), "498");
    list->fill({});
    play("d50,250 u50,250");
    EXPECT_EQ(story.take(), "");
}

TEST(CardList, IsEmptyOnlyOnceItWasFilled) {
    auto* list = newScene()->add<CardList<int>>(Rect{0, 0, 400, 300}, 1, 100, [](Node*, int) {});
    list->setEmptyText("nobody");
    EXPECT_FALSE(SceneQuery::has("nobody")) << "its things may be on their way";
    list->fill({});
    EXPECT_TRUE(SceneQuery::has("nobody"));
    list->fill({1});
    EXPECT_FALSE(SceneQuery::has("nobody"));
}

TEST(CardList, TapsNothingThatCameUnderTheFinger) {
    Story story;
    auto* list = newScene()->add<CardList<int>>(Rect{0, 0, 400, 300}, 1, 100, [&](Node* card, int thing) {
        auto picture = make<Node>();
        picture->setSize({100, 100});
        place(card->add<ScaleButton>(picture, [&story, thing] { story.tell("buy" + std::to_string(thing)); }),
              {50, 50});
    });
    list->whenTapped([&](int thing) { story.tell(std::to_string(thing)); });
    list->fill(numbers(1, 9));
    for (const char* press : {"d250,250", "d50,250"}) {
        play(press);
        // News bring another thing to the top.
        list->refill(numbers(0, 9));
        play("u250,250");
        EXPECT_EQ(story.take(), "");
        list->refill(numbers(1, 9));
    }
    play("d50,250");
    list->change(0, 1);
    play("w1 u50,250");
    EXPECT_EQ(story.take(), "") << "the card for its button";
    // A finger that scrolls goes on with the new rows.
    play("d250,50 m250,60 m250,110");
    list->refill(numbers(0, 9));
    play("m250,160");
    EXPECT_EQ(list->scrolled(), 100);
    play("u250,160 w120 d250,250 u250,250");
    EXPECT_NE(story.take(), "");
}

TEST(CardList, ComesToRestWhateverFillsItAnew) {
    struct {
        const char* what;
        const char* before;
        int rows;
        const char* after;
        double scrolled;
    } cases[] = {{"a glide goes on", "d50,50 m50,60 m50,120 u50,120 w3", 50, "", 844},
                 {"to the new end", "d50,50 m50,60 m50,120 u50,120 w3", 6, "", 310},
                 {"springing back", "d50,200 m50,190 m50,20 u50,20 w2", 50, "", 0},
                 {"emptied under a finger", "d50,50 m50,60 m50,120", 0, "u50,120", 0}};
    for (const auto& [what, before, rows, after, scrolled] : cases) {
        auto* list = newScene()->add<CardList<int>>(Rect{0, 0, 400, 300}, 1, 100, [](Node*, int) {});
        auto* bar = list->createSlider();
        list->fill(numbers(1, 50));
        play(before);
        EXPECT_GT(bar->opacity(), 0) << what;
        list->refill(numbers(1, rows));
        play(after);
        play("w200");
        EXPECT_NEAR(list->scrolled(), scrolled, 1) << what;
        EXPECT_EQ(bar->opacity(), 0) << what;
        list->fill(numbers(1, 50));
        turnWheel({50, 50}, {0, 1});
        play("w120");
        EXPECT_NEAR(list->scrolled(), 100, 13) << what;
    }
}

TEST(CardList, LosesOneCardByADoubleTap) {
    Story story;
    std::vector<int> left = numbers(1, 9);
    auto* list = newScene()->add<CardList<int>>(Rect{0, 0, 400, 300}, 1, 100, [](Node*, int) {});
    list->whenTapped([&](int thing) {
        story.tell(std::to_string(thing));
        left.erase(left.begin());
        list->refill(left);
    });
    list->fill(left);
    play("d50,250 u50,250 w6 d50,250 u50,250");
    EXPECT_EQ(story.take(), "1");
    play("w32 d50,250 u50,250");
    EXPECT_EQ(story.take(), "2");
}

TEST(ScrollPage, TurnsAtAFifthOfAPage) {
    struct {
        size_t from;
        double way; // forward
        size_t to;
    } cases[] = {{0, 163, 0},  {0, 164, 1}, {0, 900, 1},  {0, 984, 2}, {2, -163, 2},
                 {2, -164, 1}, {4, 500, 4}, {0, -500, 0}, {1, 40, 1},  {3, -2000, 0}};
    for (const auto& [from, way, to] : cases) {
        auto* pages = newScene()->add<ScrollPage>(Rect{0, 0, 820, 300});
        for (int i = 0; i < 5; ++i) pages->addCell(make<Cell>(Size{820, 300}));
        pages->scrollToCell(from);
        size_t told = 9;
        pages->whenShown([&](size_t page) { told = page; });
        std::string x = std::to_string(400 - way);
        for (const std::string& end : {"u" + x + ",100", std::string("c")}) {
            pages->scrollToCell(from);
            told = 9;
            play("d400,100 m" + x + ",100 " + end + " w30");
            EXPECT_EQ(told, to) << from << " " << way << " " << end;
            EXPECT_NEAR(pages->getCurrentCell()->toScreen(Vec2()).x, 0, 1e-9) << from << " " << way;
        }
    }
}

TEST(ScrollPage, StaysUnderTheFingerWhereItIsShownSmaller) {
    Node* screen = newScene()->add<Node>();
    screen->setScale(0.8);
    auto* pages = screen->add<ScrollPage>(Rect{0, 0, 820, 300});
    for (int i = 0; i < 2; ++i) pages->addCell(make<Cell>(Size{820, 300}));
    play("d400,100 m200,100");
    EXPECT_NEAR(pages->getCurrentCell()->toScreen(Vec2()).x, -200, 1e-9);
}

TEST(ScrollPage, CountsEachSwipeWhileItStillTurns) {
    // The second swipe, while the first still leads from the second of five pages to the third.
    struct {
        double way;
        size_t to;
    } cases[] = {{170, 3}, {40, 2}, {-170, 1}};
    for (const auto& [way, to] : cases) {
        auto* pages = newScene()->add<ScrollPage>(Rect{0, 0, 820, 300});
        for (int i = 0; i < 5; ++i) pages->addCell(make<Cell>(Size{820, 300}));
        double gate = 0;
        pages->setGate([&](double position) { return gate = position, true; });
        pages->scrollToCell(1);
        play("d400,100 m230,100 u230,100 w6 d400,100");
        double seen = pages->getCurrentCell()->toScreen(Vec2()).x;
        std::string x = std::to_string(400 - way);
        play("m" + x + ",100");
        EXPECT_NEAR(gate, 2 + way / 820, 1e-9) << way;
        EXPECT_NEAR(pages->getCurrentCell()->toScreen(Vec2()).x, seen - way, 40) << "it jumps";
        play("u" + x + ",100 w30");
        EXPECT_EQ(pages->getCurrentIndex(), to) << way;
    }
}

TEST(ScrollPage, TakesTheTouchFromAPageThatIsLedAway) {
    Story story;
    int calls = 0;
    auto* pages = newScene()->add<ScrollPage>(Rect{0, 0, 820, 300});
    auto fill = [&] {
        pages->fill(numbers(1, 3), [&](Cell* page, int) {
            auto picture = make<Node>();
            picture->setSize({100, 100});
            place(page->add<TouchButton>(picture), {100, 100})->whenHeld([&] { ++calls; });
            page->whenTapped([&](Vec2) { story.tell("page"); });
        });
        pages->scrollToCell(0);
    };
    fill();
    play("d100,100 w60");
    pages->scrollToCell(1, true);
    int held = calls;
    play("w60 u100,100 w60");
    EXPECT_EQ(calls, held);
    play("d300,100");
    fill();
    play("u300,100");
    EXPECT_EQ(story.take(), "");
    play("d300,100 u300,100");
    EXPECT_EQ(story.take(), "page");
}

TEST(ScrollPage, HandsTapsToThePage) {
    Story story;
    auto* pages = newScene()->add<ScrollPage>(Rect{0, 0, 820, 300});
    play("d100,100 u100,100");
    auto page = make<Cell>(Size{820, 300});
    page->whenTapped([&](Vec2) { story.tell("page"); });
    auto picture = make<Node>();
    picture->setSize({100, 100});
    place(page->add<ScaleButton>(picture, [&] { story.tell("button"); }), {100, 100});
    pages->addCell(page);
    play("d100,100 u100,100 d100,100 m130,100 u130,100 d100,100 m140,100 u100,100 w30 d300,100 u300,100");
    EXPECT_EQ(story.take(), "button page page");
}

TEST(Wheel, MovesTheForemostThatAFingerWouldReach) {
    Scene* scene = newScene();
    auto* pages = scene->add<ScrollPage>(Rect{0, 0, 800, 300});
    for (int i = 0; i < 4; ++i) pages->addCell(make<Cell>(Size{800, 300}));
    pages->setGate([](double position) { return position < 2; });
    auto addList = [&](double x, int rows) {
        auto* list =
            pages->getCurrentCell()->add<CardList<int>>(Rect{x, 0, 400, 300}, 1, 100, [](Node*, int) {});
        list->fill(numbers(1, rows));
        return list;
    };
    auto* list = addList(0, 9);
    double least = 0, most = 0;
    list->whenScrolled([&] {
        least = std::min(least, list->scrolled());
        most = std::max(most, list->scrolled());
    });
    addList(400, 2);
    Node* dialog = scene->add<Node>();
    dialog->setSize({800, 300});
    dialog->onTouch([](const Touch&) { return true; });

    struct {
        const char* what;
        bool covered;
        double x;
        Vec2 notches;
        double scrolled;
        size_t page;
    } cases[] = {
        {"covered, nothing moves", true, 200, {0, 3}, 0, 0},
        {"a notch leads a row further", false, 200, {0, 1}, 100, 0},
        {"many lead to the end", false, 200, {0, 50}, 610, 0},
        {"there it stays, and so does the page", false, 200, {0, 1}, 610, 0},
        {"and back", false, 200, {0, -50}, 0, 0},
        {"fingers that stray sideways move no list that goes up and down", false, 200, {3, 0}, 0, 0},
        {"a short list leaves it to its page", false, 600, {0, 1}, 0, 1},
        {"one page at a time", false, 600, {0, -5}, 0, 0},
        {"not before the first", false, 600, {0, -1}, 0, 0},
        {"to the second again", false, 600, {0, 1}, 0, 1},
        {"no further than a swipe", false, 600, {0, 1}, 0, 2},
        {"sideways as well", false, 600, {-1, 0}, 0, 1},
        {"though the fingers stray", false, 600, {2, -1}, 0, 2},
        {"which the gate holds", false, 600, {0, 1}, 0, 2},
    };
    for (const auto& [what, covered, x, notches, scrolled, page] : cases) {
        dialog->setTouchEnabled(covered);
        turnWheel({x, 150}, notches);
        Loop::steps(120);
        EXPECT_NEAR(list->scrolled(), scrolled, 13) << what;
        EXPECT_EQ(pages->getCurrentIndex(), page) << what;
    }
    EXPECT_GT(least, -2);
    EXPECT_LT(most, 612);

    play("d600,150");
    turnWheel({600, 150}, {0, -1});
    EXPECT_EQ(pages->getCurrentIndex(), 2) << "a finger holds the page";
    play("m660,150 u660,150 w60");
    turnWheel({600, 150}, {0, -1});
    EXPECT_EQ(pages->getCurrentIndex(), 1) << "after a swipe";
}
