#include "server/rules/gangs/GangRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/bots/Gangs.h"
#include "server/rules/Deeds.h"
#include "server/rules/Mails.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/GangLife.h"
#include "server/rules/gangs/OwnGang.h"

namespace {

Value offers(World& world) {
    Value& standing = world.answer("getPartyList");
    if (!hasBots(world) || standing["partyInfo"]) return standing["partyList"];
    Value all = Gangs::offers();
    for (const Value& gang : OwnGang::founded(world).items()) all.push(gang);
    return all;
}

/// Companions' days count from when they were last seen.
void tellVisits(World& world) {
    constexpr int64_t Remembered = 3;
    for (Value member : OwnGang::record(world)["lordList"].items()) {
        if (!member["seen"]) continue;
        int64_t days = Calendar::daysBetween(member["seen"].toInt(), Clock::now());
        member.set("lastLogin", days);
        if (days >= Remembered) member.set("threeActive", 0);
    }
}

/// The lord's own gang; else all gangs, or one of them by its id.
Value listGangs(World& world, const Value& param) {
    if (param["partyId"] == 0) {
        if (Value self = OwnGang::self(world))
            self.set("lordLevel", world.lord()["level"])
                .set("lordName", world.lord()["nick"])
                .set("lordIcon", world.lord()["portrait"]);
        tellVisits(world);
        return OwnGang::record(world) ? Value() : Value::record({{"partyList", offers(world)}});
    }
    Value found = findEntry(offers(world), "partyId", param["partyId"]);
    return Value::record({{"partyList", found ? Value::list({found}) : Value::list()}});
}

Value newGang(const Value& id, const Value& name, const Value& icon) {
    Value gang = Value::record({{"partyId", id}, {"partyName", name}, {"partyIcon", icon}, {"partyExp", 0}});
    gang.set("limit", Gangs::Anyone).set("limitLevel", 18).set("declaration", "").set("kowtowCoin", 0);
    return gang.set("gangAllActive", 0).set("gangMyActive", 0).set("lordList", Value::list());
}

/// Whoever leaves a gang stays alone for a day.
bool leftToday(World& world) {
    return Clock::now() < world.notes()["gangLeft"].toInt() + Calendar::Day;
}

Value applyToGang(World& world, const Value& param) {
    if (OwnGang::record(world)) return InGangAlready;
    if (leftToday(world)) return LeftGangToday;
    Value offer = findEntry(offers(world), "partyId", param["partyId"]);
    if (!offer) return NoSuchGang;
    if (world.lord()["level"].toInt() < offer["limitLevel"].toInt()) return LordLevelTooLow;
    if (offer["limit"] == Gangs::Nobody) return GangClosed;
    if (offer["num"].toInt() >= GangDM::MAX_MEMBERS) return GangFull;
    if (offer["limit"] == Gangs::WhomOfficersAccept) {
        world.notes().set("application",
                          Value::record({{"partyId", param["partyId"]}, {"time", Clock::now()}}));
        return Value::record({{"partyId", 0}});
    }
    joinGang(world, param["partyId"], Clock::now());
    return Value::record({{"partyId", offer["partyId"]}});
}

Value createGang(World& world, const Value& param) {
    constexpr int64_t FirstId = 2000;
    if (OwnGang::record(world)) return InGangAlready;
    if (leftToday(world)) return LeftGangToday;
    if (findEntry(offers(world), "partyName", param["partyName"])) return GangNameTaken;
    if (!world.pay(ITEM_TYPE_INGOT, 0, GangDM::creatCost)) return TooFewIngots;
    world.count(Deeds::GangFounded);
    Value gang = newGang(FirstId + nextNumber(world, "founded"), param["partyName"], param["partyIcon"]);
    OwnGang::enter(world, gang);
    listIn(gang, "lordList").push(OwnGang::asMember(world, OFFICIAL_MASTER));
    return Value::record({{"partyId", gang["partyId"]}});
}

Value decideApplication(World& world, const Value& param) {
    constexpr int Accept = 1;
    Value applicants = world.answer("getPartyApplyList")["lordList"],
          applicant = findEntry(applicants, "lordId", param["partyLordId"]);
    if (OwnGang::self(world)["official"].toInt() < OFFICIAL_ELDER) return NoRights;
    if (!applicant) return NoApplication;
    if (param["audit"] == Accept) {
        if (OwnGang::isFull(world)) return GangFull;
        acceptApplicant(world, applicant, Clock::now());
    }
    removeEntry(applicants, "lordId", param["partyLordId"]);
    return {};
}

Value govern(World& world, const Value& param) {
    Value me = OwnGang::self(world), other = OwnGang::member(world, param["partyLordId"]);
    const Value& official = param["official"];
    bool expelled = official == OFFICIAL_NONE;
    // An elder can only expel, and only plain members.
    bool may = me["official"] == OFFICIAL_MASTER ||
               (expelled && me["official"] == OFFICIAL_ELDER && other["official"] == OFFICIAL_MEMBER);
    if (!other || other["lordId"] == me["lordId"] || !may) return NoRights;
    if (official == OFFICIAL_MASTER) me.set("official", OFFICIAL_MEMBER);
    other.set("official", official);
    OwnGang::News news = official == OFFICIAL_MASTER  ? OwnGang::MasterMade
                         : official == OFFICIAL_ELDER ? OwnGang::ElderMade
                                                      : OwnGang::Left;
    if (official != OFFICIAL_MEMBER) OwnGang::tell(world, news, other["lordName"], Clock::now());
    if (!expelled) return {};
    leaveCamp(world, param["partyLordId"]);
    removeEntry(OwnGang::record(world)["lordList"], "lordId", param["partyLordId"]);
    return {};
}

/// The lord's heroes bring home what they have earned.
void leaveGang(World& world) {
    Value name = world.lord()["partyName"];
    if (double coins = closeCamp(world); coins > 0)
        sendMail(world, MailKind::GuardsPaid, Value::list({Value::list({ITEM_TYPE_COIN, 0, coins})}),
                 Value::list({coins}));
    OwnGang::leave(world);
    world.notes().set("gangLeft", Clock::now());
    sendMail(world, MailKind::GangLeft, Value::list(), Value::list({name}));
}

Value operate(World& world, const Value& param) {
    enum Operation { Leave = 1, Dismiss = 2, Declare = 3 };
    Value gang = OwnGang::record(world);
    const Value& official = OwnGang::self(world)["official"];
    if (!gang) return NoGang;
    if (param["operate"] == Declare) {
        if (official.toInt() < OFFICIAL_ELDER) return NoRights;
        return gang.set("declaration", param["declaration"]), Value();
    }
    if (param["operate"] == Dismiss) {
        if (official != OFFICIAL_MASTER) return NoRights;
        gang.set("lordList", Value::list());
    }
    leaveGang(world);
    return Value::record();
}

Value changeSettings(World& world, const Value& param) {
    Value gang = OwnGang::record(world);
    if (OwnGang::self(world)["official"].toInt() < OFFICIAL_ELDER) return NoRights;
    gang.set("partyIcon", param["partyIcon"]).set("limit", param["limit"]).set("limitLevel", param["level"]);
    return {};
}

} // namespace

