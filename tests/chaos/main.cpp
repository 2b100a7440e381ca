#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "shell/Global.h"
#include "shell/start/HotUpdate.h"
#include "tests/chaos/Home.h"
#include "tests/chaos/Mornings.h"
#include "tests/chaos/Program.h"
#include "tests/play/Phone.h"
#include "tests/support/Scratch.h"

#include <cstdio>
#include <cstdlib>
#include <random>

namespace {

constexpr const char* Help = R"(chaos [KILLS | home]

Plays on where something is missing, after nights, and after being killed at any moment, 20 times unless told
otherwise. Prints how each went, and ends with 1 when one went wrong. It takes minutes.
"chaos home" only plays as ./run does.
)";
const std::string FirstTime = LogIn + "进入游戏; see icon_coin.png; btn_bag_normal.png; see 消耗品";
constexpr const char* NextTime = "label_click_screen_star.png; 登录; 进入游戏; see icon_coin.png";
/// The splash comes once more.
constexpr const char* AfterUpdate = "label_click_screen_star.png; label_click_screen_star.png; 登录; 进入游戏; "
                                    "see icon_coin.png";
/// Busy machines are slow.
constexpr double LongestPlay = 120;

int wrong = 0;

void tell(const std::string& what, const std::string& fault) {
    printf("%-48s %s\n", what.c_str(), fault.empty() ? "well" : fault.c_str());
    fflush(stdout);
    if (!fault.empty()) ++wrong;
}

/// Where the client keeps its files when `device` is its XDG_DATA_HOME.
std::string kept(const std::string& device) {
    return device + "three-kingdoms/";
}

class Chaos {
public:
    Chaos() {
        takeGifts(server_);
        std::string port = server_.address().substr(server_.address().rfind(':') + 1);
        settings_ = "network=true servers.webPort=" + port + " servers.accountPort=" + port + " ";
    }

    void playIn(const std::string& what, Program::Setup setup) {
        setup.environment.emplace("XDG_DATA_HOME", scratchFolder("chaos"));
        tell(what, play(FirstTime, setup));
    }

    void kill(int times) {
        std::string device = scratchFolder("chaos-kills"), fault;
        Program::Setup setup{.environment = {{"XDG_DATA_HOME", device}}};
        fault = play(FirstTime, setup);
        for (int i = 1; i <= times && fault.empty(); ++i) {
            publish(i);
            setup.settings = settings_;
            Program doomed(NextTime, setup);
            doomed.ends(std::uniform_real_distribution(0.0, 10.0)(dice_));
            fault = mixture(device);
        }
        publish(times + 1);
        if (fault.empty()) fault = play(AfterUpdate, setup);
        if (fault.empty()) fault = mixture(device);
        if (fault.empty() && version(device) != std::to_string(times + 1)) fault = "the last update is missing";
        tell("killed " + std::to_string(times) + " times in play and updates", fault);
    }

private:
    static constexpr int UpdatedFiles = 30;

    std::string play(const std::string& steps, Program::Setup setup) {
        setup.settings = settings_ + setup.settings;
        Program program(steps, setup);
        if (!program.ends(LongestPlay)) return "doesn't get on";
        return program.result() == 0 ? "" : "ended with " + std::to_string(program.result());
    }

    /// An update whose files all hold its number.
    void publish(int version) {
        Value list = Value::list();
        server_.files.clear();
        for (int i = 0; i < UpdatedFiles; ++i) {
            std::string name = "res/chaos/" + std::to_string(i) + ".txt", content = std::to_string(version);
            server_.files[name] = content;
            list.push(Value::record({{"name", name}, {"code", HotUpdate::code(content)}}));
        }
        server_.files["ver.manifest"] = std::to_string(version);
        server_.files["cache.manifest"] =
            Value::record({{"ver", std::to_string(version)}, {"stage", list}}).json();
    }

    static std::string version(const std::string& device) {
        return Files::read(kept(device) + "cache/ver.manifest").value_or("");
    }

    /// What the next start makes of the files must be of one version.
    static std::string mixture(const std::string& device) {
        Files::useFolder(kept(device));
        HotUpdate::finishInterrupted();
        std::string version = Chaos::version(device);
        for (int i = 0; i < UpdatedFiles && !version.empty(); ++i)
            if (Files::read("chaos/" + std::to_string(i) + ".txt") != version) return "a mixture of versions";
        return "";
    }

    TestServer server_;
    std::string settings_;
    std::mt19937 dice_;
};

} // namespace

int main(int count, char** arguments) {
    if (count > 1 && arguments[1][0] == '-') return fputs(Help, stdout) < 0;
    bool onlyAtHome = count > 1 && arguments[1] == std::string_view("home");
    int kills = count > 1 ? atoi(arguments[1]) : 20;
    setenv("SDL_VIDEODRIVER", "dummy", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    loadLoginGlobals();
    tell("at home", playAtHome());
    if (onlyAtHome) return wrong;
    for (double seconds : {0.15, 0.45, 0.9, 2.0}) {
        char what[64];
        snprintf(what, sizeof what, "12 mornings, an answer takes %.2f s", seconds);
        tell(what, playMornings(12, seconds));
    }
    tell("a night without a network", playNightWithoutNetwork());

    loadLoginGlobals();
    Chaos chaos;
    chaos.playIn("without a home folder", {.environment = {{"XDG_DATA_HOME", "/dev/null"}}});
    chaos.playIn("on a full disk", {.diskIsFull = true});
    chaos.playIn("without sound", {.environment = {{"SDL_AUDIODRIVER", "none at all"}}});
    for (const char* size : {"320 240", "640 960", "1024 768", "2400 1080"}) {
        int width = 0, height = 0;
        sscanf(size, "%d %d", &width, &height);
        chaos.playIn(
            "in a window of " + std::string(size),
            {.settings = "window.width=" + std::to_string(width) + " window.height=" + std::to_string(height)});
    }
    chaos.kill(kills);
    return wrong > 0 ? 1 : 0;
}
