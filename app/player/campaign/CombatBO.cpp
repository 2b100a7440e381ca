#include "player/campaign/CombatBO.h"

#include "gamedata/CostDM.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/campaign/CombatProgress.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/requests/CampaignRequests.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// The name under which the analytics service knows a stage; it doesn't hear of purgatory.
std::string reportName(BattleMode mode, int64_t combatId) {
    if (mode == VIEW_FOR_PURGATORY) return {};
    return text("TKText", mode == VIEW_FOR_CHAPTER ? 37 : 38) + std::to_string(combatId);
}

void report(void (*tell)(std::string_view), const std::string& stage) {
    if (!stage.empty()) tell(stage);
}

/// Drops come as ids, one for each.
std::vector<Award> readMetas(const Value& ids) {
    std::vector<Award> metas;
    for (const Value& id : ids.items())
        metas.push_back({MetaDM::convertMetaTypeToLocalByMetaId(id.toInt()), id.toInt(), 1});
    return metas;
}

/// Gifts are one of a kind each, whatever their number says.
std::vector<Award> readGifts(const Value& triples) {
    std::vector<Award> gifts = parseServerOrDBBagData(triples);
    for (Award& gift : gifts) gift.count = 1;
    return gifts;
}

void promiseAwards(BattleMode mode, Request& begin) {
    const Value& data = begin.data;
    auto& game = begin.about<FightGame>();
    int64_t combatId = begin.param["combatId"].toInt();
    FightGameBO::payBeginning(game, CombatBO::combatTakeAction(mode, combatId));
    FightGame::Awards& awards = game.awards = FightGameBO::readAwards(data);
    awards.drop = readMetas(data["items"]);
    awards.extraDrop = readGifts(data["gifts"]);
    int64_t heroId = data["heroId"].toInt();
    if (mode != VIEW_FOR_CHAPTER && heroId > 0 && data["heroCount"].toReal() > 0)
        awards.yuanshen = {BAG_KIND_YUANSHEN, heroId, data["heroCount"].toReal()};
    report(TKGame::onBegin, reportName(mode, combatId));
}

void tellVictory(BattleMode mode, int64_t combatId) {
    if (mode == VIEW_FOR_PURGATORY) return;
    bool elite = mode == VIEW_FOR_ELITE;
    GetDayActive::add(elite ? TYPE_FIGHT_ELITE : TYPE_FIGHT_CHAPTER);
    GetAllTask::addCombat(elite ? COMBAT_FOR_ELITE : COMBAT_FOR_CHAPTER, combatId);
    Value heroIds = Value::list();
    for (const Formation::Slot& slot : session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots)
        if (slot.heroId != 0 && !slot.hired) heroIds.push(slot.heroId);
    NotificationData::notify(StageWonEvent,
                             Value::record({{"viewFor", mode}, {"combatId", combatId}, {"heroIds", heroIds}}));
}

void endFight(BattleMode mode, Request& end) {
    int64_t combatId = end.param["combatId"].toInt();
    int star = end.param["star"].toInt32();
    if (star <= 0) return report(TKGame::onFailed, reportName(mode, combatId));
    auto& game = end.about<FightGame>();
    FightGameBO::payVictory(game);
    CombatProgress::passCombat(mode, combatId, star);
    FightGameBO::bookVictory(game, parseServerOrDBBagData(end.data["firstAwards"]));
    tellVictory(mode, combatId);
    report(TKGame::onCompleted, reportName(mode, combatId));
}

/// The last one, for whoever shows it.
struct LastWipe {
    CombatBO::Wipe wipe;
};

std::vector<Award> readPrizes(std::vector<Award> prizes, const Value& gifts, int64_t heroId) {
    for (const Award& gift : readGifts(gifts)) prizes.push_back(gift);
    if (heroId > 0) prizes.push_back({BAG_KIND_YUANSHEN, heroId, 1});
    return mergeAwards(prizes);
}

