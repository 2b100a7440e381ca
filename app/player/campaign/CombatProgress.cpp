#include "player/campaign/CombatProgress.h"

#include "gamedata/Lord.h"
#include "gamedata/campaign/CombatDM.h"
#include "protocol/requests/LordRequests.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>
#include <map>

namespace {

/// What the player has done in one mode.
struct Campaign {
    int64_t frontier = 0;
    std::vector<CombatRecord> records;
    /// The frontier and the number of stars that were told last.
    std::pair<int64_t, int> told = {};

    std::pair<int64_t, int> standing() const {
        int stars = 0;
        for (const CombatRecord& record : records) stars += record.star;
        return {frontier, stars};
    }
    CombatRecord* find(int64_t combatId) {
        for (CombatRecord& record : records)
            if (record.combatId == combatId) return &record;
        return nullptr;
    }
    bool isStarred(int64_t combatId) {
        const CombatRecord* record = find(combatId);
        return record && record->star > 0;
    }
};

struct Campaigns {
    std::map<BattleMode, Campaign> byMode;
};

Campaign& campaign(BattleMode mode) {
    return session<Campaigns>().byMode[mode];
}

/// The frontier moves on once it is won, but for the campaign's last stage.
bool isFrontierWon(BattleMode mode) {
    Campaign& way = campaign(mode);
    const auto& all = CombatDM::getAll();
    bool stays = mode != VIEW_FOR_CHAPTER || (!all.empty() && all.back().combatId == way.frontier);
    return stays && way.isStarred(way.frontier);
}

int64_t& lastWon(BattleMode mode) {
    Lord& lord = session<Lord>();
    return mode == VIEW_FOR_CHAPTER ? lord.combat : mode == VIEW_FOR_ELITE ? lord.elite : lord.purgatory;
}

void tellOpened(BattleMode mode) {
    campaign(mode).told = campaign(mode).standing();
    NotificationData::notify(mode == VIEW_FOR_CHAPTER ? CombatOpenEvent
                             : mode == VIEW_FOR_ELITE ? EliteOpenEvent
                                                      : PurgatoryOpenEvent);
}

/// The stage that follows in a mode; nothing after the last one, or while it is to be won in the mode before.
const Combat* next(BattleMode mode, int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (mode == VIEW_FOR_CHAPTER) {
        const auto& all = CombatDM::getAll();
        if (combatId == 0) return all.empty() ? nullptr : &all.front();
        if (!combat)
            ManagerRequest::requestSendClientMsg(
                {}, "CombatBO.updateNextCombat ==> combat is NULL!!! combatId is " + std::to_string(combatId));
        return combat && combat != &all.back() ? combat + 1 : nullptr;
    }
    std::vector<const Combat*> elites = CombatDM::getElites();
    if (combatId == 0) return elites.empty() ? nullptr : elites.front();
    if (!combat || !combat->isElite() || combat == elites.back()) return nullptr;
    const Combat* elite = elites[static_cast<size_t>(combat->eliteIndex) + 1];
    BattleMode before = mode == VIEW_FOR_ELITE ? VIEW_FOR_CHAPTER : VIEW_FOR_ELITE;
    return CombatProgress::hasFighted(before, elite->combatId) ? elite : nullptr;
}

void advance(BattleMode mode) {
    Campaign& way = campaign(mode);
    const Combat* combat = next(mode, way.frontier);
    if (!combat) return;
    way.frontier = combat->combatId;
    tellOpened(mode);
}

void readRecords(BattleMode mode, const Value& list) {
    Campaign& way = campaign(mode);
    way.records.clear();
    for (const Value& entry : list.items()) {
        auto number = [&entry](const char* field, int fallback) {
            return static_cast<int>(std::clamp<int64_t>(entry[field].toInt(fallback), 0, INT32_MAX));
        };
        int64_t combatId = entry["combatId"].toInt();
        if (!CombatDM::getById(combatId)) {
            ManagerRequest::requestSendClientMsg({}, "Unknown stage " + std::to_string(combatId));
            continue;
        }
        if (!way.find(combatId))
            way.records.push_back({combatId, std::min(number("result", 0), 3),
                                   number("count", CombatProgress::COMBAT_RESET_TOTLE_NUM), number("reset", 0),
                                   entry["pass"] == 1});
    }
}

/// A server tells what is left today; without one each day begins anew.
void renewTries() {
    if (GLOBAL_NETWORK_ON) return;
    for (BattleMode mode : {VIEW_FOR_ELITE, VIEW_FOR_PURGATORY})
        for (CombatRecord& record : campaign(mode).records) {
            record.count = CombatProgress::COMBAT_RESET_TOTLE_NUM;
            record.reset = 0;
        }
}

} // namespace

