#include "tests/battle/Lineups.h"

#include <chrono>
#include <cstdio>

int main() {
    auto begun = std::chrono::steady_clock::now();
    for (int i = 0; i < 20; ++i) {
        auto a = Lineups::fighters({1, 2, 3, 4, 5, 6}, {.level = 20});
        auto b = Lineups::fighters({1, 2, 3, 4, 5, 6}, {.level = 20});
        auto o = Lineups::fight(a, {b}, 1 + i);
        std::printf("%d %.1f %d\n", o.result, o.seconds, o.alive);
    }
    std::printf("%f s\n", std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count());
}