CombatBO::Wipe readWipe(const Value& data, size_t count) {
    FightGame::Awards awards = FightGameBO::readAwards(data);
    CombatBO::Wipe wipe{.expAward = awards.exp, .coinAward = awards.coin};
    for (size_t i = 0; i < count; ++i)
        wipe.prizes.push_back(
            readPrizes(readMetas(data["items"][i]), data["gifts"][i], data["heros"][i].toInt()));
    for (const Value& item : data["expItems"].items())
        if (item[0].toInt() > 0 && item[1].toReal() > 0)
            wipe.extraPrizes.push_back(
                {BAG_KIND_XIAOHAOPIN, item[0].toInt(), item[1].toReal() * static_cast<double>(count)});
    return wipe;
}

void payWipe(BattleMode mode, int64_t combatId, int count) {
    FightGameBO::payPower(mode, combatId, CombatBO::combatTakeAction(mode, combatId) * count);
    if (BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX) >= count) {
        BagBO::addBag(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX, -count);
    } else {
        BagBO::addBag(BAG_KIND_INGOT, 0, -count);
        TKGame::onPurchase(text("TKText", 26), 1, count);
    }
    CombatProgress::spendTries(mode, combatId, count);
    if (mode == VIEW_FOR_PURGATORY) return;
    GetDayActive::add(mode == VIEW_FOR_ELITE ? TYPE_FIGHT_ELITE : TYPE_FIGHT_CHAPTER, count);
    UserInfo::report(mode == VIEW_FOR_ELITE ? "eliteWipe" : "chapterTax",
                     {{"combatId", combatId}, {"count", count}});
}

void bookWipe(BattleMode mode, Request& request) {
    // No more than an honest server allows at once.
    constexpr int64_t Most = 100;
    auto count = static_cast<int>(std::clamp<int64_t>(request.param["wipeCount"].toInt(), 0, Most));
    int64_t combatId = request.param["combatId"].toInt();
    payWipe(mode, combatId, count);
    CombatBO::Wipe& wipe = session<LastWipe>().wipe = readWipe(request.data, static_cast<size_t>(count));
    std::vector<Award> all;
    for (const std::vector<Award>& prizes : wipe.prizes) all.insert(all.end(), prizes.begin(), prizes.end());
    all.insert(all.end(), wipe.extraPrizes.begin(), wipe.extraPrizes.end());
    wipe.news.heroes = BagBO::grant(all).heroes;
    UserInfo::addCoin(wipe.coinAward * count);
    UserInfo::report("getCoin", {{"type", text("TKText", 1)}, {"count", wipe.coinAward * count}});
    wipe.news.levelUp = UserInfo::addExp(wipe.expAward * count) > 0;
}

/// What the last chest held, for whoever shows it.
struct LastChest {
    Granted content;
};

void openChest(Request& chest) {
    constexpr BattleMode Modes[] = {VIEW_FOR_NONE, VIEW_FOR_CHAPTER, VIEW_FOR_ELITE, VIEW_FOR_PURGATORY};
    int64_t type = chest.param["type"].toInt(), combatId = chest.param["id"].toInt();
    if (type < 1 || type > 3) return;
    session<LastChest>().content = BagBO::grant(parseServerOrDBBagData(chest.data["awards"]));
    CombatProgress::receiveCombatAward(Modes[type], combatId);
}

void payReset(BattleMode mode, Request& reset) {
    int64_t combatId = reset.param["combatId"].toInt();
    double cost = CombatBO::getResetCost(mode, combatId);
    CombatProgress::resetFightCombat(mode, combatId);
    UserInfo::reduceIngot(cost);
    TKGame::onPurchase(text("TKText", 25), 1, cost);
}

/// The same rule for the answers of one mode.
void onAnswer(const char* name, BattleMode mode, void (*apply)(BattleMode, Request&)) {
    Request::onAnswer(name, [mode, apply](Request& request) { apply(mode, request); });
}

} // namespace

