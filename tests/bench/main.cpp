#include "tests/bench/Display.h"
#include "tests/bench/Game.h"
#include "tests/bench/Kit.h"
#include "tests/bench/Rules.h"
#include "tests/bench/Sprites.h"

#include <cstdio>
#include <stdexcept>
#include <string>

namespace {

constexpr const char* Help = R"(bench

Prints what the client takes, each figure with the most that it may be. Ends with 1 when one is above.
)";

int above = 0;

void print(const char* what, double value, const char* unit, double most) {
    bool good = value <= most;
    if (!good) ++above;
    printf("%-48s %9.3f %-5s  at most %6.2f%s\n", what, value, unit, most, good ? "" : "  TOO MUCH");
}

void measure() {
    Display display;
    GameFigures game = measureGame(display);
    KitFigures kit = measureKit(display);
    SpriteFigures sprites = measureSprites(display);
    RuleFigures rules = measureRules();
    printf("Processor time, with the renderer \"%s\"\n\n", display.name().c_str());
    print("Start to the splash", game.splash, "s", 0.5);
    print("Splash to the list of servers", game.gate, "s", 1);
    print("Login to the home screen", game.home, "s", 0.5);
    print("A frame on the home screen", game.frame, "ms", 4);
    print("  one in a hundred is slower than", game.slowFrame, "ms", 16);
    print("A frame of a list of 500 that scrolls", kit.listFrame, "ms", 4);
    print("  one in a hundred is slower than", kit.slowListFrame, "ms", 16);
    print("Opening a dialog full of prizes", kit.dialog, "ms", 50);
    print("2,000 sprites, against plain SDL", sprites.ratio, "times", 1.15);
    print("A step over 5,000 resting nodes", sprites.step, "ms", 0.2);
    std::string tables = "Reading all " + std::to_string(game.tables) + " static tables";
    print(tables.c_str(), game.tableTime, "ms", 100);
    print("Valuing every hero at his best", rules.heroes, "ms", 1);
    print("1,000 batches of ten requests", rules.batches, "s", 1);
    print("Memory on the home screen", game.memory, "MB", 400);
}

} // namespace

int main(int count, char**) {
    if (count > 1) return fputs(Help, stdout) < 0;
    try {
        measure();
    } catch (const std::runtime_error& error) {
        fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return above > 0 ? 1 : 0;
}
