#include "protocol/requests/ManagerRequest.h"

#include "engine/world/Screen.h"
#include "protocol/ProxyRequest.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/BossRequests.h"
#include "protocol/requests/CampaignRequests.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/GemRequests.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ItemRequests.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/MineRequests.h"
#include "protocol/requests/RaidRequests.h"
#include "protocol/requests/ShopRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "protocol/requests/TaskRequests.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"

#include <cmath>

namespace {

using namespace ManagerRequest;

constexpr int RandomRivals = 2;
constexpr int RingBuff = 2;
constexpr int HiredForTower = 1, HiredForMines = 2, HiredForGang = 14;
/// The guide step that stands for "skipped".
constexpr int64_t LastStep = 105;

Player player = {.lordId = [] { return 0; },
                 .stageLineup = [] { return Lineup(); },
                 .arenaLineup = [] { return Lineup(); },
                 .pendingGuideStep = [] { return 0; },
                 .recordGuideStep = [](int64_t) { return std::string(); }};

Request guideStep(int64_t step) {
    return {"newState", {player.recordGuideStep(step)}};
}

Request beside(Request question) {
    question.beside = true;
    return question;
}

/// The first request's own success is what counts, whatever becomes of the others.
void sendHeard(const Listener<Request&>& listener, std::vector<Request> requests, bool mask = true) {
    requests.front().listener = listener;
    send({}, requests, {}, mask);
}

/// The actions that the newbie guide teaches carry its step along.
void sendGuided(const Listener<>& listener, std::vector<Request> requests,
                const Listener<int64_t>& errorListener = {}) {
    if (int64_t step = player.pendingGuideStep()) requests.push_back(beside(guideStep(step)));
    send(listener, requests, errorListener);
}

template<class Numbers>
Value toList(const Numbers& numbers) {
    return Value::list(Value::List(numbers.begin(), numbers.end()));
}

Value toLists(const SkillOrder& order) {
    return Value::list({toList(order[0]), toList(order[1]), toList(order[2])});
}

Value toPair(const HeroLife& hero) {
    return Value::list({hero.heroId, hero.hp});
}

Value toPairs(const Lives& heroes) {
    Value pairs = Value::list();
    for (const HeroLife& hero : heroes) pairs.push(toPair(hero));
    return pairs;
}

/// Left out when no line is locked.
Value lockedLines(const std::vector<int64_t>& lines) {
    return lines.empty() ? Value() : toList(lines);
}

} // namespace

void ManagerRequest::setPlayer(Player facts) {
    player = std::move(facts);
}

void ManagerRequest::send(const Listener<>& listener, const std::vector<Request>& requests,
                          const Listener<int64_t>& errorListener, bool mask) {
    ProxyRequest batch(listener, mask);
    if (errorListener) batch.registerErrorListener(errorListener);
    for (const Request& request : requests) batch.addRequest(request);
    batch.sendRequest();
}

void ManagerRequest::ask(const Listener<>& listener, const std::vector<Request>& questions, bool mask) {
    ProxyRequest batch(listener, mask);
    batch.keepCurrent();
    for (const Request& question : questions) batch.addRequest(question);
    batch.sendRequest();
}

void ManagerRequest::requestSendClientMsg(Listener<> listener, const std::string& msgData) {
    if (GameService::platform() == "windows") return;
    Size view = Screen::size();
    std::string definition = std::to_string(std::lround(std::ceil(view.width))) + "*" +
                             std::to_string(std::lround(std::ceil(view.height)));
    const std::string& version = gameConfig().ver;
    ProxyRequest batch(listener, false);
    batch.setSilent();
    batch.addRequest(
        {"sendClientMsg",
         {player.lordId(), version.empty() ? "0" : version, GameService::platform(), definition, msgData}});
    batch.sendRequest();
}

void ManagerRequest::requestNewState(int64_t newerId) {
    // Nobody waits for a note of where the pupil stands, and he may be reading.
    constexpr bool Mask = false;
    send({}, {guideStep(newerId)}, {}, Mask);
}

void ManagerRequest::requestSkipGuide(Listener<> listener) {
    send(listener, {guideStep(LastStep)});
}

void ManagerRequest::requestGetNames(Listener<Request&> listener) {
    sendHeard(listener, {{"getNames"}});
}

void ManagerRequest::requestUpdateNick(Listener<Request&> listener, const std::string& nick) {
    sendHeard(listener, {{"updateNick", {nick}}});
}

void ManagerRequest::requestUpdatePortrait(Listener<Request&> listener, int64_t portrait) {
    sendHeard(listener, {{"updatePortrait", {portrait}}});
}

void ManagerRequest::requestConvertCode(Listener<Request&> listener, const std::string& code) {
    sendHeard(listener, {{"convertCode", {code}}});
}

void ManagerRequest::requestUpgradeSkill(Listener<> listener, int64_t heroId, int64_t skillIndex) {
    send(listener, {{"upgradeSkill", {heroId, skillIndex}}});
}

