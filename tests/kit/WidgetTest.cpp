#include "Hand.h"
#include "engine/pictures/Label.h"
#include "kit/CoverEffect.h"
#include "kit/Effect.h"
#include "kit/KitDoors.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/UIView.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemTip.h"
#include "kit/lists/CardList.h"
#include "kit/text/NumberHelper.h"
#include "kit/text/RichLabel.h"
#include "shell/Doors.h"

#include <gtest/gtest.h>

namespace {

Node* findText(Node* node, const std::string& words) {
    if (auto* label = dynamic_cast<Label*>(node); label && label->text().find(words) != std::string::npos)
        return node;
    for (const Ref<Node>& child : node->children())
        if (Node* found = findText(child.get(), words)) return found;
    return nullptr;
}

bool tapText(const std::string& words) {
    Node* label = findText(Scene::running(), words);
    if (!label) return false;
    Vec2 point = label->toScreen(middleOf(label));
    Touches::began(point);
    Touches::ended(point);
    return true;
}

} // namespace

TEST(KitDoors, AskAndAnswer) {
    struct {
        const char* door;
        Value data;
        const char* shows;
        const char* tap;
        const char* answer;
    } cases[] = {
        {"AlertDialog", "你好", "你好", "确定", "null"},
        {"ConfirmDialog", "买吗", "买吗", "确定", "true"},
        {"ConfirmDialog", "买吗", "买吗", "取消", "false"},
        {"NetErrorDlg", Value::record({{"code", -77}, {"msg", "不通"}}), "ErrorCode:-77", "确定", "null"},
        {"NetErrorDlg", Value::record({{"msg", "不通"}}), "不通", "确定", "null"},
    };
    setKitDoors();
    for (const auto& [door, data, shows, tap, expected] : cases) {
        newScene();
        std::string answers;
        Doors::open(door, data,
                    [&](const Value& answer) { answers += answer.isAbsent() ? "null" : answer.json(); });
        Loop::steps(32);
        EXPECT_TRUE(findText(Scene::running(), shows)) << door;
        EXPECT_TRUE(tapText(tap)) << door;
        // Once more while it leaves.
        tapText(tap);
        Loop::steps(20);
        EXPECT_EQ(answers, expected) << door;
        EXPECT_FALSE(findText(Scene::running(), shows)) << door;
    }
}

TEST(ConfirmDialog, TakesATapBesideItForANo) {
    newScene();
    Story story;
    auto answer = [&story](const char* word) { return [&story, word] { story.tell(word); }; };
    Scene::running()->addChild(make<ConfirmDialog>("买吗", answer("yes"), answer("no")));
    play("w30 d5,5 u5,5 w20");
    EXPECT_EQ(story.take(), "no");
}

TEST(MultiPageView, FillsAPageWhenItIsFirstShown) {
    Story story;
    MultiPageView* pages = newScene()->add<MultiPageView>(
        Rect{100, 100, 400, 300}, 3,
        [](size_t index, bool) {
            auto picture = make<Node>();
            picture->setSize({100, 40});
            auto tab = make<ScaleButton>(picture);
            tab->setPosition(50.0 + 100 * double(index), 320);
            return tab;
        },
        [&](Node*, size_t index) { story.tell("fill" + std::to_string(index)); });
    pages->whenChanged([&](size_t index) {
        story.tell("changed" + std::to_string(index));
        // The third page isn't open yet.
        if (index == 2) pages->setPageIndex(0);
    });
    EXPECT_EQ(story.take(), "");
    pages->setPageIndex(0);
    play("d250,420 u250,420 d250,420 u250,420 d150,420 u150,420 d350,420 u350,420");
    EXPECT_EQ(story.take(), "fill0 fill1 changed1 changed0 fill2 changed2");
    EXPECT_TRUE(pages->getPage(0)->visible());
    EXPECT_FALSE(pages->getPage(2)->visible());
}

TEST(MultiPageView, SlidesItsSwitchToTheOtherPage) {
    const std::string title = "image/title/ui/title_rank.png";
    Story story;
    auto* pages = newScene()->add<MultiPageView>(Rect{100, 100, 400, 300}, std::vector{title, title},
                                                 MultiPageView::Fill(), MultiPageView::VIEW_STYLE_SLIDE);
    pages->setPageIndex(0);
    pages->whenChanged([&](size_t index) { story.tell(std::to_string(index)); });
    Button* track = pages->getTab(0);
    Node* knob = track->children()[1].get();
    double start = knob->position().x, half = track->size().width / 2;
    auto tap = [track] {
        Vec2 middle = track->toScreen(middleOf(track));
        Touches::began(middle);
        Touches::ended(middle);
    };
    tap();
    Loop::steps(5);
    EXPECT_GT(knob->position().x, start);
    EXPECT_LT(knob->position().x, 2 * half - start);
    // It hears nothing while it slides.
    tap();
    Loop::steps(10);
    EXPECT_NEAR(knob->position().x, 2 * half - start, 1e-9);
    tap();
    EXPECT_EQ(story.take(), "1 0");
    Loop::steps(10);
    // Refused, it stays where it was.
    pages->whenChanged([&](size_t) { pages->setPageIndex(0); });
    tap();
    Loop::steps(10);
    EXPECT_NEAR(knob->position().x, start, 1e-9);
}

