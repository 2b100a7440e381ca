#include "player/guide/NewerDM.h"

#include "engine/services/Files.h"
#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/campaign/CombatProgress.h"
#include "player/guide/GuideSteps.h"
#include "player/heroes/EquipBO.h"
#include "player/tasks/SignInHelper.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>
#include <map>

namespace {

constexpr int StarLesson = 223, PromoteLesson = 300, DailyLesson = 400, CaptureLesson = 600;
constexpr const char* DailyMarker = "dayNewer";

GuideAction::Type readType(const Value& record) {
    if (record["act"] == "GoInToBattle") return GuideAction::LineUp;
    const std::string& type = record["type"].text();
    return static_cast<GuideAction::Type>(type.empty() ? 'd' : type[0]);
}

GuideAction readAction(const Value& record) {
    return {.type = readType(record),
            .text = record["text"].toText(),
            .picType = record["picType"].toInt32(7),
            .question = record["question"].toBool(),
            .on = record["on"].toText(),
            .when = record["when"].toText(),
            .act = record["act"].toText(),
            .actParam = record["actParam"],
            .time = record["time"].toInt32(),
            .skip = record["skip"].toBool(),
            .showOpen = record["showOpen"].toBool(),
            .optional = record["optional"].toInt32(),
            .until = record["until"]};
}

/// Those of an update from before they told what each begins with would never begin.
Value::List findLessons() {
    constexpr const char* File = "guide/lessons.json";
    Value::List lessons = Value::parse(Files::read(File).value_or("")).items();
    auto tellsBeginning = [](const Value& lesson) { return !lesson["stage"].isAbsent(); };
    if (std::ranges::any_of(lessons, tellsBeginning)) return lessons;
    return Value::parse(Files::readShipped(File).value_or("")).items();
}

std::vector<GuideRecord> readLessons() {
    std::vector<GuideRecord> lessons;
    for (const Value& record : findLessons()) {
        GuideRecord lesson{.id = record["id"].toInt32(),
                           .prev = record["prev"].toInt32(),
                           .stage = record["stage"].toInt(-1),
                           .module = record["module"].toInt32(),
                           .screen = record["screen"].toText(),
                           .until = record["until"]};
        for (const Value& level : record["levels"].items()) lesson.levels.push_back(level.toInt());
        for (const Value& action : record["process"].items()) lesson.process.push_back(readAction(action));
        // One that was emptied is over at once, and leads on to the next.
        if (lesson.process.empty()) lesson.process.emplace_back();
        lessons.push_back(std::move(lesson));
    }
    return lessons;
}

BattleTip readTip(const Value& record) {
    return {.id = record["id"].toText(),
            .text = record["text"].toText(),
            .pointer = record["pointer"].toBool(),
            .picType = record["picType"].toInt32(),
            .picPos = record["picPos"].toInt32(1),
            .act = record["act"].toText(),
            .time = record["time"].toInt32(),
            .skip = record["skip"].toBool()};
}

/// For each battle its phases.
using BattleScripts = std::vector<std::vector<std::vector<BattleTip>>>;

BattleScripts readBattles() {
    BattleScripts battles;
    for (const Value& battle : Value::parse(Files::read("guide/battles.json").value_or("")).items()) {
        battles.emplace_back();
        for (const Value& phase : battle.items()) {
            battles.back().emplace_back();
            for (const Value& tip : phase.items()) battles.back().back().push_back(readTip(tip));
        }
    }
    return battles;
}

/// The login's own copy of the script.
struct Script {
    std::vector<GuideRecord> lessons = readLessons();
    BattleScripts battles = readBattles();
};

/// Whether it is still to be learnt. What was played since the login has no steps left.
bool isDue(const GuideRecord& lesson) {
    return !GuideSteps::isDone(lesson.id) && !lesson.process.empty();
}

/// The next of the chain that is due; nobody passes by a lesson that led nowhere.
GuideRecord* follower(int id) {
    auto& lessons = session<Script>().lessons;
    auto next = std::ranges::find(lessons, id, &GuideRecord::prev);
    if (next == lessons.end()) return nullptr;
    if (GuideSteps::isDone(next->id)) return follower(next->id);
    return isDue(*next) ? &*next : nullptr;
}

GuideRecord* ofStage(int64_t combatId) {
    int done = session<Lord>().newCombatState;
    for (GuideRecord& each : session<Script>().lessons)
        if (each.stage == combatId && each.id > done) return &each;
    return nullptr;
}

GuideRecord* ofLevel(int level) {
    int done = session<Lord>().newState;
    if (GuideRecord* next = follower(done)) return next;
    for (GuideRecord& each : session<Script>().lessons) {
        bool opensNow = each.module > 0 && ModuleOpen(each.module).lordLv == level;
        if ((opensNow || std::ranges::count(each.levels, level) > 0) && each.id > done) return &each;
    }
    return nullptr;
}

/// Only another lesson leads to these. Who left the game in between gets them now.
GuideRecord* leftOut() {
    for (int id : {PromoteLesson, StarLesson}) {
        GuideRecord* lesson = NewerDM::getCon(id);
        if (lesson && isDue(*lesson) && GuideSteps::isDone(lesson->prev)) return lesson;
    }
    return nullptr;
}

bool won(int64_t combatId) {
    return CombatProgress::hasFighted(VIEW_FOR_CHAPTER, combatId);
}

bool hasNoChest(int64_t combatId) {
    constexpr int opens = 3;
    const CombatRecord* record = CombatProgress::getFightCombat(VIEW_FOR_CHAPTER, combatId);
    return !record || record->star < opens || record->pass;
}

bool hasNoUpgrade(int64_t heroId) {
    for (int slot = 1; slot <= 4; ++slot)
        if (EquipBO::isHeroEquipCanMerge(heroId, slot) == EquipBO::Readiness::Ready) return false;
    return true;
}

/// Its four pieces are all at their last level, or come there with what is in the bag.
bool hasNoPromotion(int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    for (int slot = 1; hero && slot <= 4; ++slot) {
        bool full = !EquipDM::canEquitUpgrade(hero->quality, nth(hero->equipLv, slot));
        if (!full && EquipBO::isHeroEquipCanMerge(heroId, slot) != EquipBO::Readiness::Ready) return true;
    }
    return !hero;
}

/// With all destiny stones, and without luck.
bool hasNoDestiny(int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    const DestinyDM::Level* level = hero ? DestinyDM::getDataByLevel(hero->destinyLevel) : nullptr;
    return !level ||
           hero->destinyEnergy + BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE) < level->energy;
}