RuleTable gangRules() {
    return {
        {"getPartyList", listGangs, {"partyId"}},
        {"partyApply", applyToGang, {"partyId"}},
        {"partyCreate", createGang, {{"partyName", Needed::Text}, "partyIcon"}},
        {"auditApply", decideApplication, {"partyLordId", "audit"}},
        {"partyLordGovern", govern, {"partyLordId", {"official", OFFICIAL_NONE, OFFICIAL_MASTER}}},
        {"partyOperate", operate, {"operate", {"declaration", Needed::Text}}},
        {"partySet", changeSettings, {"partyIcon", "limit", "level"}},
    };
}

void joinGang(World& world, const Value& partyId, int64_t time) {
    constexpr int64_t LastSeen = 2 * Calendar::Day;
    Value offer = findEntry(offers(world), "partyId", partyId);
    Value gang = newGang(partyId, offer["partyName"], offer["partyIcon"]), members = gang["lordList"];
    for (const char* field : {"limit", "limitLevel", "declaration"}) gang.set(field, offer[field]);
    if (const Gangs::Gang* known = Gangs::find(partyId)) {
        constexpr size_t Elders = 3;
        gang.set("partyExp", known->exp).set("gangAllActive", known->exp / 3);
        for (const Lords::Lord& lord : Gangs::members(*known)) {
            int official = members.size() == 0        ? OFFICIAL_MASTER
                           : members.size() <= Elders ? OFFICIAL_ELDER
                                                      : OFFICIAL_MEMBER;
            members.push(OwnGang::asMember(lord, official, time - LastSeen).set("contribute", lord.level * 60));
        }
    }
    bool isNew = !world.notes()["gangs"][partyId.toText()];
    OwnGang::enter(world, gang);
    // Whoever comes finds it in the middle of its life.
    if (isNew && hasBots(world)) passGangTime(world, time - LastSeen, time);
    Value companions = OwnGang::record(world)["lordList"];
    for (Value companion : companions.items()) companion.set("power", 0);
    companions.push(OwnGang::asMember(world, OFFICIAL_MEMBER));
    OwnGang::tell(world, OwnGang::Joined, world.lord()["nick"], time);
}

void acceptApplicant(World& world, const Value& applicant, int64_t time) {
    Value member = applicant.copy().set("official", OFFICIAL_MEMBER);
    if (Lords::isOne(applicant["lordId"]))
        member = OwnGang::asMember(Lords::find(applicant["lordId"]), OFFICIAL_MEMBER, time);
    listIn(OwnGang::record(world), "lordList").push(member);
    OwnGang::tell(world, OwnGang::Joined, applicant["lordName"], time);
}
