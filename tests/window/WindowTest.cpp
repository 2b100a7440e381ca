#include "engine/pictures/Window.h"
#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/TextBox.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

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
    auto finish = [&] {
        Window::renderToFile(file);
        Loop::quit();
    };
    Loop::every(0.1, [&] {
        typed = box->text();
        if (typed == "hello") finish();
    });
    Loop::after(15, finish);
    Window::run();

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