void ManagerRequest::requestComposeHero(Listener<> listener, int64_t heroId) {
    sendGuided(listener, {{"composeHero", {heroId}}});
}

void ManagerRequest::requestDoRecruit(Listener<> listener, int64_t kind, int64_t type, double cost,
                                      std::function<bool()> isFree) {
    Request draw("doLottery", {kind, type, cost});
    draw.isFree = std::move(isFree);
    sendGuided(listener, {draw, beside({"getLotteryInfo"})});
}

void ManagerRequest::requestDoHotRecruit(Listener<> listener) {
    send(listener, {{"doHotHero"}});
}

void ManagerRequest::requestGetEmployHero(Listener<> listener, int64_t type) {
    send(listener, {{"getEmployHero", {type}}});
}

void ManagerRequest::requestEmployHero(Listener<> listener, int64_t partyLordId, int64_t heroId, int64_t type) {
    send(listener, {{"employHero", {partyLordId, heroId, type}}, {"getEmployHero", {type}}});
}

void ManagerRequest::requestEmployHeroList(Listener<> listener) {
    send(listener, {{"employHeroList"}});
}

void ManagerRequest::requestBuySkillPt(Listener<> listener) {
    send(listener, {{"buySkillPt"}});
}

void ManagerRequest::requestGetSkillPt() {
    send({}, {{"getSkillPt"}});
}

void ManagerRequest::requestHeroTrain(Listener<> listener, int64_t heroId, int64_t fosterId, int64_t type) {
    send(listener, {{"fosterHero", {heroId, fosterId, type}}});
}

void ManagerRequest::requestDestinyHero(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId,
                                        int64_t count) {
    send(listener, {{"destinyHero", {heroId, count}}}, errorListener);
}

void ManagerRequest::requestDestinySeed(Listener<> listener) {
    send(listener, {{"destinySeed"}});
}

void ManagerRequest::requestHeroAndBagData(Listener<> listener) {
    send(listener, {{"getBag"}, {"getHeroList", {OwnHeroes}}});
}

void ManagerRequest::requesSellItem(Listener<Request&> listener, const Value& sells) {
    sendHeard(listener, {{"sellItem", {sells}}});
}

void ManagerRequest::requestPromoteEquip(Listener<> listener, int64_t heroId) {
    sendGuided(listener, {{"promoteEquip", {heroId}}});
}

void ManagerRequest::requestUpgradeEquip(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId,
                                         int64_t index) {
    sendGuided(listener, {{"upgradeEquip", {heroId, index}}}, errorListener);
}

void ManagerRequest::requestMergeMeta(Listener<> listener, Listener<int64_t> errorListener, int64_t metaId) {
    send(listener, {{"composeMeta", {metaId}}}, errorListener);
}

void ManagerRequest::requestUseItem(Listener<> listener, const std::map<int64_t, int64_t>& heroCounts,
                                    int64_t itemId) {
    std::vector<Request> uses;
    for (auto [heroId, count] : heroCounts)
        if (count > 0) uses.push_back({"useItem", {heroId, itemId, count}});
    if (!uses.empty()) send(listener, uses);
}

void ManagerRequest::requestUseItemExt(Listener<> listener, int64_t heroId,
                                       const std::map<int64_t, int64_t>& itemCounts) {
    std::vector<Request> uses;
    for (auto [itemId, count] : itemCounts)
        if (count > 0) uses.push_back({"useItem", {heroId, itemId, count}});
    if (!uses.empty()) sendGuided(listener, uses);
}

void ManagerRequest::requestUserSkillProp(Listener<Request&> listener, int64_t itemId, int64_t count) {
    sendHeard(listener, {{"useItem", {0, itemId, count}}});
}

void ManagerRequest::requestUseBox(Listener<> listener, int64_t itemId, int64_t count) {
    send(listener, {{"useBox", {itemId, count}}});
}

void ManagerRequest::requestUsePowerItem(Listener<> listener, int64_t itemId) {
    send(listener, {{"usePowerItem", {itemId}}});
}

void ManagerRequest::requestGetItemCount(Listener<Request&> listener, int64_t type, int64_t id) {
    sendHeard(listener, {{"getItemCount", {type, id}}});
}

void ManagerRequest::requestImbueEquip(Listener<> listener, int64_t heroId, int64_t equipType,
                                       const std::vector<int64_t>& lockIndex) {
    send(listener, {{"imbueEquip", {heroId, equipType, lockedLines(lockIndex)}}});
}

void ManagerRequest::requestAcceptImbue(Listener<> listener) {
    send(listener, {{"acceptImbue"}});
}

void ManagerRequest::requestImbueSuperEquip(Listener<> listener, int64_t heroId,
                                            const std::vector<int64_t>& lockIndex) {
    send(listener, {{"imbueSuperEquip", {heroId, lockedLines(lockIndex)}}});
}

void ManagerRequest::requestAcceptSuperEquipImbue(Listener<> listener) {
    send(listener, {{"acceptSuperEquipImbue"}});
}

