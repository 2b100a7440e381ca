#include "engine/pictures/Window.h"
#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/TextBox.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

namespace {

/// Runs at most 15 s, until `over`.
void runUntil(const std::function<bool()>& over) {
    Loop::resume();
    Loop::TimerId watch = Loop::every(0.1, [&] {
        if (over()) Loop::quit();
    });
    Loop::TimerId end = Loop::after(15, Loop::quit);
    Window::run();
    Loop::stop(watch);
    Loop::stop(end);
}

} // namespace

TEST(Window, ScalesThePictureToTheSizeThatItIsGiven) {
    const std::string file =
        std::filesystem::temp_directory_path() / ("scaled" + std::to_string(getpid()) + ".png");
    ASSERT_TRUE(Window::open("scaled", 800, 400));
    Scene::show(make<Scene>());
    ColorLayer* corner = Scene::running()->add<ColorLayer>(Color{255, 0, 0}, 255, Size{100, 100});
    corner->setPosition(Screen::size().width - 100, Screen::size().height - 100);
    int taps = 0;
    corner->onTouch([&](const Touch& touch) { return taps += touch.phase == TouchPhase::Ended, true; });
    // The game is half as large then, with a bar of 100 above: its upper right corner is at (400, 100).
    const char* desktop = "(w=$(xdotool search --name scaled); xdotool windowmove $w 0 0 windowsize $w 400 400 "
                          "sleep 0.5 mousemove 390 110 click 1) &";
    Loop::after(0.5, [&] { EXPECT_EQ(system(desktop), 0); });
    runUntil([&] { return taps > 0 && Window::renderToFile(file); });
    EXPECT_EQ(taps, 1);
    SDL_Surface* shot = IMG_Load(file.c_str());
    ASSERT_TRUE(shot);
    EXPECT_EQ(shot->w, 400);
    EXPECT_EQ(shot->h, 200);
    const uint8_t* pixel = static_cast<uint8_t*>(shot->pixels) + 10 * shot->pitch + 390 * 3;
    EXPECT_EQ(pixel[0], 255);
    SDL_FreeSurface(shot);
    std::filesystem::remove(file);
}

/// A real window on a real display, with the mouse and the keys of that display.
TEST(Window, TakesATapAndTypingAndShowsThem) {
    const std::string file =
        std::filesystem::temp_directory_path() / ("window" + std::to_string(getpid()) + ".png");
    ASSERT_TRUE(Window::open("test", 1136, 640));
    Scene::show(make<Scene>());
    ColorLayer* button = Scene::running()->add<ColorLayer>(Color{255, 0, 0}, 255, Size{100, 100});
    button->setPosition(500, 300);
    int taps = 0;
    button->onTouch([&](const Touch& touch) {
        if (touch.phase != TouchPhase::Ended) return true;
        ++taps;
        button->setColor({0, 255, 0});
        return true;
    });
    TextBox* box = Scene::running()->add<TextBox>(Size{200, 40});
    box->setPosition(300, 100);
    std::string typed;

    // From the upper left: the middle of the button, then the middle of the box.
    const char* hand =
        "(xdotool mousemove 550 290 click 1 sleep 0.3 mousemove 300 540 click 1 sleep 0.3 type hello) &";
    Loop::after(0.5, [&] { EXPECT_EQ(system(hand), 0); });
    runUntil([&] { return (typed = box->text()) == "hello" && Window::renderToFile(file); });

    EXPECT_EQ(taps, 1);
    EXPECT_EQ(typed, "hello");
    SDL_Surface* shot = IMG_Load(file.c_str());
    ASSERT_TRUE(shot);
    const uint8_t* pixel =
        static_cast<uint8_t*>(shot->pixels) + 290 * shot->pitch + 550 * shot->format->BytesPerPixel;
    EXPECT_TRUE(pixel[0] == 0 && pixel[1] == 255 && pixel[2] == 0) << "the button turns green";
    SDL_FreeSurface(shot);
    std::filesystem::remove(file);
}
