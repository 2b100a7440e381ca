#include "player/gangs/PartyBO.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/gangs/PartyCaptureBO.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double GiftPower = 2; ///< for either side of a gift

void toast(int words) {
    Doors::open("Toast", text("GangText", words));
}

GangMember* findMember(int64_t lordId) {
    for (GangMember& member : session<Gang>().lordList)
        if (member.lord.lordId == lordId) return &member;
    return nullptr;
}

void sortMembers() {
    auto& members = session<Gang>().lordList;
    std::stable_sort(members.begin(), members.end(), [](const GangMember& a, const GangMember& b) {
        return a.official != b.official ? a.official > b.official : a.lord.lordLevel > b.lord.lordLevel;
    });
}

void enterGang(int64_t partyId, const std::string& partyName) {
    session<Lord>().partyId = partyId;
    session<Lord>().partyName = partyName;
}

void leaveGang() {
    enterGang(0, "");
    PartyCaptureBO::leave();
    session<Gang>() = {};
}

/// What another answer tells of the gang stays.
void readGang(const Value& record) {
    Gang& gang = session<Gang>();
    gang.partyId = record["partyId"].toInt();
    gang.partyName = record["partyName"].toText();
    gang.partyIcon = record["partyIcon"].toInt(1);
    gang.partyExp = within<int64_t>(record["partyExp"], 0, INT64_MAX);
    gang.declaration = record["declaration"].toText();
    gang.limit = within<int>(record["limit"], 1, 3);
    gang.limitLevel = countOf(record["limitLevel"]);
    gang.gangAllActive = within<int64_t>(record["gangAllActive"], 0, INT64_MAX);
    gang.gangMyActive = within<int64_t>(record["gangMyActive"], 0, INT64_MAX);
    gang.contributeCount = countOf(record["contributeCount"]);
    gang.givePowerCount = countOf(record["givePowerCount"]);
    gang.getPowerCount = countOf(record["getPowerCount"]);
    gang.kowtowCount = countOf(record["kowtowCount"]);
    gang.kowtowCoin = amountOf(record["kowtowCoin"]);
    gang.lordList.clear();
    for (const Value& member : record["lordList"].items())
        if (member["lordId"]) gang.lordList.push_back(readGangMember(member));
    sortMembers();
    enterGang(gang.partyId, gang.partyName);
    NotificationData::notify(PartyApplyEvent);
}

void readGangs(Request& answer) {
    GangOffers& offers = session<GangOffers>();
    if (answer.param["partyId"].toInt() != 0) {
        offers.partySearch = readGangOffers(answer.data["partyList"]);
    } else if (answer.data["partyInfo"]) {
        readGang(answer.data["partyInfo"]);
    } else if (answer.data["partyList"]) {
        offers.partyList = readGangOffers(answer.data["partyList"]);
        // Offline nobody else remembers the gang that the player entered.
        if (GLOBAL_NETWORK_ON) leaveGang();
    }
}

void payCoins(double price, const std::string& reason) {
    BagBO::addBag(BAG_KIND_COIN, 0, -price);
    UserInfo::report("useCoin", {{"type", reason}, {"count", price}});
}

void payIngots(double price, const std::string& reason) {
    BagBO::addBag(BAG_KIND_INGOT, 0, -price);
    TKGame::onPurchase(reason, 1, price);
}

void createGang(Request& creation) {
    payIngots(GangDM::creatCost, text("TKText", 34));
    const Lord& lord = session<Lord>();
    int64_t partyId = creation.data["partyId"].toInt();
    GangMember founder{.lord = {lord.lordId, lord.nick, lord.portrait, lord.level},
                       .official = OFFICIAL_MASTER};
    session<Gang>() = {.partyId = partyId,
                       .partyName = creation.param["partyName"].toText(),
                       .partyIcon = creation.param["partyIcon"].toInt(1),
                       .lordList = {founder}};
    enterGang(partyId, session<Gang>().partyName);
    UserInfo::report("creatGang", {{"gangId", partyId}, {"gangName", session<Lord>().partyName}});
    NotificationData::notify(GangCreatedEvent);
}