void ManagerRequest::requestUpgradeSuperEquip(Listener<> listener, Listener<int64_t> errorListener,
                                              int64_t heroId) {
    send(listener, {{"upgradeSuperEquip", {heroId}}}, errorListener);
}

void ManagerRequest::requestGemNpcSeek(Listener<> listener, int64_t costType) {
    send(listener, {{"gemNpcSeek", {costType}}});
}

void ManagerRequest::requestGemConvert(Listener<> listener, const std::vector<int64_t>& metas) {
    send(listener, {{"gemConvert", {toList(metas)}}});
}

void ManagerRequest::requestGemMade(Listener<> listener, int64_t moldId) {
    send(listener, {{"gemMade", {moldId}}});
}

void ManagerRequest::requestGemEquiped(Listener<> listener, bool equiped, int64_t keyId) {
    send(listener, {{"gemEquiped", {int(equiped), keyId}}});
}

void ManagerRequest::requestGemUpgradeStar(Listener<> listener, int64_t gemKeyId, bool equiped) {
    send(listener, {{"gemUpgradeStar", {gemKeyId, int(equiped)}}});
}

void ManagerRequest::requestGemUpgradeQuality(Listener<> listener, int64_t gemKeyId, bool equiped,
                                              const std::vector<int64_t>& gemKeyIds) {
    send(listener, {{"gemUpgradeQuality", {gemKeyId, int(equiped), toList(gemKeyIds)}}});
}

void ManagerRequest::requestIngotBuy(Listener<> listener, int64_t buyType) {
    send(listener, {{"ingotBuy", {buyType}}});
}

void ManagerRequest::requestRefreshShop(int64_t type, Listener<> listener) {
    send(listener, {{"refreshShop", {type}}});
}

void ManagerRequest::requestGetShop(int64_t type, Listener<> listener) {
    send(listener, {{"getShop", {type}}});
}

void ManagerRequest::requestBuyInShop(int64_t type, int64_t idx, Listener<> listener,
                                      Listener<int64_t> errorListener) {
    send(listener, {{"buyInShop", {type, idx}}}, errorListener);
}

void ManagerRequest::requestGetRecharge(Listener<Request&> listener, bool mask) {
    sendHeard(listener, {{"getRecharge"}}, mask);
}

void ManagerRequest::requestGetMails(Listener<Request&> listener, bool mask) {
    sendHeard(listener, {{"getMails"}}, mask);
}

void ManagerRequest::requestMailInfo(Listener<Request&> listener, const Value& key) {
    sendHeard(listener, {{"mailInfo", {key}}});
}

void ManagerRequest::requestMailAward(Listener<Request&> listener, const Value& key) {
    sendHeard(listener, {{"mailAward", {key}}});
}

void ManagerRequest::requestMailDel(Listener<Request&> listener, const Value& key, bool mask) {
    sendHeard(listener, {{"mailDel", {key}}}, mask);
}

void ManagerRequest::requestGetChatList(Listener<Request&> listener, bool mask) {
    sendHeard(listener, {{"getChatList"}}, mask);
}

void ManagerRequest::requestSendChat(Listener<> listener, const Value& data, double ingot) {
    send(listener, {{"sendChat", {data, ingot}}});
}

void ManagerRequest::requestSetChatBlack(Listener<Request&> listener, const Value& player, int64_t type) {
    sendHeard(listener, {{"setChatBlack", {player["lordId"], type, player}}});
}

void ManagerRequest::requestFameRankTop(Listener<> listener) {
    send(listener, {{"fameRankTop"}});
}

void ManagerRequest::requestFameRankAll(Listener<> listener) {
    send(listener, {{"fameRankAll"}});
}

void ManagerRequest::requestFameRankPraise(Listener<> listener, int64_t type, int64_t lordId) {
    send(listener, {{"fameRankPraise", {type, lordId}}});
}

void ManagerRequest::requestFameRankMessage(Listener<> listener, int64_t type, const std::string& message) {
    send(listener, {{"fameRankMessage", {type, message}}});
}

void ManagerRequest::requestActivity(Listener<> listener, bool hasShade) {
    ask(listener, {{"getDayActive"}}, hasShade);
}

void ManagerRequest::requestRefreshVIP(Listener<> listener, bool hasShade) {
    ask(listener, {{"getDayActive"}, {"getIngotBuyInfo"}}, hasShade);
}

void ManagerRequest::requestDayActivityAward(Listener<> listener, int64_t activityId) {
    send(listener, {{"dayActiveAward", {activityId}}});
}

void ManagerRequest::requestTaskAward(Listener<> listener, int64_t taskId) {
    sendGuided(listener, {{"taskAward", {taskId}}});
}

void ManagerRequest::requestGetSign(Listener<Request&> listener) {
    sendHeard(listener, {{"getSign"}});
}

void ManagerRequest::requestDoSign(Listener<Request&> listener) {
    sendHeard(listener, {{"doSign"}});
}

