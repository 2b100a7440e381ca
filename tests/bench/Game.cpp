#include "tests/bench/Game.h"

#include "AllDoors.h"
#include "TapScript.h"
#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "shell/start/StartUp.h"
#include "tables/Table.h"
#include "tests/bench/Display.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <unistd.h>
#include <vector>

namespace {

double play(Display& display, const char* steps) {
    TapScript script(steps);
    double used = 0;
    while (!script.over()) used += display.frame();
    if (!script.failure().empty()) throw std::runtime_error(script.failure());
    return used;
}

double megabytesInUse() {
    size_t whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

void readTables(GameFigures& figures) {
    double start = processorTime();
    for (const char* folder : {"res/tables", "build/res/tables"})
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            if (Table(file.path().stem()).size() > 0) ++figures.tables;
        }
    figures.tableTime = (processorTime() - start) * 1000;
}

} // namespace

GameFigures measureGame(Display& display) {
    constexpr size_t Frames = 200;
    std::string device = std::filesystem::temp_directory_path() / "bench/";
    std::filesystem::remove_all(device);
    Files::useFolder(device);

    GameFigures figures{};
    const char* settings[] = {"bench", "network=false"};
    StartUp::prepare(2, settings);
    openAllDoors();
    StartUp::begin();
    display.frame();
    figures.splash = processorTime();
    figures.gate = play(
        display,
        "label_click_screen_star.png; 请输入账号; write bench; 请输入密码; write bench; 登录; see 进入游戏");
    figures.home = play(display, "进入游戏; see 第一天");
    play(display, "btn_return_normal.png; see icon_coin.png; wait 3");

    std::vector<double> frames;
    while (frames.size() < Frames) frames.push_back(display.frame() * 1000);
    std::sort(frames.begin(), frames.end());
    figures.frame = frames[Frames / 2];
    figures.slowFrame = frames[Frames * 99 / 100];
    figures.memory = megabytesInUse();
    readTables(figures);

    Scene::clear();
    Loop::step();
    std::filesystem::remove_all(device);
    return figures;
}
