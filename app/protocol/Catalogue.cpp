/*
 * Turns a compact table of request descriptions into searchable records, and answers requests from
 * shipped JSON when there is no server. The rows are plain constants; `readRows` splits their
 * parameter text, unpacks the trait bits and sorts the result by name. `all` does this once and
 * keeps the list for the rest of the program, and `find` searches it by halving, so it relies on
 * that sort. The record that `find` hands out then serves `cannedAnswer`, which builds file names
 * from the values of the parameters in their listed order. A new row may stand anywhere in the
 * table.
 */
#include "protocol/Catalogue.h"

#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <stdexcept>

namespace {

// A bit for each trait, so that a row can join several with `|`. The enum is unscoped, which lets
// the result go into the int field without a cast.
enum Trait : int { Bare = 1, InertOffline = 2, OnceOffline = 4 };

/// Parameters in order; ":text" and ":aside" behind one give its form.
struct Row {
    // Must be unique and exact, since `find` compares it byte by byte, case included. Pointers to
    // literals keep `Row` usable in a constexpr table; `readRows` copies them into strings.
    const char* name;
    // The order matters beyond the wire: `cannedAnswer` appends the values to the file name in
    // this order and takes the first parameter as the row id for "rowOf". Reordering them makes it
    // look for other files.
    const char* parameters = "";
    int traits = 0;
    const char* member = "";
    // Empty stands for the request's own name, which `readRows` fills in. Case counts on file
    // systems that tell it apart, so "GetNames" and "getNames" aren't interchangeable there.
    const char* file = "";
};

// clang-format off
constexpr Row Rows[] = {
    {"doLogin", "plat accountId passwd version baseVersion deviceNo", 0, "", "userLogin"},
    {"doRegister", "plat accountId passwd version baseVersion deviceNo", 0, "", "userRegister"},
    {"beginGame", "serverId keyId token deviceNo curVersion"},
    {"createRole", "nick portrait"},
    {"getNames", "", 0, "", "GetNames"},
    {"roleLogin"},
    {"getTime", "version"},
    {"doQuartz"},
    {"getDoubleFunc"},
    {"sendClientMsg", "lordId version plat definition msgData"},
    {"convertCode", "code"},
    {"newState", "newState"},
    {"skipGuide"},
    {"taskStep", "taskId"},

    {"lordData", "", OnceOffline},
    {"updateNick", "nick"},
    {"updatePortrait", "portrait"},
    {"getVipAward"},
    {"getRecharge", "", OnceOffline},
    {"getIngotBuyInfo", "", 0, "ingotBuyInfo"},
    {"ingotBuy", "type", 0, "ingotBuyInfo"},

    {"getHeroList", "type", OnceOffline, "heroList"},
    {"getHeros", "", 0, "heros"},
    {"promoteHero", "heroId starStep"},
    {"composeHero", "heroId"},
    {"upgradeSkill", "heroId index"},
    {"buySkillPt"},
    {"getSkillPt"},
    {"fosterHero", "heroId fosterId type"},
    {"destinyHero", "heroId count"},
    {"destinySeed"},
    {"doLottery", "kind type cost:aside"},
    {"getLotteryInfo"},
    {"hotHero"},
    {"doHotHero"},
    {"getEmployHero", "type"},
    {"employHero", "partyLordId heroId type", InertOffline},
    {"employHeroList"},

    {"getBag", "", OnceOffline, "bag"},
    {"sellItem", "sells"},
    {"useItem", "heroId itemId itemCount"},
    {"useBox", "itemId count"},
    {"usePowerItem", "itemId"},
    {"getItemCount", "type id"},
    {"composeMeta", "metaId"},
    {"promoteEquip", "heroId"},
    {"upgradeEquip", "heroId index"},
    {"upgradeSuperEquip", "heroId"},
    {"refineEquip", "heroId equipType items:text"},
    {"refineSuperEquip", "heroId items:text"},
    {"imbueEquip", "heroId equipType lockIndex:text"},
    {"imbueSuperEquip", "heroId lockIndex:text"},
    {"acceptImbue", "", Bare},
    {"acceptSuperEquipImbue", "", Bare},

    {"getHeroGem"},
    {"gemNpcInfo"},
    {"gemNpcSeek", "type"},
    {"gemConvert", "meta"},
    {"gemMade", "moldId"},
    {"gemEquiped", "equiped keyId"},
    {"gemUpgradeStar", "keyId equiped"},
    {"gemUpgradeQuality", "keyId equiped gemIds"},

    {"getShop", "type"},
    {"refreshShop", "type"},
    {"buyInShop", "type index"},
    {"getMails", "", OnceOffline},
    {"mailInfo", "key", 0, "", "MailInfo"},
    {"mailAward", "key", 0, "", "MailAward"},
    {"mailDel", "key", 0, "", "MailDel"},
    {"getChatList"},
    {"sendChat", "data ingot:aside"},
    {"getChatBlack", "", InertOffline},
    {"setChatBlack", "lordId type player:aside", InertOffline},
    {"fameRankTop"},
    {"fameRankAll"},
    {"fameRankPraise", "type lordId"},
    {"fameRankMessage", "type message"},

    {"getDayActive", "", 0, "dayActives"},
    {"dayActiveAward", "activeId"},
    {"getAllTask", "", OnceOffline, "taskInfos"},
    {"taskAward", "taskId", 0, "taskAward"},
    {"getAchievement", "kind", OnceOffline},
    {"getAchievementStatus"},
    {"getAchievementSchedule", "type"},
    {"getAchievementReward", "id index"},
    {"getAchievementFifth", "type"},
    {"getActivityInfo", "", OnceOffline},
    {"activityContent", "", OnceOffline},
    {"getActivityAward", "activityId order"},
    {"exchangeGift", "festivalId id"},
    {"getFundData", "", OnceOffline},
    {"buyFund", "type"},
    {"getFundReward", "fundId"},
    {"getSevenData", "", OnceOffline},
    {"getSevenAward", "day"},
    {"getCornucopiaData", "", OnceOffline},
    {"buyCornucopia", "type"},
    {"getCornucopiaAward", "id"},
    {"get7DaysActivity"},
    {"get7DaysActivityDetail", "day", OnceOffline},
    {"get7DaysActivityReward", "id"},
    {"christmasData", "", OnceOffline},
    {"buyChristmasGift", "id"},
    {"getFirstTopup", "", OnceOffline},
    {"getSign", "", OnceOffline},
    {"doSign"},
    {"reSign", "dayth"},

    {"getCombats", "", OnceOffline, "combats"},
    {"beginCombat", "combatId"},
    {"endCombat", "combatId star heros:text"},
    {"wipeCombat", "combatId wipeCount"},
    {"getElites", "", OnceOffline, "elites"},
    {"beginElite", "combatId"},
    {"endElite", "combatId star heros:text"},
    {"wipeElite", "combatId wipeCount"},
    {"resetElite", "combatId"},
    {"getPurgatories", "", OnceOffline, "purgatories"},
    {"beginPurgatory", "combatId"},
    {"endPurgatory", "combatId star heros:text"},
    {"wipePurgatory", "combatId wipeCount"},
    {"resetPurgatory", "combatId"},
    {"getCombatAward", "type id"},
    {"triggerList", "", OnceOffline},
    {"triggerDetail", "keyId", OnceOffline},
    {"triggerAccept", "keyId accept index"},
    {"triggerEvent", "module param"},

    {"getJJC", "", OnceOffline},
    {"getJJCRival", "type"},
    {"getRivalHeros", "rivalLordId mold"},
    {"beginJJC", "rivalLordId mold rank heros:text"},
    {"endJJC", "rivalLordId mold star jjcData:text uuid"},
    {"JJCHero", "jjcHero tactic"},
    {"JJCRecord"},
    {"JJCRecordList"},
    {"JJCbuy"},
    {"JJCreset"},
    {"getRival"},
    {"battleData", "keyId"},
    {"ringInfo", "", OnceOffline},
    {"ringPart", "", OnceOffline},
    {"ringChoose", "ringId heros:text"},
    {"chooseRing", "ringId heros:text"},
    {"beginRing", "heroId enemyHeroId"},
    {"endRing", "star grid heroId heroHp hpPercent enemyGrid enemyHeroId enemyHp msgData"},
    {"getBuff", "type"},
    {"getNewBuff", "type params"},

    {"getBaguaData"},
    {"beginBagua", "trialId"},
    {"endBagua", "trialId star heros"},
    {"getGround", "", 0, "", "GetGround"},
    {"beginGround", "groundId"},
    {"endGround", "groundId score heros:text"},
    {"getGroundRank", "groundId"},
    {"getGroundHeros", "groundId lordId"},
    {"getTowerInfo"},
    {"battleTower", "towerId"},
    {"beginTower", "towerId"},
    {"endTower", "towerId star employ:text grids:text enemyGrids:text heros:text enemy:text"},
    {"towerHero"},
    {"boxTower", "towerId"},
    {"resetTower"},
    {"towerRecord"},
    {"getManors", "", OnceOffline},
    {"beginManor", "manorId"},
    {"endManor", "manorId star heros"},
    {"manorPatrol", "manorId heroId patrolPeriod patrolType"},
    {"getPatrol", "manorId"},
    {"patrolAward", "manorId"},

    {"getMyTreasures", "", OnceOffline},
    {"getTreasureById", "treasureId"},
    {"findTreasure", "", InertOffline},
    {"getTreasureHeroRecord", "treasureId position"},
    {"beginTreasure", "position"},
    {"endTreasure", "position isLast star employ:text grids:text enemyGrids:text heros:text enemy:text "
                    "msgData:text uuid"},
    {"garrison", "treasureId heros:text tactic:text", 0, "", "Garrison"},
    {"changeTreasureLineup", "treasureId position heros:text tactic:text"},
    {"retreatTreasure", "treasureId"},
    {"noteOre", "treasureId"},
    {"hasNewDefend"},
    {"getTreasureDefendRecords"},

    {"partyCreate", "partyName partyIcon"},
    {"getPartyList", "partyId"},
    {"partyApply", "partyId applyDesc"},
    {"getPartyApplyList"},
    {"auditApply", "partyLordId audit", InertOffline},
    {"partyLordGovern", "partyLordId official", InertOffline},
    {"partyOperate", "operate declaration"},
    {"partySet", "partyIcon limit level"},
    {"getKowtow"},
    {"kowtow", "partyLordId type"},
    {"getKowtowCoin"},
    {"partyLordHero"},
    {"partyHeroList"},
    {"partyHeroUp", "postion heroId pos:aside", InertOffline},
    {"partyHeroSkill", "partyLordId heroId"},
    {"partyContribute", "type", 0, "", "PartyContribute"},
    {"givePartyPower", "lordId"},
    {"getPartyPower", "lordId"},
    {"getPartyTrends", "partyId"},

    {"getRaidStatus", "", 0, "data", "GetRaidStatus"},
    {"openGangRaid", "raidId type"},
    {"getRaidData", "raidId", 0, "", "GetRaidData"},
    {"getCombatData", "combatId"},
    {"prepareGangCombat", "combatId"},
    {"beginGangCombat", "combatId", InertOffline},
    {"combatHp", "combatId group"},
    {"endGangCombat", "result combatId group enemy"},
    {"getCombatRank", "combatId"},
    {"getCombatRankAll", "combatId"},
    {"getCombatRankAllHero", "combatId lordId"},
    {"getRaidRank", "raidId"},
    {"refreshGangCombatBuff"},
    {"getRewardApply", "raidId"},
    {"rewardApply", "raidId type item state oldType:aside oldItem:aside", 0, "", "gangRewardApply"},
    {"masterAllotReward", "type item lordId"},
    {"getRaidAllotHis", "", 0, "", "GetRaidAllotHis"},

    {"getPartyCapture", "captureId"},
    {"getPartyCaptureRecord", "captureId"},
    {"beginPartyCapture", "captureId captureIndex"},
    {"endPartyCapture", "captureId captureIndex star heros"},
    {"getCaptureBoss"},
    {"callCaptureBoss", "bossId"},
    {"getCaptureHeroList", "bossId"},
    {"beginCaptureBoss", "bossId heros"},
    {"endCaptureBoss", "bossId bossHp star heros"},
    {"resetCaptureBossCount", "bossId"},
    {"getPartyBossRank", "bossId"},
    {"getServerBossRank", "bossId"},
    {"getPartySpeedRank", "bossId"},
    {"getCaptureBossAwardList"},
    {"getCaptureBossAward", "bossId index"},
};
// clang-format on

std::vector<RequestKind::Parameter> readParameters(std::string_view text) {
    // Words are parted by exactly one space; a second space in a row would add a parameter with an
    // empty name. Empty text gives an empty list.
    std::vector<RequestKind::Parameter> parameters;
    while (!text.empty()) {
        // The last word has no space behind it, so `find` gives npos and the end of the text is
        // taken instead. For "kind type cost:aside" the ends are 4, 4 and 10.
        size_t end = std::min(text.find(' '), text.size());
        std::string_view word = text.substr(0, end);
        size_t colon = std::min(word.find(':'), word.size());
        // Without a colon this starts at the word's end and is empty, which means Plain.
        // Unclamped, npos would make `substr` throw. "cost:aside" has its colon at 4, giving the
        // name "cost" and the form ":aside". Any other text behind the colon is dropped and also
        // counts as Plain.
        std::string_view form = word.substr(colon);
        parameters.push_back({std::string(word.substr(0, colon)), form == ":text"    ? Form::Text
                                                                  : form == ":aside" ? Form::Aside
                                                                                     : Form::Plain});
        // Skips the word and its space. The last word has no space, so the step is cut to what is
        // left: 10 instead of 11 for "cost:aside". Removing more than the view holds would be
        // undefined.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parameters;
}

std::vector<RequestKind> readRows() {
    std::vector<RequestKind> kinds;
    // The designated initialisers have to follow the order in which `RequestKind` declares its
    // members, so moving a member there means moving it here too.
    for (const Row& row : Rows)
        kinds.push_back({.name = row.name,
                         .parameters = readParameters(row.parameters),
                         .member = row.member,
                         .bare = (row.traits & Bare) != 0,
                         .inertOffline = (row.traits & InertOffline) != 0,
                         .onceOffline = (row.traits & OnceOffline) != 0,
                         .file = *row.file ? row.file : row.name});
    // The rows are grouped by topic, but the binary search in `find` needs them by name. This
    // order and the comparison there must stay the same. Capitals sort before small letters, so
    // "JJCHero" comes ahead of "acceptImbue".
    std::sort(kinds.begin(), kinds.end(),
              [](const RequestKind& a, const RequestKind& b) { return a.name < b.name; });
    return kinds;
}

} // namespace

const std::vector<RequestKind>& Catalogue::all() {
    // Built at the first call, so it is ready even for code that runs while other globals are
    // being set up. It never changes afterwards, and references from `find` stay valid until the
    // program ends.
    static const std::vector<RequestKind> kinds = readRows();
    return kinds;
}

const RequestKind& Catalogue::find(std::string_view name) {
    // Gives the first name that isn't less than the wanted one, which needn't be equal to it.
    auto kind = std::lower_bound(all().begin(), all().end(), name,
                                 [](const RequestKind& each, std::string_view n) { return each.name < n; });
    // An unknown name lands on its next neighbour or on the end: "getBags" would stop at
    // "getBaguaData". The end has to be tested first, because it can't be dereferenced.
    if (kind == all().end() || kind->name != name)
        throw std::logic_error("There is no request \"" + std::string(name) + "\"");
    return *kind;
}

// Looks from the general file to the most specific one and keeps the last that exists.
Value RequestKind::cannedAnswer(const Value& param) const {
    // Uses `file`, not `name`: "doLogin" starts from "data/userLogin.json".
    std::string path = "data/" + file;
    std::optional<std::string> json = Files::read(path + ".json");
    for (const Parameter& parameter : parameters) {
        const Value& value = param[parameter.name];
        // Only an unbroken run of integers from the first parameter on forms the name. Going on
        // after a gap would put a later value in the place of an earlier one: with heroId 7, no
        // fosterId and type 1, "fosterHero.7.1" would look like fosterId 1.
        if (!value.isInt()) break;
        path += "." + value.toText();
        // The path grows even when a file is missing, so "doLottery.1.2.json" is found without a
        // "doLottery.1.json". If neither exists, the general answer stays.
        if (auto closer = Files::read(path + ".json")) json = std::move(closer);
    }
    Value answer = json ? Value::parse(*json) : Value();
    // The table row replaces the whole answer, so anything beside "rowOf" in the file is lost.
    // Such a file suits only a request that has a parameter, as the first one supplies the id:
    // "taskAward" with taskId 5 would answer with row 5.
    if (Value table = answer["rowOf"])
        answer = DataBase::table(table.text()).byId(param[parameters[0].name]).record();
    // Without a server the device's clock is the game's.
    if (name == "getTime") answer.set("time", Clock::now());
    return answer;
}