void ManagerRequest::requestReSign(Listener<Request&> listener, int64_t day) {
    sendHeard(listener, {{"reSign", {day}}});
}

void ManagerRequest::requestGetActivityList(Listener<> listener, bool hasShade) {
    ask(listener,
        {{"getFundData"}, {"getSevenData"}, {"getCornucopiaData"}, {"activityContent"}, {"getActivityInfo"}},
        hasShade);
}

void ManagerRequest::requestGetActivityAward(Listener<Request&> listener, int64_t activityId, int64_t index) {
    sendHeard(listener, {{"getActivityAward", {activityId, index}}});
}

void ManagerRequest::requestExchangeAward(Listener<> listener, int64_t festivalId, int64_t awardId) {
    send(listener,
         {{"exchangeGift", {festivalId, awardId}}, beside({"activityContent"}), beside({"getActivityInfo"})});
}

void ManagerRequest::requestBuyChristmasGift(Listener<Request&> listener, int64_t id) {
    sendHeard(listener, {{"buyChristmasGift", {id}}});
}

void ManagerRequest::requestChristmasData(Listener<Request&> listener) {
    sendHeard(listener, {{"christmasData"}});
}

void ManagerRequest::requestGet7DaysActivity(Listener<> listener, int64_t day) {
    send(listener, {{"get7DaysActivity"}, {"get7DaysActivityDetail", {day}}});
}

void ManagerRequest::requestGet7DaysActivityDetail(Listener<> listener, int64_t day, bool mask) {
    ask(listener, {{"get7DaysActivityDetail", {day}}}, mask);
}

void ManagerRequest::requestGet7DaysActivityReward(Listener<Request&> listener, int64_t id) {
    sendHeard(listener, {{"get7DaysActivityReward", {id}}});
}

void ManagerRequest::requestGetVipAward(Listener<Request&> listener) {
    sendHeard(listener, {{"getVipAward"}});
}

void ManagerRequest::requestGetAchievement(Listener<> listener, int64_t kind) {
    send(listener, {{"getAchievement", {kind}}});
}

void ManagerRequest::requestGetAchievementReward(Listener<Request&> listener, int64_t id, int64_t index) {
    sendHeard(listener, {{"getAchievementReward", {id, index}}, {"getAchievementStatus"}});
}

void ManagerRequest::requestGetAchievementSchedule(Listener<Request&> listener,
                                                   const std::vector<int64_t>& types) {
    sendHeard(listener, {{"getAchievementSchedule", {toList(types)}}});
}

void ManagerRequest::requestGetAchievementFifth(Listener<Request&> listener, int64_t type) {
    sendHeard(listener, {{"getAchievementFifth", {type}}});
}

void ManagerRequest::requestGetAchievementStatus(Listener<> listener) {
    send(listener, {{"getAchievementStatus"}});
}

void ManagerRequest::requestBeginCombat(Listener<> listener, int64_t combatId) {
    send(listener, {{"beginCombat", {combatId}}});
}

void ManagerRequest::requestEndCombat(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId,
                                      int64_t star) {
    sendGuided(listener, {{"endCombat", {combatId, star, toList(player.stageLineup())}}}, errorListener);
}

void ManagerRequest::requestBeginElite(Listener<> listener, int64_t combatId) {
    send(listener, {{"beginElite", {combatId}}});
}

void ManagerRequest::requestEndElite(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId,
                                     int64_t star) {
    send(listener, {{"endElite", {combatId, star, toList(player.stageLineup())}}}, errorListener);
}

void ManagerRequest::requestResetElite(Listener<> listener, int64_t combatId) {
    send(listener, {{"resetElite", {combatId}}});
}

void ManagerRequest::requestBeginPurgatory(Listener<> listener, int64_t combatId) {
    send(listener, {{"beginPurgatory", {combatId}}});
}

void ManagerRequest::requestEndPurgatory(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId,
                                         int64_t star, const Lineup& heros) {
    send(listener, {{"endPurgatory", {combatId, star, toList(heros)}}}, errorListener);
}

void ManagerRequest::requestResetPurgatory(Listener<> listener, int64_t combatId) {
    send(listener, {{"resetPurgatory", {combatId}}});
}

void ManagerRequest::requestGetCombatAward(Listener<> listener, int64_t type, int64_t combatId) {
    sendGuided(listener, {{"getCombatAward", {type, combatId}}});
}

void ManagerRequest::requestWipeCombat(Listener<> listener, int64_t combatId, int64_t wipeCount) {
    send(listener, {{"wipeCombat", {combatId, wipeCount}}});
}

void ManagerRequest::requestWipeElite(Listener<> listener, int64_t combatId, int64_t wipeCount) {
    send(listener, {{"wipeElite", {combatId, wipeCount}}});
}

void ManagerRequest::requestWipePurgatory(Listener<> listener, int64_t combatId, int64_t wipeCount) {
    send(listener, {{"wipePurgatory", {combatId, wipeCount}}});
}

