// Fights a battle without a display and saves pictures of it, or measures what a frame of it takes.
#include "battle/screens/WaveBattleView.h"
#include "battle/view/FightBackView.h"
#include "engine/pictures/Window.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "kit/KitDoors.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"
#include "tests/battle/Lineups.h"
#include "tests/bench/Display.h"

#include <algorithm>
#include <cstdio>
#include <sstream>

namespace {

struct Option {
    const char* name;
    std::string value;
    const char* use;
};
Option options[] = {
    {"folder", "build/theatre", "for the pictures"},
    {"from", "0", "second of the battle in which the first is taken"},
    {"to", "10", "second of the last"},
    {"every", "1", "seconds from one to the next"},
    {"place", "bj1", "the field"},
    {"mine", "6,24,8,12,21,4", "hero ids: three fronts, their rears; 0: nobody"},
    {"theirs", "29,20,13,17,22,28", "the same; after a / the next wave"},
    {"level", "40", "of all heroes"},
    {"weapon", "10", "of their divine weapons"},
    {"seed", "1", "of the battle's chance"},
    {"limit", "90", "seconds until the time is up"},
    {"manual", "0", "1: the player casts by tapping heads, instead of the lanes by themselves"},
    {"width", "1136", "of the window"},
    {"height", "640", "of the window"},
    {"measure", "0", "1: no pictures, but what a frame takes; on a display, or by xvfb-run"},
};

int help() {
    std::puts("theatre [NAME=VALUE...]\n");
    for (const Option& each : options)
        std::printf("  %-25s %s\n", (each.name + ("=" + each.value)).c_str(), each.use);
    return 0;
}

const std::string& text(std::string_view name) {
    return std::ranges::find(options, name, &Option::name)->value;
}

double number(std::string_view name) {
    return std::stod(text(name));
}

std::vector<Fighter> lineup(const std::string& ids) {
    std::array<int64_t, 6> heroes = {};
    std::istringstream words(ids);
    std::string word;
    for (int64_t& hero : heroes)
        if (std::getline(words, word, ',')) hero = std::stoll(word);
    return Lineups::fighters(
        heroes, {.level = static_cast<int>(number("level")), .weapon = static_cast<int>(number("weapon"))});
}

class Show : public WaveBattleView {
public:
    Show()
        : WaveBattleView(std::make_shared<FightGame>(
                             FightGame{.viewFor = VIEW_FOR_CHAPTER, .seed = std::stoll(text("seed"))}),
                         text("place")) {
        std::vector<std::vector<Fighter>> waves;
        std::istringstream words(text("theirs"));
        for (std::string wave; std::getline(words, wave, '/');) waves.push_back(lineup(wave));
        if (number("manual") == 0) battle().switchAutoFight();
        setCombats(lineup(text("mine")), waves);
        battle().startTimer(number("limit"));
    }

private:
    void showResult(int stars) override { std::printf("%d stars\n", stars); }
};

/// Taps on all heads, one after another.
void tapHeads(int step) {
    constexpr Vec2 first = {140, 520}, rear = {-84, -26};
    constexpr double pitch = 184;
    int turn = step / 20 % 6;
    Vec2 head = first - Vec2{0, pitch * (turn % 3)} + (turn < 3 ? Vec2{} : rear);
    Touches::began(head);
    Touches::ended(head);
}

void enter() {
    auto scene = make<Scene>();
    Scene::show(scene);
    scene->add<Show>();
}

int film() {
    enter();
    double next = number("from");
    for (int step = 1; step <= number("to") * 60; ++step) {
        Loop::step();
        if (number("manual") != 0 && step % 20 == 0) tapHeads(step);
        if (step / 60.0 < next - 1e-6) continue;
        next += number("every");
        char name[32];
        std::snprintf(name, sizeof name, "/%06.2f.png", step / 60.0);
        Window::renderToFile(text("folder") + name);
    }
    Scene::clear();
    Loop::step();
    Window::close();
    return 0;
}

/// Ends with 1 when the usual frame takes too long.
int measure() {
    constexpr double most = 4;
    Display display;
    enter();
    std::vector<double> frames(static_cast<size_t>(number("to") * 60));
    for (double& frame : frames) frame = display.frame() * 1000;
    Scene::clear();
    Loop::step();
    std::sort(frames.begin(), frames.end());
    double usual = frames[frames.size() / 2], slow = frames[frames.size() * 99 / 100];
    std::printf("%s: a frame takes %.3f ms, one in a hundred more than %.3f ms\n", display.name().c_str(),
                usual, slow);
    return usual > most;
}

} // namespace

int main(int count, char** arguments) {
    for (int i = 1; i < count; ++i) {
        std::string word = arguments[i];
        size_t sign = word.find('=');
        auto option = std::ranges::find(options, word.substr(0, sign), &Option::name);
        if (sign == word.npos || option == std::end(options)) return help();
        option->value = word.substr(sign + 1);
    }
    Screen::setPixels(static_cast<int>(number("width")), static_cast<int>(number("height")));
    measurePlayArea();
    setKitDoors();
    return number("measure") != 0 ? measure() : film();
}
