#include "player/trials/TrialBO.h"

#include "gamedata/trials/TrialDM.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/ManagerRequest.h"
#include "shell/Countdown.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>

namespace {

struct Today {
    std::vector<int64_t> days;
    int count = 0;
    Countdown cd;
};

struct Trials {
    std::map<BattleMode, Today> byMode;
};

Today& today(BattleMode mode) {
    return session<Trials>().byMode[mode];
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

std::string reportName(BattleMode mode, int64_t id) {
    return text("TKText", TrialDM::isDrill(mode) ? 39 : 40) + std::to_string(id);
}

/// The fight to which a trial or drill belongs.
BattleMode findMode(int first, int last, int64_t id) {
    for (int mode = first; mode <= last; ++mode)
        if (id > 0 && TrialDM::getById(static_cast<BattleMode>(mode), id).id == id)
            return static_cast<BattleMode>(mode);
    return VIEW_FOR_NONE;
}

/// Only drills make the player wait.
void restAfterDrill(BattleMode mode) {
    if (TrialDM::isDrill(mode))
        today(mode).cd.start(today(mode).count > 0 ? TrialDM::getOpenData(mode).cdTime : 0);
}

/// A victory uses up one of the day's.
void endFight(BattleMode mode, int64_t id, bool won, const std::vector<Award>& items) {
    won ? TKGame::onCompleted(reportName(mode, id)) : TKGame::onFailed(reportName(mode, id));
    if (won) today(mode).count = std::max(0, today(mode).count - 1);
    restAfterDrill(mode);
    if (!won) return;
    GetDayActive::add(TrialDM::isDrill(mode) ? TYPE_FIGHT_YANWUCHANG : TYPE_FIGHT_BAGUA);
    FightGameBO::payVictory();
    FightGameBO::bookVictory(items);
}

/// A trial tells its awards at the beginning, so that they can drop on the way.
void beginElement(Request& begin) {
    session<FightGame>().awards = FightGameBO::readAwards(begin.data);
    session<FightGame>().awards.drop = parseAwards(begin.data["items"]);
}

void endElement(Request& end) {
    int64_t id = end.param["trialId"].toInt();
    endFight(findMode(VIEW_FOR_BAGUA_GOLD, VIEW_FOR_BAGUA_EARTH, id), id, end.param["star"].toInt() > 0, {});
}

void beginDrill(Request& begin) {
    restAfterDrill(findMode(VIEW_FOR_YANWU_MUREN, VIEW_FOR_YANWU_MEIREN, begin.param["groundId"].toInt()));
}

/// A drill's awards depend on its score.
void endDrill(Request& end) {
    session<FightGame>().awards = FightGameBO::readAwards(end.data);
    int64_t id = end.param["groundId"].toInt();
    endFight(findMode(VIEW_FOR_YANWU_MUREN, VIEW_FOR_YANWU_MEIREN, id), id, true,
             parseAwards(end.data["items"]));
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
    Request::onAnswer("beginBagua", beginElement);
    Request::onAnswer("endBagua", endElement);
    Request::onAnswer("beginGround", beginDrill);
    Request::onAnswer("endGround", endDrill);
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

void TrialBO::asynBegin(BattleMode mode, int64_t id, Listener<> done) {
    FightGameBO::payBeginning(TrialDM::getById(mode, id).powerCost);
    TKGame::onBegin(reportName(mode, id));
    UserInfo::report(TrialDM::isDrill(mode) ? "battleMartialfield" : "battleBagua", {});
    if (TrialDM::isDrill(mode)) return ManagerRequest::requestBeginGround(done, id);
    ManagerRequest::requestBeginBagua(done, id);
}

void TrialBO::asynEnd(BattleMode mode, int64_t id, int scoreOrStar, Listener<> done) {
    Listener<int64_t> failed = [](int64_t) { ManagerUI::addCombatErrorDialog(); };
    Lineup lineup = UserFightData::lineupIds(modeRow(mode).purpose);
    if (!TrialDM::isDrill(mode)) return ManagerRequest::requestEndBagua(done, failed, id, scoreOrStar, lineup);
    if (scoreOrStar >= MF_SUCCESS_SCORE)
        return ManagerRequest::requestEndGroud(done, failed, id, scoreOrStar, lineup);
    // The server doesn't want to hear of it.
    endFight(mode, id, false, {});
    done();
}