void ManagerRequest::requestTriggerList(Listener<> listener) {
    send(listener, {{"triggerList"}});
}

void ManagerRequest::requestTriggerDetail(Listener<> listener, const Value& keyId) {
    send(listener, {{"triggerDetail", {keyId}}});
}

void ManagerRequest::requestTriggerAccept(Listener<> listener, Listener<int64_t> errorListener,
                                          const Value& keyId, int64_t accept, int64_t index) {
    send(listener, {{"triggerAccept", {keyId, accept, index}}}, errorListener);
}

void ManagerRequest::requestTriggerEvent(Listener<> listener, int64_t module, int64_t param) {
    send(listener, {{"triggerEvent", {module, param}}});
}

void ManagerRequest::requestJJCHero(Listener<> listener, Listener<int64_t> errorListener, const Lineup& heros,
                                    const SkillOrder& strategy) {
    send(listener, {{"JJCHero", {toList(heros), toLists(strategy)}}}, errorListener);
}

void ManagerRequest::requestJJCRecord(Listener<> listener) {
    send(listener, {{"JJCRecord"}});
}

void ManagerRequest::requestJJCRecordList(Listener<> listener) {
    send(listener, {{"JJCRecordList"}});
}

void ManagerRequest::requestGetRivalHeros(Listener<> listener, int64_t rivalLordId, const Value& mold) {
    send(listener, {{"getRivalHeros", {rivalLordId, mold}}});
}

void ManagerRequest::requestJJCbuy(Listener<> listener) {
    send(listener, {{"JJCbuy"}});
}

void ManagerRequest::requestJJCreset(Listener<> listener) {
    send(listener, {{"JJCreset"}});
}

void ManagerRequest::requestBeginJJC(Listener<> listener, Listener<int64_t> errorListener, int64_t rivalLordId,
                                     const Value& mold, int64_t rank) {
    send(listener, {{"beginJJC", {rivalLordId, mold, rank, toList(player.arenaLineup())}}}, errorListener);
}

void ManagerRequest::requestEndJJC(Listener<> listener, Listener<int64_t> errorListener, int64_t rivalLordId,
                                   const Value& mold, int64_t star, const Value& jjcData, const Value& uuid) {
    send(listener,
         {{"endJJC", {rivalLordId, mold, star, jjcData, uuid}}, beside({"getJJCRival", {RandomRivals}})},
         errorListener);
}

void ManagerRequest::requestBattleData(Listener<> listener, const Value& keyId) {
    send(listener, {{"battleData", {keyId}}});
}

void ManagerRequest::requestRingInfo(Listener<> listener) {
    send(listener, {{"ringInfo"}, {"ringPart"}, {"getBuff", {RingBuff}}});
}

void ManagerRequest::requestRingChoose(Listener<> listener, int64_t ringId, const std::array<int64_t, 5>& heros,
                                       int64_t buffId) {
    send(listener, {{"ringChoose", {ringId, toList(heros)}}, beside({"getNewBuff", {RingBuff, buffId}})});
}

void ManagerRequest::requestBeginRing(Listener<> listener, int64_t heroId, int64_t enemyHeroId) {
    send(listener, {{"beginRing", {heroId, enemyHeroId}}});
}

void ManagerRequest::requestEndRing(Listener<> listener, Listener<int64_t> errorListener, int64_t star,
                                    int64_t grid, int64_t heroId, int64_t heroHp, double hpPercent,
                                    int64_t enemyGrid, int64_t enemyHeroId, int64_t enemyHp,
                                    const std::string& msgData) {
    send(listener,
         {{"endRing", {star, grid, heroId, heroHp, hpPercent, enemyGrid, enemyHeroId, enemyHp, msgData}}},
         errorListener);
}

void ManagerRequest::requestGetbuff(int64_t type) {
    send({}, {{"getBuff", {type}}});
}

void ManagerRequest::requestBeginGround(Listener<> listener, int64_t groundId) {
    send(listener, {{"beginGround", {groundId}}});
}

void ManagerRequest::requestEndGroud(Listener<> listener, Listener<int64_t> errorListener, int64_t groundId,
                                     int64_t score, const Lineup& heros) {
    send(listener, {{"endGround", {groundId, score, toList(heros)}}}, errorListener);
}

void ManagerRequest::requestGetGroundRank(Listener<> listener, int64_t groundId) {
    send(listener, {{"getGroundRank", {groundId}}});
}

void ManagerRequest::requestGetGroundHeros(Listener<> listener, int64_t groundId, int64_t lordId) {
    send(listener, {{"getGroundHeros", {groundId, lordId}}});
}

void ManagerRequest::requestGetBaguaData(Listener<> listener) {
    send(listener, {{"getBaguaData"}});
}

void ManagerRequest::requestBeginBagua(Listener<> listener, int64_t trialId) {
    send(listener, {{"beginBagua", {trialId}}});
}

