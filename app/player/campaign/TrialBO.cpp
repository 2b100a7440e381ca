#include "player/campaign/TrialBO.h"

#include "gamedata/campaign/TrialDM.h"
#include "protocol/Request.h"
#include "shell/Countdown.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"

#include <algorithm>
#include <array>

namespace {

struct Today {
    std::vector<int64_t> days;
    int count = 0;
    Countdown cd;
};

struct Trials {
    std::array<Today, VIEW_FOR_BAGUA_EARTH + 1> byMode;
};

Today& today(BattleMode mode) {
    return session<Trials>().byMode[static_cast<size_t>(mode)];
}

int readCount(const Value& count) {
    return static_cast<int>(std::clamp<int64_t>(count.toInt(), 0, INT32_MAX));
}

void readDrill(BattleMode mode, const Value& days, const Value& count, const Value& cd) {
    Today& drill = today(mode);
    drill.days.clear();
    for (const Value& day : days.items()) drill.days.push_back(day.toInt());
    drill.count = readCount(count);
    drill.cd.start(cd.toInt());
}

void readDrills(Request& answer) {
    const Value& data = answer.data;
    readDrill(VIEW_FOR_YANWU_MUREN, data["woodOpen"], data["woodCnt"], data["woodCd"]);
    readDrill(VIEW_FOR_YANWU_MEIREN, data["beautyOpen"], data["beautyCnt"], data["beautyCd"]);
}

void readElements(Request& answer) {
    for (int mode = VIEW_FOR_BAGUA_GOLD; mode <= VIEW_FOR_BAGUA_EARTH; ++mode) {
        Today& element = today(static_cast<BattleMode>(mode));
        element.days = TrialDM::getOpenData(static_cast<BattleMode>(mode)).days;
        element.count = readCount(answer.data["count"][mode - VIEW_FOR_BAGUA_GOLD]);
    }
}

bool canFightAny(int first, int last) {
    for (int mode = first; mode <= last; ++mode)
        if (TrialBO::isOpen(static_cast<BattleMode>(mode)) &&
            TrialBO::getCount(static_cast<BattleMode>(mode)) > 0)
            return true;
    return false;
}

} // namespace

void TrialBO::connect() {
    Request::onAnswer("getGround", readDrills);
    Request::onAnswer("getBaguaData", readElements);
}

bool TrialBO::isOpen(BattleMode mode) {
    const auto& days = today(mode).days;
    return std::find(days.begin(), days.end(), ManagerTimer::getWeekday()) != days.end();
}

int TrialBO::getCount(BattleMode mode) {
    return today(mode).count;
}

int64_t TrialBO::getCdTime(BattleMode mode) {
    return today(mode).cd.left();
}

bool TrialBO::canDrill() {
    return canFightAny(VIEW_FOR_YANWU_MUREN, VIEW_FOR_YANWU_MEIREN);
}

bool TrialBO::canFightElement() {
    return canFightAny(VIEW_FOR_BAGUA_GOLD, VIEW_FOR_BAGUA_EARTH);
}
