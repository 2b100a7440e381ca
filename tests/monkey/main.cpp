#include "engine/pictures/Window.h"
#include "shell/Doors.h"
#include "tests/monkey/Monkey.h"

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <unistd.h>

#ifdef __SANITIZE_ADDRESS__
extern "C" void __sanitizer_set_death_callback(void (*callback)());
#endif

namespace {

constexpr const char* Help = R"(monkey [SEED [TAPS [tell]]]

Taps through the whole game at random, against a server of its own, with everything going wrong that can. The
same seed plays the same game again. Ends with 1, the last deeds and a picture when something broke.
Tells which doors it opened and which it never found. With "tell" it prints everything that it does, where it was
how often, and the longest steps.
)";
/// No single deed takes so long, however busy the machine.
constexpr unsigned HangSeconds = 120;

unsigned seed = 1;
int taps = 0;
Monkey* monkey = nullptr;

void tellStory() {
    fprintf(stderr, "\nSeed %u, tap %d. The last deeds:\n%s", seed, taps,
            monkey ? monkey->story().c_str() : "");
}

void crash(int signal) {
    fprintf(stderr, signal == SIGALRM ? "The game hangs.\n" : "The game crashed.\n");
    tellStory();
    std::signal(SIGABRT, SIG_DFL);
    abort();
}

void tellPlaces(const Monkey& player, bool everything) {
    if (everything) {
        for (const auto& [place, times] : player.curiosity().places()) printf("%7d %s\n", times, place.c_str());
        for (const auto& [time, deed] : player.longestSteps()) printf("%4.0f ms: %s\n", time, deed.c_str());
    }
    // Within its own feature a screen needs no door.
    auto wasAt = [&](const std::string& name) {
        return std::ranges::any_of(player.curiosity().places(), [&](const auto& place) {
            return place.first.find(name) != std::string::npos;
        });
    };
    for (bool seen : {true, false}) {
        printf(seen ? "Seen:" : "Never seen:");
        for (const auto& [name, times] : Doors::uses())
            if ((times > 0 || wasAt(name)) == seen) printf(" %s", name.c_str());
        printf("\n");
    }
}

void watch() {
    std::signal(SIGALRM, crash);
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_set_death_callback(tellStory);
#else
    for (int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL}) std::signal(signal, crash);
#endif
}

} // namespace

int main(int count, char** arguments) {
    if (count > 4 || (count > 1 && arguments[1][0] == '-')) return fputs(Help, stdout) < 0;
    if (count > 1) seed = static_cast<unsigned>(strtoul(arguments[1], nullptr, 10));
    int wanted = count > 2 ? atoi(arguments[2]) : 1000;
    watch();
    bool tells = count > 3;
    if (tells) setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);
    Monkey player(seed, tells);
    monkey = &player;
    bool well = true;
    while (well && taps < wanted) {
        ++taps;
        alarm(HangSeconds);
        well = player.tap();
    }
    alarm(0);
    if (!well) {
        fprintf(stderr, "\n%s\n", player.fault().c_str());
        tellStory();
        std::string picture =
            std::filesystem::temp_directory_path() / ("monkey-" + std::to_string(seed) + ".png");
        if (Window::renderToFile(picture)) fprintf(stderr, "The screen: %s\n", picture.c_str());
    }
    tellPlaces(player, tells);
    printf("seed %u: %d taps on %zu things in %zu places, fingerprint %016llx\n", seed, taps,
           player.curiosity().thingsTried(), player.curiosity().places().size(),
           static_cast<unsigned long long>(player.fingerprint()));
    monkey = nullptr;
    return well ? 0 : 1;
}