void ManagerRequest::requestEndBagua(Listener<> listener, Listener<int64_t> errorListener, int64_t trialId,
                                     int64_t star, const Lineup& heros) {
    send(listener, {{"endBagua", {trialId, star, toList(heros)}}}, errorListener);
}

void ManagerRequest::requestBeginTower(Listener<> listener, int64_t towerId) {
    send(listener, {{"beginTower", {towerId}}, beside({"getTowerInfo"})});
}

void ManagerRequest::requestEndTower(Listener<> listener, Listener<int64_t> errorListener, int64_t towerId,
                                     int64_t star, const HeroLife& employ, const Lives& playerHeros,
                                     const Lives& enemyHeros, const Manas& manas) {
    send(listener,
         {{"endTower",
           {towerId, star, toPair(employ), toList(manas.attack), toList(manas.defence), toPairs(playerHeros),
            toPairs(enemyHeros)}},
          beside({"getTowerInfo"})},
         errorListener);
}

void ManagerRequest::requestGetTowerInfo(Listener<> listener, bool hasShade) {
    ask(listener, {{"getTowerInfo"}, {"getEmployHero", {HiredForTower}}}, hasShade);
}

void ManagerRequest::requestTowerReset(Listener<Request&> listener) {
    Request towerInfo("getTowerInfo");
    towerInfo.listener = listener;
    send({}, {{"resetTower"}, towerInfo});
}

void ManagerRequest::requestTowerStageInfo(Listener<Request&> listener, int64_t towerId) {
    sendHeard(listener, {{"battleTower", {towerId}}});
}

void ManagerRequest::requestTowerHero(Listener<> listener) {
    send(listener, {{"towerHero"}});
}

void ManagerRequest::requestTowerBox(Listener<Request&> listener, int64_t towerId) {
    sendHeard(listener, {{"boxTower", {towerId}}, {"getTowerInfo"}});
}

void ManagerRequest::requestBeginManor(Listener<> listener, int64_t manorId) {
    send(listener, {{"beginManor", {manorId}}});
}

void ManagerRequest::requestEndManor(Listener<> listener, Listener<int64_t> errorListener, int64_t manorId,
                                     int64_t star, const Lineup& heros) {
    send(listener, {{"endManor", {manorId, star, toList(heros)}}}, errorListener);
}

void ManagerRequest::requestManorPatrol(Listener<> listener, int64_t manorId, int64_t heroId,
                                        int64_t patrolPeriod, int64_t patrolType) {
    send(listener, {{"manorPatrol", {manorId, heroId, patrolPeriod, patrolType}}});
}

void ManagerRequest::requestGetPatrol(Listener<> listener, int64_t manorId) {
    send(listener, {{"getPatrol", {manorId}}});
}

void ManagerRequest::requestPatrolAward(Listener<> listener, int64_t manorId) {
    send(listener, {{"patrolAward", {manorId}}});
}

void ManagerRequest::requestBeginTreasure(Listener<> listener, int64_t position) {
    send(listener, {{"beginTreasure", {position}}});
}

void ManagerRequest::requestEndTreasure(Listener<> listener, Listener<int64_t> errorListener, int64_t position,
                                        bool isLast, int64_t star, const Manas& manas, const HeroLife& employ,
                                        const Lives& heros, const Lives& defend, const Value& data,
                                        const Value& uuid) {
    send(listener,
         {{"endTreasure",
           {position, int(isLast), star, toPair(employ), toList(manas.attack), toList(manas.defence),
            toPairs(heros), toPairs(defend), data, uuid}}},
         errorListener);
}

void ManagerRequest::requestGarrison(Listener<> listener, Listener<int64_t> errorListener, int64_t treasureId,
                                     const Lineup& heros, const SkillOrder& strategy) {
    send(listener, {{"garrison", {treasureId, toList(heros), toLists(strategy)}}}, errorListener);
}

void ManagerRequest::requestChangeTreasureLineup(Listener<> listener, Listener<int64_t> errorListener,
                                                 int64_t treasureId, int64_t position, const Lineup& heros,
                                                 const SkillOrder& strategy) {
    send(listener, {{"changeTreasureLineup", {treasureId, position, toList(heros), toLists(strategy)}}},
         errorListener);
}

void ManagerRequest::requestGetMyTreasures(Listener<> listener) {
    send(listener, {{"getMyTreasures"}, {"hasNewDefend"}, {"getEmployHero", {HiredForMines}}, {"getMails"}});
}

void ManagerRequest::requestGetTreasureDefendRecords(Listener<> listener) {
    send(listener, {{"getTreasureDefendRecords"}});
}

void ManagerRequest::requestFindTreasure(Listener<> listener) {
    send(listener, {{"findTreasure"}});
}

void ManagerRequest::requestGetTreasureById(int64_t treasureId, Listener<> listener) {
    send(listener, {{"getTreasureById", {treasureId}}, {"getMyTreasures"}, {"getEmployHero", {HiredForMines}}});
}

void ManagerRequest::requestRetreatTreasure(Listener<> listener, int64_t treasureId) {
    send(listener, {{"retreatTreasure", {treasureId}}});
}