void CombatBO::connect() {
    onAnswer("beginCombat", VIEW_FOR_CHAPTER, promiseAwards);
    onAnswer("beginElite", VIEW_FOR_ELITE, promiseAwards);
    onAnswer("beginPurgatory", VIEW_FOR_PURGATORY, promiseAwards);
    onAnswer("endCombat", VIEW_FOR_CHAPTER, endFight);
    onAnswer("endElite", VIEW_FOR_ELITE, endFight);
    onAnswer("endPurgatory", VIEW_FOR_PURGATORY, endFight);
    onAnswer("wipeCombat", VIEW_FOR_CHAPTER, bookWipe);
    onAnswer("wipeElite", VIEW_FOR_ELITE, bookWipe);
    onAnswer("wipePurgatory", VIEW_FOR_PURGATORY, bookWipe);
    onAnswer("resetElite", VIEW_FOR_ELITE, payReset);
    onAnswer("resetPurgatory", VIEW_FOR_PURGATORY, payReset);
    Request::onAnswer("getCombatAward", openChest);
    // It may have been opened already.
    Request::onRefusal("getCombatAward", {{"getCombats"}, {"getElites"}, {"getPurgatories"}});
}

int64_t CombatBO::combatTakeAction(BattleMode mode, int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return 0;
    return mode == VIEW_FOR_CHAPTER ? combat->powerCost : combat->powerCost * 2;
}

void CombatBO::asynBeginCombat(const Fight& game, Listener<> done) {
    Listener<> begun = about(game, std::move(done));
    switch (game->viewFor) {
    case VIEW_FOR_CHAPTER: return ManagerRequest::requestBeginCombat(begun, game->combatId);
    case VIEW_FOR_ELITE: return ManagerRequest::requestBeginElite(begun, game->combatId);
    default: return ManagerRequest::requestBeginPurgatory(begun, game->combatId);
    }
}

void CombatBO::asynEndCombat(const Fight& game, int star, Listener<> done) {
    Listener<> ended = about(game, std::move(done));
    Listener<int64_t> failed = ManagerUI::addCombatErrorDialog;
    switch (game->viewFor) {
    case VIEW_FOR_CHAPTER: return ManagerRequest::requestEndCombat(ended, failed, game->combatId, star);
    case VIEW_FOR_ELITE: return ManagerRequest::requestEndElite(ended, failed, game->combatId, star);
    default:
        return ManagerRequest::requestEndPurgatory(ended, failed, game->combatId, star,
                                                   UserFightData::lineupIds(HERO_FIGHT_FOR_COMBAT));
    }
}

void CombatBO::asynWipe(BattleMode mode, int64_t combatId, int count, Listener<const Wipe&> done) {
    auto show = [done] { done(session<LastWipe>().wipe); };
    switch (mode) {
    case VIEW_FOR_CHAPTER: return ManagerRequest::requestWipeCombat(show, combatId, count);
    case VIEW_FOR_ELITE: return ManagerRequest::requestWipeElite(show, combatId, count);
    default: return ManagerRequest::requestWipePurgatory(show, combatId, count);
    }
}

void CombatBO::asynGetCombatAward(BattleMode mode, int64_t combatId, Listener<const Granted&> done) {
    int type = mode == VIEW_FOR_CHAPTER ? 1 : mode == VIEW_FOR_ELITE ? 2 : 3;
    ManagerRequest::requestGetCombatAward([done] { done(session<LastChest>().content); }, type, combatId);
}

double CombatBO::getResetCost(BattleMode mode, int64_t combatId) {
    const CombatRecord* record = CombatProgress::getFightCombat(mode, combatId);
    return CostDM::price(COST_TYPE_RESET_ELITE, record ? record->reset + 1 : 1).value_or(0);
}

void CombatBO::asynResetCombat(BattleMode mode, int64_t combatId, Listener<> done) {
    if (mode == VIEW_FOR_ELITE) ManagerRequest::requestResetElite(done, combatId);
    if (mode == VIEW_FOR_PURGATORY) ManagerRequest::requestResetPurgatory(done, combatId);
}