/// Where anyone may join, the player is a member at once, and sends no words with it; else officers decide.
void applyToGang(Request& application) {
    int64_t partyId = application.data["partyId"].toInt();
    if (partyId <= 0) return;
    std::string name;
    for (const auto* list : {&session<GangOffers>().partyList, &session<GangOffers>().partySearch})
        for (const GangOffer& offer : *list)
            if (offer.partyId == partyId) name = offer.partyName;
    if (application.data["partyInfo"]) readGang(application.data["partyInfo"]);
    enterGang(partyId, name);
    if (application.param["applyDesc"].text().empty())
        UserInfo::report("joinGang", {{"gangId", partyId}, {"gangName", name}});
}

void readApplicants(Request& answer) {
    auto& applicants = session<Gang>().applicants;
    applicants.clear();
    for (const Value& record : answer.data["lordList"].items())
        if (record["lordId"])
            applicants.push_back(
                {readGangLord(record), record["applyDate"].toText(), record["applyDesc"].toText()});
    NotificationData::notify(PartyApplyEvent);
}

void decideApplication(Request& decision) {
    constexpr int Accept = 1;
    auto& applicants = session<Gang>().applicants;
    auto applicant = std::find_if(applicants.begin(), applicants.end(), [&decision](const GangApplicant& each) {
        return decision.param["partyLordId"] == each.lord.lordId;
    });
    if (applicant == applicants.end()) return;
    TKGame::onEvnt("joinGang", Value::record({{"uid", applicant->lord.lordId},
                                              {"gangId", session<Lord>().partyId},
                                              {"gangName", session<Lord>().partyName}}));
    if (decision.param["audit"] == Accept) {
        session<Gang>().lordList.push_back({.lord = applicant->lord});
        sortMembers();
    }
    applicants.erase(applicant);
    NotificationData::notify(PartyApplyEvent);
}

void govern(Request& decision) {
    int64_t lordId = decision.param["partyLordId"].toInt();
    int official = within<int>(decision.param["official"], OFFICIAL_NONE, OFFICIAL_MASTER);
    if (official == OFFICIAL_NONE)
        std::erase_if(session<Gang>().lordList,
                      [lordId](const GangMember& member) { return member.lord.lordId == lordId; });
    GangMember* me = findMember(session<Lord>().lordId);
    if (official == OFFICIAL_MASTER && me) me->official = OFFICIAL_MEMBER;
    if (GangMember* member = findMember(lordId)) member->official = official;
    sortMembers();
    NotificationData::notify(PartyApplyEvent);
}

void operate(Request& operation) {
    if (operation.param["operate"] != ManagerRequest::PARTY_DECLARE) return leaveGang();
    session<Gang>().declaration = operation.param["declaration"].toText();
}

void changeSettings(Request& settings) {
    Gang& gang = session<Gang>();
    gang.partyIcon = settings.param["partyIcon"].toInt();
    gang.limit = within<int>(settings.param["limit"], 1, 3);
    gang.limitLevel = countOf(settings.param["level"]);
}

void worship(Request& request) {
    GangDM::Worship kind = GangDM::getWorship(countOf(request.param["type"]));
    Gang& gang = session<Gang>();
    gang.kowtowCount = std::max(0, gang.kowtowCount - 1);
    const std::string& reason = text("TKText", 2);
    if (kind.coin > 0) payCoins(kind.coin, reason);
    if (kind.ingot > 0) payIngots(kind.ingot, reason);
    BagBO::addBag(BAG_KIND_ACTION, 0, static_cast<double>(kind.power));
    UserInfo::report("gangKowtow", {{"type", request.param["type"]}});
    UserInfo::report("addPower", {{"type", reason}, {"count", kind.power}});
}

void collectWorship(Request& answer) {
    session<Gang>().kowtowCoin = 0;
    double coins = amountOf(answer.data["coin"]);
    BagBO::addBag(BAG_KIND_COIN, 0, coins);
    UserInfo::report("getCoin", {{"type", text("TKText", 2)}, {"count", coins}});
}

void bookGivenPower(Request& gift) {
    if (!gift.granted()) return gift.askAnew();
    ++session<Gang>().givePowerCount;
    if (GangMember* member = findMember(gift.param["lordId"].toInt())) member->givenPower = true;
    toast(169);
    BagBO::addBag(BAG_KIND_ACTION, 0, GiftPower);
    PartyCaptureBO::trigger(gift.data["captureId"].toInt(), "givePower");
}

void bookTakenPower(Request& gift) {
    if (!BagBO::isClaimed(gift)) return;
    ++session<Gang>().getPowerCount;
    if (GangMember* member = findMember(gift.param["lordId"].toInt())) member->power = 0;
    toast(170);
    BagBO::addBag(BAG_KIND_ACTION, 0, GiftPower);
}

