#include "engine/services/Log.h"
#include "engine/world/Loop.h"
#include "shell/Global.h"
#include "tests/server/TestServer.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <thread>

namespace {

constexpr const char* Help = R"(game_server [PORT [LEVEL]]

Serves the game on this machine until it is stopped, at port 8080 unless told otherwise. Prints the settings for the
client. LEVEL is that of the lord and his heroes.
)";

} // namespace

int main(int argumentCount, char** arguments) try {
    if (argumentCount > 1 && arguments[1][0] == '-') return fputs(Help, stdout) < 0;
    int port = argumentCount > 1 ? std::atoi(arguments[1]) : 8080;
    loadLoginGlobals();
    TestServer server(port);
    if (argumentCount > 2) {
        int level = std::atoi(arguments[2]);
        server.world.lord().set("level", level);
        for (Value hero : server.world.answer("getHeroList")["heroList"].items())
            hero.set("level", level).set("star", std::clamp(level / 10, 1, 5));
    }
    printf("Log in as test, password test, or register. Start the client with\n"
           "GAME_SETTINGS=\"network=true servers.webPort=%d servers.accountPort=%d\"\n",
           server.port(), server.port());
    fflush(stdout);
    while (true) {
        Loop::step();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
} catch (const std::runtime_error& error) {
    Log::error(error.what());
    return 1;
}