TEST(RichLabel, SetsLinesAsAPrinterDoes) {
    auto* label = newScene()->add<RichLabel>();
    auto icon = make<Node>();
    icon->setSize({40, 30});
    icon->setScale(0.5);
    label->println("一");
    label->println("二");
    label->print("三");
    label->setSpaceX(-5);
    label->addIcon(icon);
    label->println("四");
    label->println("五");
    auto piece = [&](size_t i) { return label->children()[i].get(); };
    auto below = [&](size_t above, size_t i) {
        return piece(above)->position().y - piece(above)->size().height / 2 - piece(i)->position().y;
    };
    EXPECT_EQ(piece(0)->position(), Vec2());
    EXPECT_EQ(below(0, 1), 20);
    EXPECT_EQ(below(1, 2), 10);
    EXPECT_EQ(icon->position(), piece(2)->position() + Vec2(piece(2)->size().width - 5, 0));
    EXPECT_EQ(piece(4)->position(), icon->position() + Vec2(20, 0));
    EXPECT_EQ(below(4, 5), 20);
}

TEST(Toast, CountsForAsLongAsOneIsSeen) {
    Toast::show("没有场景");
    newScene();
    EXPECT_FALSE(Toast::isShow());
    Toast::show("一", Toast::LONG);
    Toast::show("二");
    Loop::steps(75);
    EXPECT_TRUE(findText(Scene::running(), "一")->shown());
    EXPECT_FALSE(findText(Scene::running(), "二"));
    Toast::unshow();
    EXPECT_FALSE(Toast::isShow());
}

TEST(UIView, HasOneBarAndMovesIt) {
    struct Sample : UIView {
        Sample()
            : UIView("Sample") {
            Doors::set("TitleView", [](const Value&, const Doors::Answer&) { return make<Node>(); });
            addTitleView();
            Node* bar = children().back().get();
            addTitleView(3);
            addTitleView();
            EXPECT_EQ(children().back(), bar);
            EXPECT_EQ(bar->z(), 3);
            setKitDoors();
        }
    };
    newScene()->add<Sample>();
}

TEST(ProgressBar, MovesThroughWholeRounds) {
    struct {
        double from, to;
        int rounds;
        double speed;
        int steps;
    } cases[] = {
        {0.8, 0.2, 0, 1, 31}, {0.2, 0.9, 0, 4, 10}, {0.5, 0.3, 2, 1, 91},
        {0.4, 0.4, 0, 1, 1},  {0, 1, -3, 2, 26},
    };
    for (const auto& [from, to, rounds, speed, steps] : cases) {
        auto* bar = newScene()->add<ProgressBar>("bar_14.png");
        bar->setAniScale(speed);
        int ended = 0, taken = 0;
        bar->animatePercent(0, 1, 5, [&] { ended += 100; });
        Loop::steps(3);
        bar->animatePercent(from, to, rounds, [&] { ++ended; });
        for (; taken < 500 && !ended; ++taken) Loop::step();
        EXPECT_NEAR(taken, steps, 1) << from << " " << to;
        EXPECT_EQ(bar->getPercent(), to);
        Loop::steps(100);
        EXPECT_EQ(ended, 1);
    }
}

TEST(ItemTip, ShowsWhileHeldAndLetsTheListScroll) {
    auto* list = newScene()->add<CardList<int>>(Rect{0, 0, 400, 300}, 1, 100, [](Node* card, int i) {
        card->onTouch([](const Touch&) { return false; });
        ItemTip::show(card, [i] { return ItemTip::Content{.text = "物" + std::to_string(i)}; });
    });
    list->fill(numbers(0, 8));
    auto* other = Scene::running()->add<Node>();
    ItemTip::show(other, [] { return ItemTip::Content(); });
    play("d200,150");
    other->remove();
    EXPECT_TRUE(findText(Scene::running(), "物1"));
    play("m200,160 m200,190");
    EXPECT_GT(list->scrolled(), 0);
    play("u200,190");
    EXPECT_FALSE(findText(Scene::running(), "物"));
}

TEST(CoverEffect, CoversTheScreenUntilItHasPlayed) {
    for (const char* effect : {"tjb_touliang_mc", "nobody drew this"}) {
        int below = 0, done = 0;
        Scene* scene = newScene();
        scene->onTouch([&below](const Touch&) { return ++below, false; });
        scene->add<CoverEffect>(effect, "ui_gang_steal_power", [&done] { ++done; });
        play("d500,300 u500,300");
        EXPECT_EQ(below, 0) << effect;
        Loop::steps(600);
        EXPECT_EQ(done, 1) << effect;
        play("d500,300 u500,300");
        EXPECT_EQ(below, 1) << effect;
    }
}

TEST(Effect, ShinesOnceHoweverFastItIsCalledForAndTellsEachEnd) {
    constexpr EffectName light = {"tianming_dianjiguang_mc", "ui_tianming_icon_light"};
    Scene* scene = newScene();
    int ended = 0;
    for (int i = 0; i < 5; ++i) {
        playEffect(scene, {100, 100}, light);
        Loop::steps(3);
    }
    EXPECT_EQ(scene->children().size(), 1);
    for (int i = 0; i < 2; ++i) playEffect(scene, {100, 100}, light, [&ended] { ++ended; });
    Loop::steps(100);
    EXPECT_EQ(ended, 2);
    EXPECT_TRUE(scene->children().empty());
}

TEST(NumberHelper, GroupsDigits) {
    const std::pair<double, const char*> cases[] = {
        {-5, "0"}, {0, "0"}, {998.9, "998"}, {1000, "1,000"}, {100000, "100,000"}, {1234567, "1,234,567"}};
    for (const auto& [amount, expected] : cases) EXPECT_EQ(NumberHelper::grouped(amount), expected);
}