void CombatProgress::connect() {
    Request::onAnswer("getCombats", [](Request& r) { readRecords(VIEW_FOR_CHAPTER, r.data); });
    Request::onAnswer("getElites", [](Request& r) { readRecords(VIEW_FOR_ELITE, r.data); });
    Request::onAnswer("getPurgatories", [](Request& r) { readRecords(VIEW_FOR_PURGATORY, r.data); });
    NotificationData::bindUpdate(Owner::program(), NewDayEvent, renewTries);
}

void CombatProgress::findFrontiers() {
    for (BattleMode mode : {VIEW_FOR_CHAPTER, VIEW_FOR_ELITE, VIEW_FOR_PURGATORY}) {
        Campaign& way = campaign(mode);
        way.frontier = lastWon(mode);
        if (const Combat* combat = next(mode, way.frontier)) way.frontier = combat->combatId;
        // An open map is drawn anew by it, and leaps back to its beginning: not for each new day.
        if (way.standing() != way.told) tellOpened(mode);
    }
}

int64_t CombatProgress::getProgressCombatId(BattleMode mode) {
    return campaign(mode).frontier;
}

int CombatProgress::getProgressChapterId() {
    const Combat* frontier = CombatDM::getById(campaign(VIEW_FOR_CHAPTER).frontier);
    return frontier ? frontier->sectionId : 1;
}

int CombatProgress::getCurCanFightChapter() {
    int chapter = getProgressChapterId();
    return session<Lord>().level < CombatDM::getChapterLevelLimit(chapter) ? chapter - 1 : chapter;
}

int64_t CombatProgress::getLastestOpenCombatId(int chapter) {
    int present = getProgressChapterId();
    if (chapter == present) return campaign(VIEW_FOR_CHAPTER).frontier;
    std::vector<const Combat*> combats = CombatDM::getCombatsByChapter(chapter);
    return chapter > present || combats.empty() ? 0 : combats.back()->combatId;
}

const CombatRecord* CombatProgress::getFightCombat(BattleMode mode, int64_t combatId) {
    return campaign(mode).find(combatId);
}

bool CombatProgress::hasFighted(BattleMode mode, int64_t combatId) {
    int64_t frontier = campaign(mode).frontier;
    return combatId < frontier || (combatId == frontier && isFrontierWon(mode));
}

bool CombatProgress::combatIsNewOpen(BattleMode mode, int64_t combatId) {
    return combatId == campaign(mode).frontier && !isFrontierWon(mode);
}

bool CombatProgress::canFight(BattleMode mode, int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return false;
    // Ordinary stages are won once and for all.
    if (!combat->isElite()) return mode == VIEW_FOR_CHAPTER && combatIsNewOpen(mode, combatId);
    return hasFighted(mode, combatId) || combatIsNewOpen(mode, combatId);
}

void CombatProgress::checkCombat(BattleMode mode) {
    Campaign& way = campaign(mode);
    if (way.isStarred(way.frontier)) advance(mode);
}

const CombatRecord* CombatProgress::openNewFight(BattleMode mode, int64_t combatId) {
    Campaign& way = campaign(mode);
    CombatRecord* record = way.find(combatId);
    if (!combatIsNewOpen(mode, combatId)) return record;
    bool wasWon = campaign(VIEW_FOR_CHAPTER).find(combatId);
    if (mode == VIEW_FOR_CHAPTER || (mode == VIEW_FOR_ELITE && !wasWon)) return nullptr;
    if (!record && mode == VIEW_FOR_ELITE) record = &way.records.emplace_back();
    if (record) *record = {.combatId = combatId, .pass = record->pass};
    return record;
}

void CombatProgress::passCombat(BattleMode mode, int64_t combatId, int star) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return;
    Campaign& way = campaign(mode);
    lastWon(mode) = std::max(lastWon(mode), combatId);
    if (combat->isElite()) {
        CombatRecord* record = way.find(combatId);
        if (!record) record = &way.records.emplace_back(CombatRecord{.combatId = combatId});
        if (mode != VIEW_FOR_CHAPTER) --record->count;
        if (star > std::exchange(record->star, std::max(star, record->star))) tellOpened(mode);
    }
    if (mode == VIEW_FOR_CHAPTER && combat->isElite()) {
        Campaign& elites = campaign(VIEW_FOR_ELITE);
        const Combat* before = CombatDM::getLastEliteInChapter(*combat);
        if (before && before->combatId == elites.frontier && elites.isStarred(elites.frontier))
            elites.frontier = combatId;
    }
    if (combatId == way.frontier) advance(mode);
}

void CombatProgress::spendTries(BattleMode mode, int64_t combatId, int count) {
    if (CombatRecord* record = campaign(mode).find(combatId)) record->count -= count;
}

void CombatProgress::resetFightCombat(BattleMode mode, int64_t combatId) {
    CombatRecord* record = campaign(mode).find(combatId);
    if (!record) return;
    ++record->reset;
    record->count = COMBAT_RESET_TOTLE_NUM;
}

void CombatProgress::receiveCombatAward(BattleMode mode, int64_t combatId) {
    if (CombatRecord* record = campaign(mode).find(combatId)) record->pass = true;
}
