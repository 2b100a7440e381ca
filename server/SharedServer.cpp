#include "server/SharedServer.h"

#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "server/GameServer.h"

#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

namespace {

/// A lock that lasts as long as any process holds the file open.
int openLock(const std::string& path) {
    return ::open(path.c_str(), O_RDWR | O_CREAT, S_IRUSR | S_IWUSR);
}

void serve(const std::string& folder, const std::string& players, int port) {
    // Whoever ends the client from a terminal lets the server end by itself.
    setsid();
    for (int stream : {STDIN_FILENO, STDOUT_FILENO}) dup2(::open("/dev/null", O_RDWR), stream);
    GameServer server(folder);
    int told = server.port();
    if (write(port, &told, sizeof told) != sizeof told) return;
    close(port);
    int lock = openLock(players);
    while (flock(lock, LOCK_EX | LOCK_NB) != 0) {
        Loop::awaitPost(0.2);
        Loop::step();
    }
}

/// In a process of its own, which keeps the server's lock.
int start(const std::string& folder, const std::string& players, int playing, int serving) {
    int port[2];
    if (pipe(port) != 0) return 0;
    pid_t child = fork();
    if (child == 0) {
        close(playing);
        close(port[0]);
        serve(folder, players, port[1]);
        // Before the players' lock: who waits for that one would take this server for a living one.
        flock(serving, LOCK_UN);
        _exit(0);
    }
    close(port[1]);
    int told = 0;
    if (child < 0 || read(port[0], &told, sizeof told) != sizeof told) told = 0;
    close(port[0]);
    return told;
}

} // namespace

int SharedServer::join(const std::string& folder) {
    Files::makeFolders(folder);
    std::error_code ignored;
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored);
    // One at a time, so that nobody finds a server half begun.
    int door = openLock(folder + "door.lock");
    flock(door, LOCK_EX);
    std::string players = folder + "players.lock";
    int playing = openLock(players), serving = openLock(folder + "server.lock");
    flock(playing, LOCK_SH);
    int port = 0;
    if (flock(serving, LOCK_EX | LOCK_NB) == 0) {
        port = start(folder, players, playing, serving);
        if (pwrite(serving, &port, sizeof port, 0) != sizeof port) port = 0;
    } else if (pread(serving, &port, sizeof port, 0) != sizeof port) {
        port = 0;
    }
    close(serving);
    // The new server has inherited the door, too, and would keep it shut.
    flock(door, LOCK_UN);
    close(door);
    return port;
}
