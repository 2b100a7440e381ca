#include "AllDoors.h"
#include "Walk.h"

#include "engine/pictures/Window.h"
#include "engine/services/Audio.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/world/Loop.h"
#include "shell/start/StartUp.h"

#include <cstdio>
#include <optional>
#include <stdexcept>
#include <string_view>

namespace {

constexpr const char* Help = R"(client [OPTION...] [SETTING=VALUE...]

  --seconds N     ends by itself after so many seconds
  --taps STEPS    plays by itself, then ends (without --seconds): "登录; 确定; @300,200; wait 2"
  --shot FILE     saves a picture at the end
  --details       also writes what only helps to find faults
  --strict        fails (exit code 1) when an error was reported
  --help          shows this

Steps, divided by ";", each as soon as it can be done:
  登录            taps what is written, or a picture by its file name: btn_close.png
  @300,200        taps a point, counted from the lower left
  drag 900,300 200,300   pulls from one point to another
  hold 300,200    rests a finger there until the next tap, to see what is told meanwhile
  write 曹操      fills the field that was tapped before
  see 进入游戏    waits until it can be seen
  guide           taps what the newbie guide asks for
  wait 2          lets seconds pass
  shot FILE       saves a picture

Settings, as in res/settings.json: window.width=1280
  network=true servers.host=10.0.0.5   plays on a server of one's own
  network=false                        plays without any, on canned answers; nothing is kept
)";

struct Options {
    bool help = false;
    bool strict = false;
    std::optional<double> seconds;
    std::string taps;
    std::string shot;
};

Options read(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string_view word = arguments[i];
        auto value = [&] {
            return i + 1 < count ? std::string(arguments[++i]) : throw std::invalid_argument("");
        };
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
        else if (word.find('=') == word.npos)
            throw std::invalid_argument("");
    }
    return options;
}

int play(const Options& options, int count, char** arguments) {
    StartUp::prepare(count, arguments);
    openAllDoors();
    int width = static_cast<int>(Settings::get("window.width").toInt(1136));
    int height = static_cast<int>(Settings::get("window.height").toInt(640));
    if (!Window::open(Settings::text("window.title"), width, height)) return 1;
    Audio::open();
    StartUp::begin();

    auto end = [&options] {
        if (!options.shot.empty()) Window::renderToFile(options.shot);
        Loop::quit();
    };
    if (options.seconds) Loop::after(*options.seconds, end);
    std::optional<Walk> walk;
    if (!options.taps.empty()) {
        walk.emplace(options.taps);
        walk->whenOver([&] {
            if (!walk->failure().empty()) Log::error(walk->failure());
            if (!options.seconds) end();
        });
    }
    Window::run();
    Audio::close();
    return options.strict && Log::errorCount() > 0 ? 1 : 0;
}

} // namespace

int main(int count, char** arguments) {
    Options options;
    try {
        options = read(count, arguments);
    } catch (const std::invalid_argument&) {
        options.help = true;
    }
    if (options.help) return std::fputs(Help, stdout) < 0;
    return play(options, count, arguments);
}
