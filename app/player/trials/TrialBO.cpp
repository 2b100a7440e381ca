#include "player/trials/TrialBO.h"

#include "gamedata/Within.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/trials/TrialDM.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/Countdown.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>
#include <optional>

namespace {

struct Today {
    std::vector<int64_t> days;
    std::optional<int> count; ///< absent where the server told none
    Countdown cd;
};

struct Trials {
    std::map<BattleMode, Today> byMode;
};

Today& today(BattleMode mode) {
    return session<Trials>().byMode[mode];
}

std::optional<int> readCount(const Value& count) {
    if (!count) return {};
    return countOf(count);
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

std::string reportName(const FightGame& game) {
    return text("TKText", TrialDM::isDrill(game.viewFor) ? 39 : 40) + std::to_string(game.combatId);
}

constexpr BattleMode Drills[] = {VIEW_FOR_YANWU_MUREN, VIEW_FOR_YANWU_MEIREN};

/// Each ground has its own tries; a new day may have begun meanwhile.
void beginDrillAt(BattleMode drilled) {
    for (BattleMode mode : Drills) {
        Today& ground = today(mode);
        int64_t cdTime = TrialDM::getOpenData(mode).cdTime;
        if (!TrialBO::isOpen(mode))
            ground.cd.start(0);
        else if (!ground.count || (mode == drilled && *ground.count > 0))
            ground.cd.start(cdTime);
    }
}

void endDrillAt(BattleMode drilled, bool won) {
    for (BattleMode mode : Drills) {
        Today& ground = today(mode);
        TrialDM::Rule rule = TrialDM::getOpenData(mode);
        if (!TrialBO::isOpen(mode)) {
            ground.count.reset();
            ground.cd.start(0);
        } else if (!ground.count) {
            ground.count = rule.times;
            ground.cd.start(rule.cdTime);
        } else if (mode == drilled && !won) {
            ground.cd.start(rule.cdTime);
        } else if (mode == drilled && *ground.count > 0) {
            --*ground.count;
            ground.cd.start(*ground.count > 0 ? rule.cdTime : 0);
        }
    }
}

/// A victory uses up one of the day's.
void endFight(FightGame& game, bool won, const std::vector<Award>& items) {
    BattleMode mode = game.viewFor;
    won ? TKGame::onCompleted(reportName(game)) : TKGame::onFailed(reportName(game));
    if (TrialDM::isDrill(mode))
        endDrillAt(mode, won);
    else if (won)
        today(mode).count = std::max(0, TrialBO::getCount(mode) - 1);
    if (!won) return;
    GetDayActive::add(TrialDM::isDrill(mode) ? TYPE_FIGHT_YANWUCHANG : TYPE_FIGHT_BAGUA);
    FightGameBO::payVictory(game);
    FightGameBO::bookVictory(game, items);
}

void payBeginning(FightGame& game) {
    FightGameBO::payBeginning(game, TrialDM::getById(game.viewFor, game.combatId).powerCost);
}

/// A trial tells its awards at the beginning, so that they can drop on the way.
void beginElement(Request& begin) {
    auto& game = begin.about<FightGame>();
    payBeginning(game);
    game.awards = FightGameBO::readAwards(begin.data);
    game.awards.drop = parseServerOrDBBagData(begin.data["items"]);
}

void endElement(Request& end) {
    endFight(end.about<FightGame>(), end.param["star"].toInt() > 0, {});
}

void beginDrill(Request& begin) {
    auto& game = begin.about<FightGame>();
    payBeginning(game);
    beginDrillAt(game.viewFor);
}

/// A drill's awards depend on its score.
void endDrill(Request& end) {
    auto& game = end.about<FightGame>();
    game.awards = FightGameBO::readAwards(end.data);
    endFight(game, true, parseServerOrDBBagData(end.data["items"]));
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
    return today(mode).count.value_or(0);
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

void TrialBO::asynBegin(const Fight& game, Listener<> done) {
    bool isDrill = TrialDM::isDrill(game->viewFor);
    Listener<> begun = about(game, std::move(done));
    TKGame::onBegin(reportName(*game));
    UserInfo::report(isDrill ? "battleMartialfield" : "battleBagua", {});
    if (isDrill) return ManagerRequest::requestBeginGround(begun, game->combatId);
    ManagerRequest::requestBeginBagua(begun, game->combatId);
}

void TrialBO::asynEnd(const Fight& game, int scoreOrStar, Listener<> done) {
    Listener<> ended = about(game, std::move(done));
    Listener<int64_t> failed = ManagerUI::addCombatErrorDialog;
    Lineup lineup = UserFightData::lineupIds(modeRow(game->viewFor).purpose);
    if (!TrialDM::isDrill(game->viewFor))
        return ManagerRequest::requestEndBagua(ended, failed, game->combatId, scoreOrStar, lineup);
    if (scoreOrStar >= MF_SUCCESS_SCORE)
        return ManagerRequest::requestEndGroud(ended, failed, game->combatId, scoreOrStar, lineup);
    // The server doesn't want to hear of it.
    endFight(*game, false, {});
    ended();
}
