#include "AllDoors.h"
#include "TapScript.h"

#include "engine/pictures/Window.h"
#include "engine/services/Audio.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/world/Loop.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Screen.h"
#include "protocol/RequestQueue.h"
#include "shell/start/StartUp.h"

#include <csignal>
#include <cstdio>
#include <iostream>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <vector>

namespace {

constexpr const char* Help = R"(client [OPTION...] [SETTING=VALUE...]

  --seconds N     ends by itself after so many seconds
  --taps STEPS    plays by itself, then ends (without --seconds): "登录; 确定; wait 2"
  --taps -        the same with steps from standard input: after each line it tells what can be read and tapped,
                  and the game stands still until the next one
  --shot FILE     saves a picture at the end
  --details       also writes what only helps to find faults, such as why a server can't be reached
  --strict        fails (exit code 1) when an error was reported
  --help          shows this

Steps, divided by ";", each as soon as it can be done:
  登录            taps what is written, or a picture by its file name: btn_close.png; of several alike the one
                  drawn last, which in a list is the lowest
  btn_2.png#3     taps the third of its like, as one reads
  aside           taps beside what is in front
  @300,200        taps a point, counted from the lower left
  drag 900,300 200,300   pulls from one point to another, or on to more
  hold 300,200    rests a finger there until the next tap, to see what is told meanwhile
  box 军团名称    taps the field beside a caption
  write 曹操      fills the field that was tapped before
  tab             goes on to the next field
  enter           ends the field, and sends the form after the last one
  see 进入游戏    waits until it can be seen
  guide           taps what the newbie guide asks for
  wait 2          lets seconds pass
  shot FILE       saves a picture

Settings, as in res/settings.json: window.width=1280
  network=true servers.host=10.0.0.5   plays on a server of one's own; DEVELOPERS.md tells what it must serve
  network=false                        plays without any, on canned answers; nothing is kept
)";

struct Options {
    bool help = false;
    bool strict = false;
    std::optional<double> seconds;
    std::string taps;
    std::string shot;
    std::vector<const char*> settings;
};

/// Nothing, and a word about it, when one of them can't be understood.
std::optional<Options> read(int count, char** arguments) {
    Options options;
    options.settings = {arguments[0]};
    int i = 1;
    auto value = [&]() -> std::string {
        if (i + 1 == count) throw std::invalid_argument("no value");
        return arguments[++i];
    };
    try {
        for (; i < count; ++i) {
            std::string_view word = arguments[i];
            if (word == "--help")
                options.help = true;
            else if (word == "--details")
                Log::setDetails(true);
            else if (word == "--strict")
                options.strict = true;
            else if (word == "--seconds")
                options.seconds = std::stod(value());
            else if (word == "--taps")
                options.taps = value();
            else if (word == "--shot")
                options.shot = value();
            else if (word.starts_with('-') || word.find('=') == word.npos)
                throw std::invalid_argument("no such option");
            else
                options.settings.push_back(arguments[i]);
        }
        return options;
    } catch (const std::logic_error&) {
        Log::error(std::string("\"") + arguments[i] + "\" can't be understood here; --help tells what can");
        return {};
    }
}

/// Plays by steps: those that it gets or, for "-", those on standard input, a line at a time.
class Guest {
public:
    Guest(const std::string& steps, std::function<void()> ended)
        : asks_(steps == "-")
        , ended_(std::move(ended)) {
        go(asks_ ? "wait 1" : steps);
    }

private:
    void go(const std::string& steps) {
        script_.emplace(steps);
        script_->whenOver([this] {
            bool stuck = !script_->failure().empty();
            if (stuck) Log::error(script_->failure());
            if (!asks_) return ended_();
            if (!stuck) {
                tell(SceneQuery::texts());
                tell(SceneQuery::buttons());
            }
            // The script goes on until this call is over.
            Loop::post([this] { ask(); });
        });
    }
    static void tell(const std::vector<std::string>& things) {
        for (const std::string& thing : things) std::printf("%s  ", thing.c_str());
        std::printf("\n");
        std::fflush(stdout);
    }
    void ask() {
        std::string steps;
        if (!std::getline(std::cin, steps)) return ended_();
        go(steps);
    }

    bool asks_;
    std::function<void()> ended_;
    std::optional<TapScript> script_;
};

/// Who closes the terminal ends the game as a click on the window's cross does, and loses nothing. Who only
/// stops listening to it plays on.
void heedTerminal() {
    std::signal(SIGPIPE, SIG_IGN);
    if (std::signal(SIGHUP, SIG_IGN) == SIG_IGN) return;
    std::signal(SIGHUP, [](int) {
        // The shell says it again, when nobody would catch it any more.
        std::signal(SIGHUP, SIG_IGN);
        std::raise(SIGTERM);
    });
}

/// In pixels. What nobody could see, or no display shows, is as long as usual.
int windowSide(const std::string& setting, double usual) {
    const Value& side = Settings::get(setting);
    if (side.toInt() >= 100 && side.toInt() <= 16384) return side.toInt32();
    Log::error("The setting \"" + setting + "\" can't be " + side.json());
    return static_cast<int>(usual);
}

int play(const Options& options) {
    heedTerminal();
    StartUp::prepare(static_cast<int>(options.settings.size()), options.settings.data());
    openAllDoors();
    int width = windowSide("window.width", Screen::Design.width);
    int height = windowSide("window.height", Screen::Design.height);
    if (!Window::open(Settings::text("window.title"), width, height)) return 1;
    Window::setIcon("image/icon.png");
    Audio::open();
    StartUp::begin();

    auto end = [&options] {
        if (!options.shot.empty()) Window::renderToFile(options.shot);
        Loop::quit();
    };
    if (options.seconds) Loop::after(*options.seconds, end);
    std::optional<Guest> guest;
    if (!options.taps.empty())
        guest.emplace(options.taps, [&] {
            if (!options.seconds) end();
        });
    Window::run();
    RequestQueue::finish(2);
    Audio::close();
    return options.strict && Log::errorCount() > 0 ? 1 : 0;
}

} // namespace

int main(int count, char** arguments) {
    std::optional<Options> options = read(count, arguments);
    if (!options) return 1;
    if (options->help) return std::fputs(Help, stdout) < 0;
    return play(*options);
}
