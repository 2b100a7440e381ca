#include "engine/Loop.h"
#include "shell/Global.h"
#include "tests/server/GameServer.h"

#include <cstdio>
#include <cstdlib>
#include <thread>

/// Serves the game on this machine until it is stopped: `game_server [port [level of the lord]]`.
int main(int argumentCount, char** arguments) {
    int port = argumentCount > 1 ? std::atoi(arguments[1]) : 8080;
    loadLoginGlobals();
    GameServer server(port);
    if (argumentCount > 2) server.world.lord().set("level", std::atoi(arguments[2]));
    printf("Log in as test, password test, or register. Start the client with\n"
           "GAME_SETTINGS=\"network=true servers.webPort=%d servers.accountPort=%d\"\n",
           port, port);
    fflush(stdout);
    while (true) {
        Loop::step();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
}
