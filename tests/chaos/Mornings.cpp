#include "tests/chaos/Mornings.h"

#include "TapScript.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/SceneQuery.h"
#include "shell/start/GameConfig.h"
#include "tests/play/Phone.h"
#include "tests/server/Latency.h"

#include <algorithm>

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;

/// A player in town.
class Player {
public:
    Player()
        : phone([this](const std::string& message) { fault = message; }) {
        takeGifts(phone.server);
        phone.start();
        TapScript script(LogIn + "进入游戏; see icon_coin.png; wait 3");
        while (!script.over()) phone.step();
        fault += script.failure();
    }

    void live(double seconds) {
        for (double passed = 0; passed < seconds && fault.empty(); passed += Loop::Step) phone.step();
    }

    long timesAsked(std::string_view request) const {
        return std::ranges::count_if(
            phone.server.asked, [request](const Value& each) { return each["request"].text() == request; });
    }

    std::string fault;
    Phone phone;
};

} // namespace

std::string playMornings(int mornings, double seconds) {
    Player player;
    Latency latency(player.phone.server);
    latency.seconds = seconds;
    for (int i = 0; i < mornings && player.fault.empty(); ++i) {
        // At another second of the minute each time.
        player.live(5 + i * 5);
        Clock::pass(double(Day - Clock::now() % Day));
        player.phone.server.forgetSessions();
        long loaded = player.timesAsked("getFundData");
        player.live(100);
        if (!SceneQuery::has("icon_coin.png") || SceneQuery::has("确定")) player.fault = "thrown out";
        if (player.timesAsked("getFundData") == loaded) player.fault = "the new day was not loaded";
    }
    return player.fault;
}

std::string playNightWithoutNetwork() {
    Player player;
    std::string address = std::exchange(gameConfig().URL, "http://127.0.0.1:1");
    for (int i = 0; i < 48; ++i) {
        Clock::pass(Hour / 2.0);
        player.live(70);
    }
    gameConfig().URL = address;
    player.phone.server.forgetSessions();
    player.phone.server.asked.clear();
    TapScript script("确定; wait 90");
    while (!script.over()) player.phone.step();
    if (!script.failure().empty()) return script.failure();
    if (SceneQuery::has("确定")) return "more than one dialog";
    if (player.timesAsked("getFundData") != 1)
        return "the new day was loaded " + std::to_string(player.timesAsked("getFundData")) + " times";
    return player.fault;
}
