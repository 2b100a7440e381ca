#include "server/SharedServer.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/world/Loop.h"
#include "server/GameServer.h"
#include "server/LocalSocket.h"

#include <cerrno>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <sys/file.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr useconds_t Moment = 50'000;

/// A lock that lasts as long as any process holds the file open.
int openLock(const std::string& path) {
    int file = ::open(path.c_str(), O_RDWR | O_CREAT, S_IRUSR | S_IWUSR);
    if (file < 0) throw std::runtime_error(path + " can't be opened: " + std::strerror(errno));
    return file;
}

/// Given back in any case: who has to play without a server keeps nobody else from having one.
struct PassingLock {
    int file;
    ~PassingLock() { close(file); }
};

/// Others give it back in a moment. Who waits longer than some seconds had better play without a server.
void lock(int file, int kind) {
    for (int tries = 0; flock(file, kind | LOCK_NB) != 0; ++tries) {
        if (errno != EWOULDBLOCK || tries == 100)
            throw std::runtime_error(std::string("A lock can't be had: ") + std::strerror(errno));
        usleep(Moment);
    }
}

[[noreturn]] void serve(const std::string& folder, int place, const std::string& seal) noexcept {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    GameServer server(folder, place, seal);
    while (true) {
        Loop::awaitPost(1);
        Loop::step();
    }
}

/// In a process of its own, which has the server's lock.
[[noreturn]] void keep(const std::string& folder, const std::string& socket, int place, int serving) noexcept {
    // Whoever ends the client from a terminal lets the server end by itself; nor does it fall with the
    // terminal.
    setsid();
    // Who logs out of the desktop ends everything at once, and what the client sends last must still arrive.
    for (int notice : {SIGPIPE, SIGTERM, SIGHUP}) std::signal(notice, SIG_IGN);
    for (int stream : {STDIN_FILENO, STDOUT_FILENO}) dup2(::open("/dev/null", O_RDWR), stream);

    std::string seal = Secrets::random();
    int players = openLock(folder + "players.lock");
    pid_t server = -1;
    while (flock(players, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        if (server > 0 && waitpid(server, nullptr, WNOHANG) == server) {
            Log::error("The small server has fallen and is started again");
            server = -1;
        }
        if (server < 0 && (server = fork()) == 0) serve(folder, place, seal);
        usleep(Moment);
    }
    // What it has answered is on the disk; whatever else it is busy with, nobody waits for it.
    if (server > 0) {
        kill(server, SIGKILL);
        waitpid(server, nullptr, 0);
    }
    // Who began anew meanwhile, or from a backup, has another folder here, and a server of its own.
    std::error_code gone;
    if (std::filesystem::equivalent("/proc/self/fd/" + std::to_string(serving), folder + "server.lock", gone))
        LocalSocket::remove(socket);
    // Before the players' lock: who waits for that one would take this server for a living one.
    flock(serving, LOCK_UN);
    // With what was made for want of a home.
    std::exit(0);
}

} // namespace

std::string SharedServer::join(const std::string& folder) try {
    if (!Files::makeFolders(folder)) throw std::runtime_error(folder + " can't be made; is the disk full?");
    std::error_code ignored;
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored);
    PassingLock door{openLock(folder + "door.lock")};
    int playing = openLock(folder + "players.lock");
    PassingLock serving{openLock(folder + "server.lock")};
    // One at a time, so that nobody finds a server half begun.
    lock(door.file, LOCK_EX);
    lock(playing, LOCK_SH);
    if (flock(serving.file, LOCK_EX | LOCK_NB) == 0) {
        int place = LocalSocket::listen(folder);
        if (fork() == 0) {
            close(door.file);
            close(playing);
            keep(folder, LocalSocket::pathIn(folder), place, serving.file);
        }
        close(place);
    }
    return LocalSocket::pathIn(folder);
} catch (const std::runtime_error& error) {
    Log::error(error.what());
    return {};
}
