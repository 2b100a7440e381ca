#include "tests/chaos/Program.h"

#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"

#include <csignal>
#include <cstdlib>
#include <sstream>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

namespace {

/// The new process becomes the client.
[[noreturn]] void become(const std::vector<std::string>& words, const Program::Setup& setup) {
    // `nohup` would have it ignored.
    std::signal(SIGHUP, SIG_DFL);
    for (const auto& [name, value] : setup.environment) setenv(name.c_str(), value.c_str(), 1);
    if (setup.diskIsFull) {
        // No file may grow, and nobody is killed for trying.
        rlimit none = {0, 0};
        std::signal(SIGXFSZ, SIG_IGN);
        setrlimit(RLIMIT_FSIZE, &none);
    }
    std::vector<char*> arguments;
    for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
    arguments.push_back(nullptr);
    execv(arguments[0], arguments.data());
    _exit(127);
}

} // namespace

Program::Program(const std::string& steps, const Setup& setup) {
    std::vector<std::string> words = {setup.program, "--strict", "--taps", steps};
    std::istringstream settings(setup.settings);
    for (std::string word; settings >> word;) words.push_back(word);
    process_ = fork();
    if (process_ == 0) become(words, setup);
}

Program::~Program() {
    kill();
}

void Program::kill() {
    if (result_ >= 0) return;
    ::kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
    result_ = 128 + SIGKILL;
}

bool Program::ends(double seconds) {
    for (double end = Clock::steady() + seconds; Clock::steady() < end && result_ < 0;) {
        Loop::awaitPost(0.01);
        Loop::step();
        int status = 0;
        if (waitpid(process_, &status, WNOHANG) == process_)
            result_ = WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
    }
    return result_ >= 0;
}

bool Program::shows(const std::string& picture, double seconds) {
    for (double end = Clock::steady() + seconds; Clock::steady() < end && !ends(0.1);)
        if (Files::exists(picture)) return true;
    return false;
}
