#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

/// Everything that the player can ask of the game server, one function each.
///
/// A `Listener<>` is called once, when all requests of the call were accepted and applied. A
/// `Listener<Request&>` gets the accepted request with its answer. An error listener gets the failing code,
/// which is then not shown. Both may be left empty: `{}`. Answers can be read from `ManagerData` afterwards.
namespace ManagerRequest {

/// Reports an error or an impossible state to the makers of the game; fails silently.
void requestSendClientMsg(Listener<> listener, const std::string& msgData);
/// Records a step of the newbie guide.
void requestNewState(int64_t newerId, Listener<Request&> listener);
void requestSkipGuide(Listener<> listener);
void requestGetNames(Listener<Request&> listener);
void requestUpdateNick(Listener<Request&> listener, const std::string& nick);
void requestUpdatePortrait(Listener<Request&> listener, int64_t portrait);
void requestConvertCode(Listener<Request&> listener, const std::string& code);

void requestUpgradeSkill(Listener<> listener, int64_t heroId, int64_t skillIndex);
void requestComposeHero(Listener<> listener, int64_t heroId);
/// `cost` is what the draw costs now.
void requestDoRecruit(Listener<> listener, int64_t kind, int64_t type, double cost);
void requestDoHotRecruit(Listener<> listener);
void requestGetEmployHero(Listener<> listener, int64_t type);
void requestEmployHero(Listener<> listener, int64_t partyLordId, int64_t heroId, int64_t type);
void requestEmployHeroList(Listener<> listener);
void requestBuySkillPt(Listener<> listener);
void requestGetSkillPt(); ///< nobody calls it yet
void requestHeroTrain(Listener<> listener, int64_t heroId, int64_t fosterId, int64_t type);
void requestDestinyHero(Listener<> listener, int64_t heroId, int64_t count);
void requestDestinySeed(Listener<> listener);
/// Asks for the true state of bag and heroes.
void requestHeroAndBagData(Listener<> listener);

/// Each item is {itemType, itemId, itemCount}.
void requesSellItem(Listener<Request&> listener, const Value& sells);
void requestPromoteEquip(Listener<> listener, int64_t heroId);
void requestUpgradeEquip(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId, int64_t index);
void requestMergeMeta(Listener<> listener, Listener<int64_t> errorListener, int64_t metaId);
/// Uses one kind of item on several heroes; counts by hero.
void requestUseItem(Listener<> listener, const std::map<int64_t, int64_t>& heroCounts, int64_t itemId);
/// Uses several kinds of items on one hero; counts by item.
void requestUseItemExt(Listener<> listener, int64_t heroId, const std::map<int64_t, int64_t>& itemCounts);
void requestUserSkillProp(Listener<Request&> listener, int64_t itemId, int64_t count); ///< nobody calls it yet
void requestUseBox(Listener<> listener, int64_t itemId, int64_t count);
void requestUsePowerItem(Listener<> listener, int64_t itemId);
void requestGetItemCount(Listener<Request&> listener, int64_t type, int64_t id); ///< nobody calls it yet
/// The locked lines, 1 to 3, stay as they are.
void requestImbueEquip(Listener<> listener, int64_t heroId, int64_t equipType,
                       const std::vector<int64_t>& lockIndex);
void requestAcceptImbue(Listener<> listener);
void requestImbueSuperEquip(Listener<> listener, int64_t heroId, const std::vector<int64_t>& lockIndex);
void requestAcceptSuperEquipImbue(Listener<> listener);
void requestUpgradeSuperEquip(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId);

void requestGemNpcSeek(Listener<> listener, int64_t costType);
/// Materials as a flat list: id, count, id, count.
void requestGemConvert(Listener<> listener, const std::vector<int64_t>& metas);
void requestGemMade(Listener<> listener, int64_t moldId);
void requestGemEquiped(Listener<> listener, bool equiped, int64_t keyId);
void requestGemUpgradeStar(Listener<> listener, int64_t gemKeyId, bool equiped);
void requestGemUpgradeQuality(Listener<> listener, int64_t gemKeyId, bool equiped,
                              const std::vector<int64_t>& gemKeyIds);

void requestIngotBuy(Listener<> listener, int64_t buyType);
void requestRefreshShop(int64_t type, Listener<> listener);
void requestGetShop(int64_t type, Listener<> listener);
void requestBuyInShop(int64_t type, int64_t idx, Listener<> listener);
void requestGetRecharge(Listener<Request&> listener, bool mask = true);

void requestGetMails(Listener<Request&> listener, bool mask = true);
void requestMailInfo(Listener<Request&> listener, const Value& key);
void requestMailAward(Listener<Request&> listener, const Value& key);
void requestMailDel(Listener<Request&> listener, const Value& key, bool mask = true);
void requestGetChatList(Listener<Request&> listener);
/// `data` is {type, toId, toName, msg}; `ingot` the price of a paid message.
void requestSendChat(Listener<> listener, const Value& data, double ingot = 0);
/// Type 1 adds the player to the black list, 2 removes it.
void requestSetChatBlack(Listener<Request&> listener, const Value& player, int64_t type);
void requestFameRankTop(Listener<> listener);
void requestFameRankAll(Listener<> listener);
void requestFameRankPraise(Listener<> listener, int64_t type, int64_t lordId);
void requestFameRankMessage(Listener<> listener, int64_t type, const std::string& message);

void requestActivity(Listener<> listener, bool hasShade = true);
void requestRefreshVIP(Listener<> listener, bool hasShade = true);
void requestDayActivityAward(Listener<> listener, int64_t activityId);
void requestTaskAward(Listener<> listener, int64_t taskId);
void requestGetSign(Listener<Request&> listener); ///< nobody calls it yet
void requestDoSign(Listener<Request&> listener);
void requestReSign(Listener<Request&> listener, int64_t day);
void requestGetActivityList(Listener<> listener);
void requestGetActivityAward(Listener<Request&> listener, int64_t activityId, int64_t index);
void requestExchangeAward(Listener<> listener, int64_t festivalId, int64_t awardId);
void requestBuyChristmasGift(Listener<Request&> listener, int64_t id);
void requestChristmasData(Listener<Request&> listener);
void requestGet7DaysActivity(Listener<> listener);
void requestGet7DaysActivityDetail(Listener<> listener, int64_t day);
void requestGet7DaysActivityReward(Listener<Request&> listener, int64_t id);
void requestGetVipAward(Listener<Request&> listener);
void requestGetAchievement(Listener<> listener, int64_t kind); ///< nobody calls it yet
void requestGetAchievementReward(Listener<Request&> listener, int64_t id, int64_t index);
void requestGetAchievementSchedule(Listener<Request&> listener, const std::vector<int64_t>& types);
void requestGetAchievementFifth(Listener<Request&> listener, int64_t type);
void requestGetAchievementStatus(Listener<> listener); ///< nobody calls it yet

void requestBeginCombat(Listener<> listener, int64_t combatId);
void requestEndCombat(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t star);
void requestBeginElite(Listener<> listener, int64_t combatId);
void requestEndElite(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t star);
void requestResetElite(Listener<> listener, int64_t combatId);
void requestBeginPurgatory(Listener<> listener, int64_t combatId);
void requestEndPurgatory(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t star,
                         const Lineup& heros);
void requestResetPurgatory(Listener<> listener, int64_t combatId);
void requestGetCombatAward(Listener<> listener, int64_t type, int64_t combatId);
void requestWipeCombat(Listener<> listener, int64_t combatId, int64_t wipeCount);
void requestWipeElite(Listener<> listener, int64_t combatId, int64_t wipeCount);
void requestWipePurgatory(Listener<> listener, int64_t combatId, int64_t wipeCount);
void requestTriggerList(Listener<> listener);
void requestTriggerDetail(Listener<> listener, const Value& keyId);
void requestTriggerAccept(Listener<> listener, const Value& keyId, int64_t accept, int64_t index);
void requestTriggerEvent(Listener<> listener, int64_t module, int64_t param);

void requestJJCHero(Listener<> listener, Listener<int64_t> errorListener, const Lineup& heros,
                    const SkillOrder& strategy);
void requestJJCRecord(Listener<> listener); ///< nobody calls it yet
void requestJJCRecordList(Listener<> listener);
void requestGetRivalHeros(Listener<> listener, int64_t rivalLordId, const Value& mold);
void requestJJCbuy(Listener<> listener);   ///< nobody calls it yet
void requestJJCreset(Listener<> listener); ///< nobody calls it yet
void requestBeginJJC(Listener<> listener, int64_t rivalLordId, const Value& mold, int64_t rank);
/// `jjcData` is what a replay needs; `uuid` came with the fight's begin.
void requestEndJJC(Listener<> listener, Listener<int64_t> errorListener, int64_t rivalLordId, const Value& mold,
                   int64_t star, const Value& jjcData, const Value& uuid);
void requestBattleData(Listener<> listener, const Value& keyId);
void requestRingInfo(Listener<> listener);
/// Hero ids in the five ring slots, a hired hero as its negative id.
void requestRingChoose(Listener<> listener, int64_t ringId, const std::array<int64_t, 5>& heros,
                       int64_t buffId);
void requestBeginRing(Listener<> listener, int64_t heroId, int64_t enemyHeroId);
void requestEndRing(Listener<> listener, Listener<int64_t> errorListener, int64_t star, int64_t grid,
                    int64_t heroId, int64_t heroHp, double hpPercent, int64_t enemyGrid, int64_t enemyHeroId,
                    int64_t enemyHp, const std::string& msgData);
void requestGetbuff(int64_t type); ///< nobody calls it yet

void requestBeginGround(Listener<> listener, int64_t groundId);
void requestEndGroud(Listener<> listener, Listener<int64_t> errorListener, int64_t groundId, int64_t score,
                     const Lineup& heros);
void requestGetGroundRank(Listener<> listener, int64_t groundId);
void requestGetGroundHeros(Listener<> listener, int64_t groundId, int64_t lordId);
void requestGetBaguaData(Listener<> listener); ///< nobody calls it yet
void requestBeginBagua(Listener<> listener, int64_t trialId);
void requestEndBagua(Listener<> listener, Listener<int64_t> errorListener, int64_t trialId, int64_t star,
                     const Lineup& heros);

void requestBeginTower(Listener<> listener, int64_t towerId);
void requestEndTower(Listener<> listener, Listener<int64_t> errorListener, int64_t towerId, int64_t star,
                     const HeroLife& employ, const Lives& playerHeros, const Lives& enemyHeros,
                     const Manas& manas);
void requestGetTowerInfo(Listener<> listener);
/// The listener gets the new "getTowerInfo".
void requestTowerReset(Listener<Request&> listener);
void requestTowerStageInfo(Listener<Request&> listener, int64_t towerId);
void requestTowerHero(Listener<> listener);
void requestTowerBox(Listener<Request&> listener, int64_t towerId);

void requestBeginManor(Listener<> listener, int64_t manorId);
void requestEndManor(Listener<> listener, Listener<int64_t> errorListener, int64_t manorId, int64_t star,
                     const Lineup& heros);
void requestManorPatrol(Listener<> listener, int64_t manorId, int64_t heroId, int64_t patrolPeriod,
                        int64_t patrolType);
void requestGetPatrol(Listener<> listener, int64_t manorId);
void requestPatrolAward(Listener<> listener, int64_t manorId);

void requestBeginTreasure(Listener<> listener, int64_t position);
/// `data` is what a replay needs; `uuid` came with the fight's begin.
void requestEndTreasure(Listener<> listener, Listener<int64_t> errorListener, int64_t position, bool isLast,
                        int64_t star, const Manas& manas, const HeroLife& employ, const Lives& heros,
                        const Lives& defend, const Value& data, const Value& uuid);
void requestGarrison(Listener<> listener, Listener<int64_t> errorListener, int64_t treasureId,
                     const Lineup& heros, const SkillOrder& strategy);
void requestChangeTreasureLineup(Listener<> listener, Listener<int64_t> errorListener, int64_t treasureId,
                                 int64_t position, const Lineup& heros, const SkillOrder& strategy);
void requestGetMyTreasures(Listener<> listener);
void requestGetTreasureDefendRecords(Listener<> listener);
void requestFindTreasure(Listener<> listener);
void requestGetTreasureById(int64_t treasureId, Listener<> listener);
void requestRetreatTreasure(Listener<> listener, int64_t treasureId);
void requestGetTreasureHeroRecord(Listener<> listener, int64_t treasureId, int64_t position);
void requestNoteOre(Listener<> listener, int64_t treasureId);

void requestPartyCreate(Listener<Request&> listener, const std::string& partyName, int64_t partyIcon);
void requestPartyApply(Listener<Request&> listener, int64_t partyId, const std::string& applyDesc);
/// 0 asks for the own gang, or for gangs to join when the player has none.
void requestGetPartyList(Listener<> listener, int64_t partyId);
void requestGetPartyApplyList(Listener<> listener);
/// 1 accepts, 2 refuses.
void requestAuditApply(Listener<> listener, int64_t partyLordId, int64_t audit);
void requestPartyLordGovern(Listener<> listener, int64_t partyLordId, int64_t official);
void requestPartyOperate(Listener<> listener, int64_t operate, const std::string& declaration);
void requestPartySet(Listener<> listener, int64_t partyIcon, int64_t limit, int64_t level);
void requestKowtow(Listener<> listener, int64_t partyLordId, int64_t type);
void requestGetKowtowCoin(Listener<Request&> listener);
void requestPartyLordHero(Listener<> listener);
void requestPartyHeroList(Listener<> listener); ///< nobody calls it yet
/// Puts a hero into a camp slot, or with slot 0 calls it back from the slot `pos`.
void requestPartyHeroUp(Listener<Request&> listener, int64_t postion, int64_t heroId, int64_t pos);
void requestPartyHeroSkill(Listener<> listener, int64_t partyLordId, int64_t heroId);
void requestPartyContribute(Listener<Request&> listener, int64_t type);
void requestGivePartyPower(Listener<Request&> listener, int64_t lordId);
void requestGetPartyPower(Listener<Request&> listener, int64_t lordId);
void requestGetPartyTrends(Listener<Request&> listener, int64_t partyId);

void requestBeginGangCombat(Listener<> listener, int64_t combatId);
void requestCombatHp(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t group);
void requestEndGangCombat(Listener<> listener, Listener<int64_t> errorListener, int64_t result,
                          int64_t combatId, int64_t group, const Lives& enemy);
void requestGetRaidData(Listener<> listener, int64_t raidId);
void requestPrepareGangCombat(Listener<Request&> listener, int64_t combatId);
void requestGetCombatData(Listener<> listener, int64_t combatId);
void requestGetRaidRank(Listener<> listener, int64_t raidId);
void requestGetCombatRank(Listener<> listener, int64_t combatId);
void requestGetCombatRankAll(Listener<> listener, int64_t combatId);
void requestGetCombatRankAllHero(Listener<> listener, int64_t combatId, int64_t lordId);
void requestRefreshGangCombatBuff(Listener<Request&> listener, int64_t type);
void requestGetRewardApply(Listener<> listener, int64_t raidId);
/// State 1 applies for an item, in place of the old one, 0 withdraws.
void requestGangRewardApply(Listener<Request&> listener, int64_t raidId, int64_t type, int64_t item,
                            int64_t state, int64_t oldType, int64_t oldItem);
void requestMasterAllotReward(Listener<Request&> listener, int64_t type, int64_t item, int64_t lordId);
void requestGetRaidStatus(Listener<> listener);
void requestGetRaidAllotHis(Listener<> listener);
void requestOpenGangRaid(Listener<Request&> listener, int64_t sectionId, int64_t type);

void requestGetPartyCapture(Listener<> listener, int64_t captureId);
void requestBeginPartyCapture(Listener<> listener, int64_t captureId, int64_t captureIndex);
void requestEndPartyCapture(Listener<> listener, Listener<int64_t> errorListener, int64_t captureId,
                            int64_t captureIndex, int64_t star, const Lineup& heros);
void requestGetCaptureBoss(Listener<> listener);
void requestCallCaptureBoss(Listener<> listener, int64_t bossId);
void requestGetCaptureHeroList(Listener<> listener, int64_t bossId, int64_t employType);
void requestBeginCaptureBoss(Listener<> listener, int64_t bossId, const Lineup& heros);
void requestEndCaptureBoss(Listener<> listener, Listener<int64_t> errorListener, int64_t bossId, int64_t bossHp,
                           int64_t star, const Lineup& heros);
void requestResetCaptureBossCount(Listener<> listener, int64_t bossId);
void requestGetPartyBossRank(Listener<> listener, int64_t bossId);
void requestGetServerBossRank(Listener<> listener, int64_t bossId);
void requestGetPartySpeedRank(Listener<> listener, int64_t bossId);
void requestGetCaptureBossAward(Listener<> listener, int64_t bossId, int64_t index);
void requestGetCaptureBossAwardList(Listener<> listener);

/// What the player's state, which lives above this floor, adds to the requests.
struct Player {
    std::function<int64_t()> lordId;
    std::function<Lineup()> stageLineup;
    std::function<Lineup()> arenaLineup;
    /// The step of the newbie guide that waits to be recorded with an action; 0 for none.
    std::function<int64_t()> pendingGuideStep;
    /// Counts a guide step as done and gives the text that tells the server of all of them.
    std::function<std::string(int64_t step)> recordGuideStep;
};
/// Once, at the start of the program.
void setPlayer(Player player);

} // namespace ManagerRequest
