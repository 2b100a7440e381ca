#include "player/shops/RecruitInfo.h"

#include "engine/world/Clock.h"
#include "gamedata/Within.h"
#include "player/Impossible.h"
#include "protocol/Request.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"

#include <algorithm>
#include <map>

namespace {

struct Draw {
    int64_t free = 0;
    int64_t wait = 0; ///< seconds
    bool first = false;
};

struct Draws {
    std::map<std::pair<int64_t, int64_t>, Draw> byKindAndType;
    bool ticking = false;
    int64_t readAt = 0;   ///< by the device's clock
    bool counted = false; ///< since then
};

Draw find(int kind, int type) {
    const auto& draws = session<Draws>().byKindAndType;
    auto draw = draws.find({kind, type});
    return draw == draws.end() ? Draw() : draw->second;
}

void countDown(int64_t elapsed) {
    auto& draws = session<Draws>();
    // After a standstill the first tick also counts what passed before the answer.
    if (!std::exchange(draws.counted, true))
        elapsed = std::clamp<int64_t>(Clock::now() - draws.readAt, 0, elapsed);
    for (auto& [kind, draw] : draws.byKindAndType)
        if (draw.wait > 0) draw.wait -= elapsed;
}

/// The next tick counts a whole second, of which only a part has passed. Who draws too early pays.
int64_t readWait(const Value& seconds) {
    auto wait = within<int64_t>(seconds, 0, INT32_MAX);
    return wait > 0 ? wait + 1 : 0;
}

void read(const Value& list) {
    auto& draws = session<Draws>();
    draws.byKindAndType.clear();
    for (const Value& entry : list.items())
        draws.byKindAndType[{entry["kind"].toInt(), entry["type"].toInt()}] = {
            entry["freeTimes"].toInt(), readWait(entry["cdt"]), entry["isFrist"].toInt() >= 1};
    draws.readAt = Clock::now();
    draws.counted = false;
    if (!std::exchange(draws.ticking, true)) ManagerTimer::addTickListener(Owner::login(), countDown);
}

} // namespace

void RecruitInfo::connect() {
    Request::onAnswer("getLotteryInfo", [](Request& answer) { read(answer.data["lotteryInfo"]); });
}

bool RecruitInfo::isKnown(int kind, int type) {
    return session<Draws>().byKindAndType.contains({kind, type});
}

int64_t RecruitInfo::getFreeTimes(int kind, int type) {
    return find(kind, type).free;
}

int64_t RecruitInfo::getCdTimes(int kind, int type) {
    return find(kind, type).wait;
}

bool RecruitInfo::isFirstTimes(int kind, int type) {
    return find(kind, type).first;
}

bool RecruitInfo::canRecruitFree() {
    if (session<Draws>().byKindAndType.empty())
        reportImpossible("RecruitInfo:canRecruitFree freeTimes is NULL!!! error !!!!");
    for (const auto& [kind, draw] : session<Draws>().byKindAndType)
        if (draw.free > 0 && draw.wait <= 0) return true;
    return false;
}
