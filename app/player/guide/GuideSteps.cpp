#include "player/guide/GuideSteps.h"

#include "gamedata/Lord.h"
#include "player/battle/UserFightData.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

using namespace GuideSteps;

namespace {

struct Present {
    int64_t step = 0;
};

/// Up to the end of the first battle, who leaves begins anew.
constexpr int FirstBattle = 100;
/// With which the two long chains are over.
constexpr int LastLevelStep = 180, LastStageStep = 290;
/// It comes with the first manor, which may be won before the stages of which the others tell.
constexpr int ManorStep = 295;

int Lord::*chainOf(int64_t step) {
    if (step == PromoteStep) return &Lord::newPromoteState;
    if (step == StarStep) return &Lord::newBeginCombatState;
    return step >= 200 && step < PromoteStep ? &Lord::newCombatState : &Lord::newState;
}

bool isOver(const Lord& lord) {
    return lord.newState >= LastLevelStep && lord.newCombatState >= LastStageStep &&
           lord.newPromoteState >= PromoteStep;
}

/// The server keeps the four steps in one text: three digits each, the last as it is.
std::string record(int64_t step) {
    Lord& lord = session<Lord>();
    int& furthest = lord.*chainOf(step);
    bool counts = step != DailyStep && step != CaptureStep && (step != ManorStep || furthest >= LastStageStep);
    // Who skips the opening late must not meet lessons again that are over.
    if (counts) furthest = std::max(furthest, static_cast<int>(step));
    TKGame::onCompleted(text("TKText", 42) + std::to_string(step));
    std::string steps;
    for (int reached : {lord.newState, lord.newCombatState, lord.newPromoteState})
        steps += std::to_string(1000 + reached).substr(1);
    return steps + std::to_string(lord.newBeginCombatState);
}

bool isToLearn(int64_t step) {
    return step > FirstBattle && !GuideSteps::isDone(step);
}

} // namespace

void GuideSteps::connect() {
    ManagerRequest::setPlayer({.lordId = [] { return session<Lord>().lordId; },
                               .stageLineup = [] { return UserFightData::lineupIds(HERO_FIGHT_FOR_COMBAT); },
                               .arenaLineup = [] { return UserFightData::lineupIds(HERO_FIGHT_FOR_ARENA_ATK); },
                               .pendingGuideStep = [] { return isOver(session<Lord>()) ? 0 : current(); },
                               .recordGuideStep = record});
}

int64_t GuideSteps::current() {
    return session<Present>().step;
}

bool GuideSteps::isDone(int64_t step) {
    return session<Lord>().*chainOf(step) >= step;
}

void GuideSteps::learn(int64_t step) {
    if (isToLearn(step)) ManagerRequest::requestNewState(step);
}

void GuideSteps::skip(Listener<> done) {
    // Or it would begin anew after the next login.
    if (isToLearn(current())) record(current());
    ManagerRequest::requestSkipGuide(std::move(done));
}

void GuideSteps::begin(int64_t step) {
    session<Present>().step = step;
    TKGame::onBegin(text("TKText", 42) + std::to_string(step));
}