void ManagerRequest::requestGetTreasureHeroRecord(Listener<> listener, int64_t treasureId, int64_t position) {
    send(listener, {{"getTreasureHeroRecord", {treasureId, position}}, {"getEmployHero", {HiredForMines}}});
}

void ManagerRequest::requestNoteOre(Listener<> listener, int64_t treasureId) {
    constexpr bool Mask = false;
    send(listener, {{"noteOre", {treasureId}}}, {}, Mask);
}

void ManagerRequest::requestPartyCreate(Listener<Request&> listener, const std::string& partyName,
                                        int64_t partyIcon) {
    sendHeard(listener, {{"partyCreate", {partyName, partyIcon}}});
}

void ManagerRequest::requestPartyApply(Listener<Request&> listener, int64_t partyId,
                                       const std::string& applyDesc) {
    sendHeard(listener, {{"partyApply", {partyId, applyDesc}}});
}

void ManagerRequest::requestGetPartyList(Listener<> listener, const Value& partyId, bool mask) {
    ask(listener, {{"getPartyList", {partyId}}}, mask);
}

void ManagerRequest::requestGetPartyApplyList(Listener<> listener) {
    send(listener, {{"getPartyApplyList"}});
}

void ManagerRequest::requestAuditApply(Listener<> listener, int64_t partyLordId, int64_t audit) {
    send(listener, {{"auditApply", {partyLordId, audit}}});
}

void ManagerRequest::requestPartyLordGovern(Listener<> listener, int64_t partyLordId, int64_t official) {
    send(listener, {{"partyLordGovern", {partyLordId, official}}});
}

void ManagerRequest::requestPartyOperate(Listener<> listener, int64_t operate, const std::string& declaration) {
    send(listener, {{"partyOperate", {operate, declaration}}});
}

void ManagerRequest::requestPartySet(Listener<> listener, int64_t partyIcon, int64_t limit, int64_t level) {
    send(listener, {{"partySet", {partyIcon, limit, level}}});
}

void ManagerRequest::requestKowtow(Listener<> listener, int64_t partyLordId, int64_t type) {
    send(listener, {{"kowtow", {partyLordId, type}}});
}

void ManagerRequest::requestGetKowtowCoin(Listener<Request&> listener) {
    sendHeard(listener, {{"getKowtowCoin"}});
}

void ManagerRequest::requestPartyLordHero(Listener<> listener) {
    send(listener, {{"partyLordHero"}, {"partyHeroList"}});
}

void ManagerRequest::requestPartyHeroList(Listener<> listener) {
    send(listener, {{"partyHeroList"}});
}

void ManagerRequest::requestPartyHeroUp(Listener<Request&> listener, int64_t postion, int64_t heroId,
                                        int64_t pos) {
    sendHeard(listener, {{"partyHeroUp", {postion, heroId, pos}}});
}

void ManagerRequest::requestPartyHeroSkill(Listener<> listener, int64_t partyLordId, int64_t heroId) {
    send(listener, {{"partyHeroSkill", {partyLordId, heroId}}});
}

void ManagerRequest::requestPartyContribute(Listener<Request&> listener, int64_t type) {
    sendHeard(listener, {{"partyContribute", {type}}});
}

void ManagerRequest::requestGivePartyPower(Listener<Request&> listener, int64_t lordId) {
    sendHeard(listener, {{"givePartyPower", {lordId}}});
}

void ManagerRequest::requestGetPartyPower(Listener<Request&> listener, int64_t lordId) {
    sendHeard(listener, {{"getPartyPower", {lordId}}});
}

void ManagerRequest::requestGetPartyTrends(Listener<Request&> listener, int64_t partyId) {
    sendHeard(listener, {{"getPartyTrends", {partyId}}});
}

void ManagerRequest::requestBeginGangCombat(Listener<> listener, int64_t combatId) {
    send(listener, {{"beginGangCombat", {combatId}}});
}

void ManagerRequest::requestCombatHp(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId,
                                     int64_t group) {
    send(listener, {{"combatHp", {combatId, group}}}, errorListener);
}

void ManagerRequest::requestEndGangCombat(Listener<> listener, Listener<int64_t> errorListener, int64_t result,
                                          int64_t combatId, int64_t group, const Lives& enemy) {
    send(listener, {{"endGangCombat", {result, combatId, group, toPairs(enemy)}}}, errorListener);
}

void ManagerRequest::requestGetRaidData(Listener<> listener, int64_t raidId, bool hasShade) {
    ask(listener, {{"getRaidData", {raidId}}}, hasShade);
}

void ManagerRequest::requestPrepareGangCombat(Listener<Request&> listener, int64_t combatId) {
    sendHeard(listener, {{"prepareGangCombat", {combatId}}});
}

void ManagerRequest::requestGetCombatData(Listener<> listener, int64_t combatId) {
    send(listener, {{"getCombatData", {combatId}}, {"getEmployHero", {HiredForGang}}});
}

