#include "player/guide/NewerDM.h"

#include "engine/services/Files.h"
#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "player/campaign/CombatProgress.h"
#include "player/guide/GuideSteps.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>

using namespace GuideSteps;

namespace {

constexpr const char* DailyMarker = "dayNewer";

/// Whether it is still to be learnt. What was played since the login has no steps left.
bool isDue(const GuideRecord& lesson) {
    return !isDone(lesson.id) && !lesson.process.empty();
}

/// The next of the chain that is due; nobody passes by a lesson that led nowhere.
GuideRecord* follower(int id) {
    auto& lessons = session<GuideScript>().lessons;
    // An update may have bent the chain into a ring: no way is longer than all lessons.
    for (size_t passed = 0; passed < lessons.size(); ++passed) {
        auto next = std::ranges::find(lessons, id, &GuideRecord::prev);
        if (next == lessons.end()) return nullptr;
        if (!isDone(next->id)) return isDue(*next) ? &*next : nullptr;
        id = next->id;
    }
    return nullptr;
}

GuideRecord* ofStage(int64_t combatId) {
    int done = session<Lord>().newCombatState;
    for (GuideRecord& each : session<GuideScript>().lessons)
        if (each.stage == combatId && each.id > done) return &each;
    return nullptr;
}

GuideRecord* ofLevel(int level) {
    int done = session<Lord>().newState;
    if (GuideRecord* next = follower(done)) return next;
    for (GuideRecord& each : session<GuideScript>().lessons) {
        bool opensNow = each.module > 0 && ModuleOpen(each.module).lordLv == level;
        if ((opensNow || std::ranges::count(each.levels, level) > 0) && each.id > done) return &each;
    }
    return nullptr;
}

/// Only another lesson leads to these. Who left the game in between gets them now.
GuideRecord* leftOut() {
    for (int id : {PromoteStep, StarStep}) {
        GuideRecord* lesson = NewerDM::getCon(id);
        if (lesson && isDue(*lesson) && isDone(lesson->prev)) return lesson;
    }
    return nullptr;
}

bool won(int64_t combatId) {
    return CombatProgress::hasFighted(VIEW_FOR_CHAPTER, combatId);
}

std::string markerFile() {
    return Files::cacheFolder() + "newerState";
}

Value readMarkers() {
    return Value::parse(Files::read(markerFile()).value_or(""));
}

} // namespace

void NewerDM::beginAnew() {
    session<GuideScript>() = {};
}

void NewerDM::dispatchEvent(Trigger type, int64_t combatId, int level) {
    NotificationData::notify(ShowNewerEvent,
                             Value::record({{"type", type}, {"combatId", combatId}, {"level", level}}));
}

GuideRecord* NewerDM::choose(Trigger type, int64_t combatId, int level) {
    switch (type) {
    case TRIGGER_TYPE_GAMESTART:
        if (GuideRecord* lesson = ofStage(CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER) - 1))
            return lesson;
        if (GuideRecord* lesson = leftOut()) return lesson;
        return ofLevel(session<Lord>().level);
    case TRIGGER_TYPE_LEVELUP: return ofLevel(level);
    case TRIGGER_TYPE_UPGRADESTAR: return isDone(StarStep) ? nullptr : getCon(StarStep);
    case TRIGGER_TYPE_COMBATEND: return ofStage(combatId);
    case TRIGGER_TYPE_PROMOTEEQUIP: return isDone(PromoteStep) ? nullptr : getCon(PromoteStep);
    case TRIGGER_TYPE_DAYACTIVE:
        return hasMarker(DailyMarker + std::to_string(DailyStep)) ? nullptr : getCon(DailyStep);
    case TRIGGER_TYPE_CAPTURE: return getCon(CaptureStep);
    }
    return nullptr;
}

bool NewerDM::isOpeningDue() {
    // Whoever has won a stage is not new, though the server may have missed his first steps.
    return session<Lord>().newState == 0 && choose(TRIGGER_TYPE_GAMESTART) == follower(0);
}

GuideRecord* NewerDM::getCon(int id) {
    auto& lessons = session<GuideScript>().lessons;
    auto lesson = std::ranges::find(lessons, id, &GuideRecord::id);
    return lesson == lessons.end() ? nullptr : &*lesson;
}

GuideRecord* NewerDM::getNow(int id) {
    return follower(id);
}

std::vector<BattleTip>* NewerDM::getPhase(int battle, int phase) {
    auto& battles = session<GuideScript>().battles;
    auto at = [](auto& list, int number) {
        return number >= 1 && number <= static_cast<int>(list.size()) ? &nth(list, number) : nullptr;
    };
    auto* phases = at(battles, battle);
    return phases ? at(*phases, phase) : nullptr;
}

bool NewerDM::isPositionOpen(int slot) {
    switch (slot) {
    case 1:
    case 4: return won(102);
    case 3:
    case 6: return won(105);
    default: return true;
    }
}

bool NewerDM::autoCombat() {
    return won(106);
}

bool NewerDM::showBattlePause() {
    return won(109);
}

bool NewerDM::combatTaxOpen() {
    return won(113);
}

bool NewerDM::eliteisOpen() {
    return won(115);
}

bool NewerDM::showReturnBtn(int64_t combatId) {
    return std::ranges::count(session<GuideScript>().lessons, combatId, &GuideRecord::stage) == 0;
}

bool NewerDM::hasMarker(const std::string& marker) {
    return std::ranges::any_of(readMarkers().items(), [&marker](const Value& each) { return each == marker; });
}

void NewerDM::writefile(const std::string& prefix, int id) {
    Value markers = readMarkers();
    markers.push(prefix + std::to_string(id));
    Files::write(markerFile(), markers.json());
}
