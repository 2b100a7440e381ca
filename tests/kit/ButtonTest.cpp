#include "Hand.h"
#include "engine/pictures/Label.h"
#include "kit/buttons/CheckBox.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/buttons/TouchButton.h"

#include <gtest/gtest.h>

namespace {

Ref<Node> picture(Size size = {100, 100}) {
    auto node = make<Node>();
    node->setSize(size);
    return node;
}

} // namespace

TEST(Button, TapsWhenTheFingerLiftsInside) {
    struct {
        const char* gesture;
        const char* story;
    } cases[] = {
        {"d50,50 u90,90", "pressed resting tap"},
        {"d50,50 m150,50 m60,50 u60,50", "pressed resting pressed resting tap"},
        {"d50,50 m150,50 u150,50", "pressed resting"},
        {"d50,50 c", "pressed resting"},
        {"d150,50 u50,50", ""},
    };
    for (const auto& [gesture, expected] : cases) {
        Story story;
        Ref<Node> normal = picture(), selected = picture();
        auto* button = newScene()->add<MenuButton>(ButtonLook(normal, selected), [&] { story.tell("tap"); });
        button->setPosition(50, 50);
        bool pressed = false;
        button->everyStep([&] {
            if (selected->visible() != pressed)
                story.tell((pressed = selected->visible()) ? "pressed" : "resting");
        });
        play(gesture);
        std::string told = story.take();
        // The look is seen a step after the tap that changes it.
        if (told.ends_with("tap resting")) told = told.substr(0, told.size() - 11) + "resting tap";
        EXPECT_EQ(told, expected) << gesture;
    }
}

TEST(Button, IgnoresTheRestOfATouchOnceHiddenOrDisabled) {
    int taps = 0;
    Ref<Node> normal = picture(), disabled = picture();
    auto* button = newScene()->add<MenuButton>(ButtonLook(normal, {}, disabled), [&] { ++taps; });
    button->setPosition(50, 50);
    play("d50,50");
    button->setEnabled(false);
    EXPECT_TRUE(disabled->visible() && !normal->visible());
    play("u50,50");
    button->setEnabled(true);
    play("d50,50");
    button->setVisible(false);
    play("u50,50");
    EXPECT_EQ(taps, 0);
    button->setVisible(true);
    play("d50,50 u50,50");
    EXPECT_EQ(taps, 1);
}

TEST(Button, WritesDarkOnWidePicturesAndLightOnOthers) {
    Scene* scene = newScene();
    EXPECT_EQ(scene->add<MenuButton>(picture({180, 60}), nullptr, "确定")->label()->color(),
              MenuButton::BUTTON_SMALL_LABEL_COLOR);
    auto* wide = scene->add<MenuButton>(picture({181, 60}), nullptr, "确定");
    EXPECT_EQ(wide->label()->color(), MenuButton::BUTTON_BIG_LABEL_COLOR);
    auto* own = scene->add<MenuButton>(picture(), nullptr, ColoredText{"确定", {1, 2, 3}});
    own->setLabel("取消", Color{4, 5, 6});
    EXPECT_EQ(own->label()->color(), (Color{1, 2, 3}));
    EXPECT_TRUE(scene->add<MenuButton>(picture(), nullptr, "")->label()) << "an update may have no words";
}

TEST(Button, IsAsLargeAsItsWordsWithoutAPicture) {
    int taps = 0;
    auto* button = newScene()->add<MenuButton>(
        "no_such_picture", [&] { ++taps; }, "进入游戏");
    button->setPosition(200, 100);
    EXPECT_GT(button->label()->scaleX(), 0.99);
    play("d160,100 u240,100");
    EXPECT_EQ(taps, 1);
}

TEST(Button, ShrinksWhilePressedAndFindsItsSizeAgain) {
    auto* button = newScene()->add<ScaleButton>(picture());
    button->setPosition(50, 50);
    button->setScale(-0.8, 0.8);
    play("d50,50 w10");
    EXPECT_NEAR(button->scaleX(), -0.76, 1e-9);
    button->setVisible(false);
    play("u50,50");
    button->setVisible(true);
    EXPECT_NEAR(button->scaleX(), -0.8, 1e-9);
    play("d50,50 w10 u50,50");
    EXPECT_NEAR(button->scaleX(), -0.8, 1e-9);
}

TEST(Button, RepeatsFasterAndFasterWhileHeld) {
    struct {
        int steps;
        int held;
    } cases[] = {{18, 0}, {25, 1}, {75, 3}, {103, 8}};
    for (const auto& [steps, expected] : cases) {
        int held = 0, taps = 0;
        auto* button = newScene()->add<TouchButton>(picture(), [&] { ++taps; });
        button->setPosition(50, 50);
        button->whenHeld([&] { ++held; });
        play("d50,50 w" + std::to_string(steps) + " u50,50 w60");
        EXPECT_EQ(held, expected) << steps;
        EXPECT_EQ(taps, 1);
    }
}

// Whoever uses something up while it is held ends here, too.
TEST(Button, LetsGoOnceItCantBeReached) {
    struct {
        const char* what;
        void (*happens)(Node* form, Button* button);
    } cases[] = {
        {"its page is hidden", [](Node* form, Button*) { form->setVisible(false); }},
        {"it is disabled", [](Node*, Button* button) { button->setEnabled(false); }},
        {"its dialog closes", [](Node*, Button* button) { button->setTouchEnabled(false); }},
    };
    for (const auto& [what, happens] : cases) {
        Story story;
        Node* form = newScene()->add<Node>();
        auto* button = form->add<TouchButton>(picture(), [&] { story.tell("tapped"); });
        button->setPosition(50, 50);
        button->whenReleased([&](Vec2) { story.tell("released"); });
        play("d50,50 w5");
        happens(form, button);
        play("w1");
        EXPECT_EQ(story.take(), "released") << what;
        play("u50,50");
        EXPECT_EQ(story.take(), "") << what;
    }
}

TEST(CheckBox, TellsOfTapsOnly) {
    Story story;
    auto* box = newScene()->add<CheckBox>([&](bool checked) { story.tell(checked ? "on" : "off"); }, picture(),
                                          picture());
    box->setPosition(50, 50);
    box->setChecked(true);
    play("d50,50 u50,50 d50,50 u50,50");
    EXPECT_EQ(story.take(), "off on");
}