bool hasSignedIn(int64_t) {
    return !SignInHelper::canSignToday();
}

std::string markerFile() {
    return Files::cacheFolder() + "newerState";
}

Value readMarkers() {
    return Value::parse(Files::read(markerFile()).value_or(""));
}

} // namespace

void NewerDM::beginAnew() {
    session<Script>() = {};
}

void NewerDM::dispatchEvent(Trigger type, int64_t combatId, int level) {
    NotificationData::notify(ShowNewerEvent,
                             Value::record({{"type", type}, {"combatId", combatId}, {"level", level}}));
}

GuideRecord* NewerDM::choose(Trigger type, int64_t combatId, int level) {
    const Lord& lord = session<Lord>();
    switch (type) {
    case TRIGGER_TYPE_GAMESTART:
        if (GuideRecord* lesson = ofStage(CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER) - 1))
            return lesson;
        if (GuideRecord* lesson = leftOut()) return lesson;
        return ofLevel(lord.level);
    case TRIGGER_TYPE_LEVELUP: return ofLevel(level);
    case TRIGGER_TYPE_UPGRADESTAR: return lord.newBeginCombatState < StarLesson ? getCon(StarLesson) : nullptr;
    case TRIGGER_TYPE_COMBATEND: return ofStage(combatId);
    case TRIGGER_TYPE_PROMOTEEQUIP:
        return lord.newPromoteState < PromoteLesson ? getCon(PromoteLesson) : nullptr;
    case TRIGGER_TYPE_DAYACTIVE:
        return hasMarker(DailyMarker + std::to_string(DailyLesson)) ? nullptr : getCon(DailyLesson);
    case TRIGGER_TYPE_CAPTURE: return getCon(CaptureLesson);
    }
    return nullptr;
}

bool NewerDM::isOpeningDue() {
    // Whoever has won a stage is not new, though the server may have missed his first steps.
    return session<Lord>().newState == 0 && choose(TRIGGER_TYPE_GAMESTART) == follower(0);
}

bool NewerDM::isReached(const Value& aim) {
    static const std::map<std::string, bool (*)(int64_t)> nothingLeft = {{"won", won},
                                                                         {"hero", UserData::hasHero},
                                                                         {"chest", hasNoChest},
                                                                         {"equipment", hasNoUpgrade},
                                                                         {"suit", hasNoPromotion},
                                                                         {"destiny", hasNoDestiny},
                                                                         {"signIn", hasSignedIn}};
    return aim && std::ranges::all_of(aim.fields(), [](const Value::Field& each) {
               return nothingLeft.at(each.first)(each.second.toInt());
           });
}

GuideRecord* NewerDM::getCon(int id) {
    auto& lessons = session<Script>().lessons;
    auto lesson = std::ranges::find(lessons, id, &GuideRecord::id);
    return lesson == lessons.end() ? nullptr : &*lesson;
}

GuideRecord* NewerDM::getNow(int id) {
    return follower(id);
}

std::vector<BattleTip>* NewerDM::getPhase(int battle, int phase) {
    auto& battles = session<Script>().battles;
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
    return std::ranges::count(session<Script>().lessons, combatId, &GuideRecord::stage) == 0;
}

bool NewerDM::hasMarker(const std::string& marker) {
    return std::ranges::any_of(readMarkers().items(), [&marker](const Value& each) { return each == marker; });
}

void NewerDM::writefile(const std::string& prefix, int id) {
    Value markers = readMarkers();
    markers.push(prefix + std::to_string(id));
    Files::write(markerFile(), markers.json());
}
