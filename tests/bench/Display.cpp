#include "tests/bench/Display.h"

#include "engine/pictures/SdlCanvas.h"
#include "engine/pictures/Texture.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <ctime>
#include <stdexcept>

Display::Display()
    : window_(SDL_Init(SDL_INIT_VIDEO) == 0 ? SDL_CreateWindow("", 0, 0, 1136, 640, 0) : nullptr)
    , renderer_(window_ ? SDL_CreateRenderer(window_, -1, 0) : nullptr) {
    if (!renderer_) throw std::runtime_error(std::string("No display: ") + SDL_GetError() + ". Try xvfb-run");
    Screen::setPixels(1136, 640);
    Textures::setRenderer(renderer_);
}

Display::~Display() {
    Textures::setRenderer(nullptr);
    SDL_DestroyRenderer(renderer_);
    SDL_DestroyWindow(window_);
    SDL_Quit();
}

std::string Display::name() const {
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer_, &info);
    return info.name;
}

void Display::draw() {
    SdlCanvas canvas(renderer_);
    Scene::drawRunning(canvas);
    canvas.flush();
}

double Display::frame() {
    double start = processorTime();
    Loop::step();
    draw();
    double used = processorTime() - start;
    SDL_RenderPresent(renderer_);
    return used;
}

double processorTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}
