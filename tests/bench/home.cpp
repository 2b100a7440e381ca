#include "AllDoors.h"
#include "Walk.h"
#include "engine/Files.h"
#include "engine/Loop.h"
#include "engine/Scene.h"
#include "engine/Screen.h"
#include "engine/SdlCanvas.h"
#include "engine/Sight.h"
#include "engine/Texture.h"
#include "shell/StartUp.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <vector>

/// Plays by itself without a server up to the home screen, and measures the processor time that this takes and
/// that each frame takes there. Ends with 1 when a limit is broken.
namespace {

constexpr int Frames = 600;
constexpr double MostSecondsHome = 1, MostFrameMilliseconds = 4;

double processorSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

void draw(SDL_Renderer* renderer) {
    SdlCanvas canvas(renderer);
    Scene::drawRunning(canvas);
    canvas.flush();
}

/// Steps and draws until the walk is over. The rendering itself, which a graphics card does, isn't counted.
double play(SDL_Renderer* renderer, const char* steps) {
    Walk walk(steps);
    double used = 0;
    while (!walk.over()) {
        double start = processorSeconds();
        Loop::step();
        draw(renderer);
        used += processorSeconds() - start;
        SDL_RenderPresent(renderer);
    }
    if (!walk.failure().empty()) fprintf(stderr, "%s\n", walk.failure().c_str());
    return used;
}

} // namespace

int main() {
    SDL_Window* window = SDL_Init(SDL_INIT_VIDEO) == 0 ? SDL_CreateWindow("", 0, 0, 1136, 640, 0) : nullptr;
    SDL_Renderer* renderer = window ? SDL_CreateRenderer(window, -1, 0) : nullptr;
    if (!renderer) {
        fprintf(stderr, "No display: %s. Try xvfb-run\n", SDL_GetError());
        return 1;
    }
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer, &info);
    Screen::setPixels(1136, 640);
    Textures::setRenderer(renderer);
    std::string device = std::filesystem::temp_directory_path() / "bench_home/";
    std::filesystem::remove_all(device);
    Files::useFolder(device);

    const char* settings[] = {"bench", "network=false"};
    StartUp::prepare(2, settings);
    openAllDoors();
    StartUp::begin();
    double entry = play(
        renderer,
        "label_click_screen_star.png; 请输入账号; write bench; 请输入密码; write bench; 登录; see 进入游戏");
    double home = play(renderer, "进入游戏; info_bg_37.png");
    play(renderer, "wait 3");

    std::vector<double> frames;
    for (int i = 0; i < Frames; ++i) {
        double start = processorSeconds();
        Loop::step();
        draw(renderer);
        frames.push_back((processorSeconds() - start) * 1000);
        SDL_RenderPresent(renderer);
    }
    std::sort(frames.begin(), frames.end());
    double usual = frames[Frames / 2], slow = frames[Frames * 99 / 100];
    printf("%s: %.2f s of work from the splash to the server's gate, %.2f s from there to the home screen\n",
           info.name, entry, home);
    printf("a frame at home takes %.3f ms, one in a hundred more than %.3f ms\n", usual, slow);

    Scene::clear();
    Loop::step();
    Textures::setRenderer(nullptr);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_Quit();
    std::filesystem::remove_all(device);
    return entry + home < MostSecondsHome && usual < MostFrameMilliseconds ? 0 : 1;
}
