#include "engine/pictures/Window.h"
#include "engine/input/TextBox.h"
#include "engine/pictures/Label.h"
#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/CardList.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

/// Real windows on a real display, with the mouse and the keys of that display.
namespace {

struct Step {
    /// What the hand does, as xdotool reads it.
    std::string hand;
    /// The next step waits until it shows.
    std::function<bool()> shows;
};

/// Runs the window through the steps, however long the desktop takes for each.
void play(std::vector<Step> steps) {
    size_t at = 0;
    auto act = [&] { EXPECT_EQ(system(("xdotool " + steps[at].hand + " &").c_str()), 0); };
    Loop::resume();
    act();
    Loop::TimerId watch = Loop::every(0.05, [&] {
        if (!steps[at].shows()) return;
        if (++at == steps.size()) return Loop::quit();
        act();
    });
    Loop::TimerId end = Loop::after(60, [&] {
        ADD_FAILURE() << "Nothing came of: " << steps[at].hand;
        Loop::quit();
    });
    Window::run();
    Loop::stop(watch);
    Loop::stop(end);
}

std::string picture() {
    std::string file = std::filesystem::temp_directory_path() / ("window" + std::to_string(getpid()) + ".png");
    EXPECT_TRUE(Window::renderToFile(file));
    std::string content = Files::read(file).value_or("");
    std::filesystem::remove(file);
    return content;
}

} // namespace

TEST(Window, ShowsAfterResizingWhatOneOfThatSizeShows) {
    auto open = [](int width, int height) {
        ASSERT_TRUE(Window::open("size", width, height));
        Scene::show(make<Scene>());
        auto* words = Scene::running()->add<Label>("落霞与孤鹜齐飞", 33.3);
        words->setOutline({200, 20, 20});
        words->setPosition(500, 301);
        Scene::running()->add<TextBox>(Size{200, 40})->setText("秋水共长天一色");
    };
    open(1136, 640);
    std::string wanted = picture();
    open(568, 320);
    picture();
    std::string seen;
    // Higher than the picture, which then stands between two bars.
    play({{"search --sync --onlyvisible --name size windowsize 1136 740", [&] {
               bool large = Screen::pixels().width == 1136;
               if (large) seen = picture();
               return large;
           }}});
    EXPECT_EQ(Screen::size(), Screen::Design);
    EXPECT_TRUE(seen == wanted);
}

TEST(Window, TakesMouseAndKeysLikeAnyOther) {
    ASSERT_TRUE(Window::open("hands", 1136, 640));
    Scene::show(make<Scene>());
    auto* form = Scene::running()->add<Node>();
    TextBox* fields[] = {form->add<TextBox>(Size{400, 40}), form->add<TextBox>(Size{400, 40})};
    fields[0]->setPosition(300, 500);
    fields[1]->setPosition(300, 400);
    fields[1]->setKeysOnly(true);
    int sent = 0;
    form->add<MenuButton>(
            "btn_1", [] {}, "取消")
        ->setPosition(200, 300);
    form->add<MenuButton>(
            "btn_2", [&] { ++sent; }, "确定")
        ->setPosition(400, 300);
    int chosen = 0;
    auto addList = [](Rect place, ListView::Direction direction) {
        auto draw = [](Node* card, int number) { card->add<Label>(std::to_string(number)); };
        auto* list = Scene::running()->add<CardList<int>>(place, 1, 100, draw, direction);
        list->fill(numbers(1, 20));
        return list;
    };
    auto* list = addList({600, 100, 400, 400}, ListView::DIRECTION_VERTICAL);
    list->whenTapped([&](int number) { chosen = number; });
    auto* strip = addList({600, 520, 400, 100}, ListView::DIRECTION_HORIZONTAL);
    SDL_SetClipboardText("玄德");

    // Half as large, below a bar of 40: the first field is at (150, 110) then.
    play({
        {"search --sync --onlyvisible --name hands windowmove 0 0 windowsize 568 400",
         [] { return Screen::pixels().width == 568; }},
        {"mousemove 150 110 click 1", [&] { return TextBox::active() == fields[0]; }},
        {"type liu", [&] { return fields[0]->text() == "liu"; }},
        {"key Tab", [&] { return TextBox::active() == fields[1]; }},
        {"type Bei70", [&] { return fields[1]->text() == "Bei70"; }},
        // The keys for q and V, where they write Cyrillic.
        {"exec --sync --args 2 setxkbmap ru key 24 key ctrl+55",
         [&] { return fields[1]->text() == "Bei70q玄德"; }},
        {"exec --sync --args 2 setxkbmap us keydown 26 sleep 1 keyup 26",
         [&] { return fields[1]->text().ends_with("ee"); }},
        {"key Return", [&] { return sent == 1; }},
        {"mousemove 400 250 click 5", [&] { return list->scrolled() > 50; }},
        {"click 4 click 4", [&] { return list->scrolled() < 1; }},
        // Two fingers move sideways, too.
        {"mousemove 400 75 click 7", [&] { return strip->scrolled() > 50; }},
        {"click 6 click 6", [&] { return strip->scrolled() < 1; }},
        // A hand slips while it presses.
        {"mousemove 400 220 mousedown 1 mousemove_relative 2 9 mouseup 1", [&] { return chosen == 3; }},
    });
    EXPECT_EQ(TextBox::active(), nullptr);
    EXPECT_EQ(sent, 1);
}