void bookContribution(Request& request) {
    if (!request.granted()) {
        toast(175);
        return request.askAnew();
    }
    GangDM::Contribute contribute = GangDM::getContribute(countOf(request.param["type"]));
    ++session<Gang>().contributeCount;
    if (const Value& exp = request.data["partyExp"])
        session<Gang>().partyExp = within<int64_t>(exp, 0, INT64_MAX);
    if (GangMember* me = findMember(session<Lord>().lordId))
        me->contribute += static_cast<double>(contribute.partyExp);
    BagBO::addBag(BAG_KIND_ACTION, 0, static_cast<double>(contribute.power));
    BagBO::grant(contribute.awards);
    (contribute.inCoins ? payCoins : payIngots)(contribute.cost, text("TKText", 54));
    PartyCaptureBO::trigger(request.data["captureId"].toInt(), "contribute");
}

void readTrends(Request& answer) {
    auto& trends = session<Gang>().trends;
    trends.clear();
    for (const Value& entry : answer.data["list"].items())
        trends.push_back(
            {entry["time"].toText(), GangDM::getTrends(countOf(entry["type"]), entry["params"].items())});
    // Of two numbers the longer one is greater; dates have one length.
    std::stable_sort(trends.begin(), trends.end(), [](const GangTrend& a, const GangTrend& b) {
        return a.time.size() != b.time.size() ? a.time.size() > b.time.size() : a.time > b.time;
    });
}

} // namespace

void PartyBO::connect() {
    Request::onAnswer("getPartyList", readGangs);
    Request::onAnswer("partyCreate", createGang);
    Request::onAnswer("partyApply", applyToGang);
    Request::onAnswer("getPartyApplyList", readApplicants);
    Request::onAnswer("auditApply", decideApplication);
    Request::onAnswer("partyLordGovern", govern);
    Request::onAnswer("partyOperate", operate);
    Request::onAnswer("partySet", changeSettings);
    Request::onAnswer("kowtow", worship);
    Request::onAnswer("getKowtowCoin", collectWorship);
    Request::onAnswer("givePartyPower", bookGivenPower);
    Request::onAnswer("getPartyPower", bookTakenPower);
    Request::onAnswer("partyContribute", bookContribution);
    Request::onAnswer("getPartyTrends", readTrends);
    for (const char* request : {"partyCreate", "partyApply", "partyLordGovern", "partyOperate", "partySet",
                                "kowtow", "givePartyPower", "getPartyPower", "partyContribute"})
        Request::onRefusal(request, {{"getPartyList", {0}}});
    // Another officer has decided, perhaps: then there is a new member.
    Request::onRefusal("auditApply", {{"getPartyList", {0}}, {"getPartyApplyList"}});
}

GangOffice PartyBO::getOfficial(int64_t lordId) {
    const GangMember* member = findMember(lordId);
    return member ? static_cast<GangOffice>(member->official) : OFFICIAL_NONE;
}

GangOffice PartyBO::getMyOfficial() {
    return getOfficial(session<Lord>().lordId);
}

std::string PartyBO::getMasterNick() {
    for (const GangMember& member : session<Gang>().lordList)
        if (member.official == OFFICIAL_MASTER) return member.lord.lordName;
    return "";
}

void PartyBO::givePower(int64_t lordId, Listener<> done) {
    if (getGivePowerLeft() <= 0) return toast(185);
    ManagerRequest::requestGivePartyPower(whenGranted(std::move(done)), lordId);
}

void PartyBO::getPower(int64_t lordId, Listener<> done) {
    if (getGetPowerLeft() <= 0) return toast(186);
    ManagerRequest::requestGetPartyPower(whenGranted(std::move(done)), lordId);
}

int PartyBO::getGivePowerLeft() {
    return std::max(0, VipDM::privilege("givePower") - session<Gang>().givePowerCount);
}

int PartyBO::getGetPowerLeft() {
    return std::max(0, VipDM::privilege("getPower") - session<Gang>().getPowerCount);
}

void PartyBO::partyContribute(int type, Listener<> done) {
    ManagerRequest::requestPartyContribute(whenGranted(std::move(done)), type);
}

void PartyBO::getPartyTrends(Listener<> done) {
    ManagerRequest::requestGetPartyTrends(std::move(done), session<Lord>().partyId);
}