void ManagerRequest::requestGetRaidRank(Listener<> listener, int64_t raidId) {
    send(listener, {{"getRaidRank", {raidId}}});
}

void ManagerRequest::requestGetCombatRank(Listener<> listener, int64_t combatId) {
    send(listener, {{"getCombatRank", {combatId}}});
}

void ManagerRequest::requestGetCombatRankAll(Listener<> listener, int64_t combatId) {
    send(listener, {{"getCombatRankAll", {combatId}}});
}

void ManagerRequest::requestGetCombatRankAllHero(Listener<> listener, int64_t combatId, int64_t lordId) {
    send(listener, {{"getCombatRankAllHero", {combatId, lordId}}});
}

void ManagerRequest::requestRefreshGangCombatBuff(Listener<Request&> listener, int64_t type) {
    sendHeard(listener, {{"getNewBuff", {type}}});
}

void ManagerRequest::requestGetRewardApply(Listener<> listener, int64_t raidId) {
    send(listener, {{"getRewardApply", {raidId}}});
}

void ManagerRequest::requestGangRewardApply(Listener<Request&> listener, int64_t raidId, int64_t type,
                                            int64_t item, int64_t state, int64_t oldType, int64_t oldItem) {
    sendHeard(listener, {{"rewardApply", {raidId, type, item, state, oldType, oldItem}}});
}

void ManagerRequest::requestMasterAllotReward(Listener<Request&> listener, int64_t type, int64_t item,
                                              int64_t lordId) {
    sendHeard(listener, {{"masterAllotReward", {type, item, lordId}}});
}

void ManagerRequest::requestGetRaidStatus(Listener<> listener) {
    send(listener, {{"getRaidStatus"}});
}

void ManagerRequest::requestGetRaidAllotHis(Listener<> listener) {
    send(listener, {{"getRaidAllotHis"}});
}

void ManagerRequest::requestOpenGangRaid(Listener<Request&> listener, int64_t sectionId, int64_t type) {
    sendHeard(listener, {{"openGangRaid", {sectionId, type}}});
}

void ManagerRequest::requestGetPartyCapture(Listener<> listener, int64_t captureId) {
    send(listener, {{"getPartyCapture", {captureId}}, {"getPartyCaptureRecord", {captureId}}});
}

void ManagerRequest::requestBeginPartyCapture(Listener<> listener, int64_t captureId, int64_t captureIndex) {
    send(listener, {{"beginPartyCapture", {captureId, captureIndex}}});
}

void ManagerRequest::requestEndPartyCapture(Listener<> listener, Listener<int64_t> errorListener,
                                            int64_t captureId, int64_t captureIndex, int64_t star,
                                            const Lineup& heros) {
    send(listener, {{"endPartyCapture", {captureId, captureIndex, star, toList(heros)}}}, errorListener);
}

void ManagerRequest::requestGetCaptureBoss(Listener<> listener, bool mask) {
    ask(listener, {{"getCaptureBoss"}}, mask);
}

void ManagerRequest::requestCallCaptureBoss(Listener<> listener, int64_t bossId) {
    send(listener, {{"callCaptureBoss", {bossId}}});
}

void ManagerRequest::requestGetCaptureHeroList(Listener<> listener, int64_t bossId, int64_t employType) {
    send(listener, {{"getCaptureHeroList", {bossId}}, {"getEmployHero", {employType}}});
}

void ManagerRequest::requestBeginCaptureBoss(Listener<> listener, int64_t bossId, const Lineup& heros) {
    send(listener, {{"beginCaptureBoss", {bossId, toList(heros)}}});
}

void ManagerRequest::requestEndCaptureBoss(Listener<> listener, Listener<int64_t> errorListener, int64_t bossId,
                                           int64_t bossHp, int64_t star, const Lineup& heros) {
    send(listener, {{"endCaptureBoss", {bossId, bossHp, star, toList(heros)}}}, errorListener);
}

void ManagerRequest::requestResetCaptureBossCount(Listener<> listener, int64_t bossId) {
    send(listener, {{"resetCaptureBossCount", {bossId}}});
}

void ManagerRequest::requestGetPartyBossRank(Listener<> listener, int64_t bossId) {
    send(listener, {{"getPartyBossRank", {bossId}}});
}

void ManagerRequest::requestGetServerBossRank(Listener<> listener, int64_t bossId) {
    send(listener, {{"getServerBossRank", {bossId}}});
}

void ManagerRequest::requestGetPartySpeedRank(Listener<> listener, int64_t bossId) {
    send(listener, {{"getPartySpeedRank", {bossId}}});
}

void ManagerRequest::requestGetCaptureBossAward(Listener<> listener, int64_t bossId, int64_t index) {
    send(listener, {{"getCaptureBossAward", {bossId, index}}});
}

void ManagerRequest::requestGetCaptureBossAwardList(Listener<> listener) {
    send(listener, {{"getCaptureBossAwardList"}});
}
