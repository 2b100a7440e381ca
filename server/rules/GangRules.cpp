#include "server/rules/GangRules.h"

#include "gamedata/items/BagKind.h"
#include "protocol/Catalogue.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

enum Refusal : int {
    WrongParameter = 202,
    TooFewCoins = 210,
    TooFewIngots = 229,
    InGangAlready = 252,
    NoRights = 253,
    NoApplication = 256,
    NoWorshipLeft = 260,
    NoTriesLeft = 265,
    NoGang = 268,
    NoVigor = 341,
    NoGift = 342,
};

Value gang(World& world) {
    return world.answer("getPartyList")["partyInfo"];
}

Value member(World& world, const Value& lordId) {
    return findEntry(gang(world)["lordList"], "lordId", lordId);
}

void raise(Value record, const char* field, int64_t by = 1) {
    record.set(field, record[field].toInt() + by);
}

void removeEntry(Value list, const char* field, const Value& value) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i][field] == value) return list.removeItem(i);
}

/// The lord as a member, in whatever office.
Value asMember(World& world, int official) {
    const Value& lord = world.lord();
    Value record = Value::record({{"lordId", lord["lordId"]}, {"lordName", lord["nick"]}});
    return record.set("lordIcon", lord["portrait"]).set("lordLevel", lord["level"]).set("official", official);
}

Value newGang(int64_t id, const Value& name, const Value& icon, const Value& members) {
    Value record = Value::record({{"partyId", id}, {"partyName", name}, {"partyIcon", icon}, {"limit", 1}});
    record.set("limitLevel", 18).set("declaration", "").set("partyExp", 0).set("kowtowCoin", 0);
    return record.set("kowtowCount", 3).set("lordList", members);
}

/// All gangs for whoever is in none, or one of them by its id.
Value listGangs(World& world, const Value& param) {
    if (param["partyId"] == 0) return {};
    Value found = findEntry(world.answer("getPartyList")["partyList"], "partyId", param["partyId"]);
    return Value::record({{"partyList", found ? Value::list({found}) : Value::list()}});
}

Value applyToGang(World& world, const Value& param) {
    constexpr int Anyone = 1;
    if (world.lord()["partyId"].toInt() > 0) return InGangAlready;
    Value offer = findEntry(world.answer("getPartyList")["partyList"], "partyId", param["partyId"]);
    if (!offer) return NoGang;
    if (offer["limit"] != Anyone) return Value::record({{"partyId", 0}});
    Value joined = world.answer("partyApply", Value::record({{"partyId", 1001}}))["partyInfo"];
    for (const char* field : {"partyId", "partyName", "partyIcon", "declaration"})
        joined.set(field, offer[field]);
    Value members = joined["lordList"];
    removeEntry(members, "lordId", world.lord()["lordId"]);
    members.push(asMember(world, 1));
    world.lord().set("partyId", offer["partyId"]).set("partyName", offer["partyName"]);
    world.answer("getPartyList") = Value::record({{"partyInfo", joined}});
    return Value::record({{"partyId", offer["partyId"]}});
}

Value createGang(World& world, const Value& param) {
    constexpr double Price = 1000;
    if (world.lord()["partyId"].toInt() > 0) return InGangAlready;
    if (!world.pay(ITEM_TYPE_INGOT, 0, Price)) return TooFewIngots;
    world.count(Deeds::GangFounded);
    int64_t id = world.answer("partyCreate")["partyId"].toInt();
    world.lord().set("partyId", id).set("partyName", param["partyName"]);
    world.answer("getPartyList") =
        Value::record({{"partyInfo", newGang(id, param["partyName"], param["partyIcon"],
                                             Value::list({asMember(world, 3)}))}});
    return {};
}

Value decideApplication(World& world, const Value& param) {
    Value applicants = world.answer("getPartyApplyList")["lordList"],
          applicant = findEntry(applicants, "lordId", param["partyLordId"]);
    if (!applicant) return NoApplication;
    if (param["audit"] == 1) gang(world)["lordList"].push(applicant.copy().set("official", 1));
    removeEntry(applicants, "lordId", param["partyLordId"]);
    return {};
}

Value govern(World& world, const Value& param) {
    constexpr int Member = 1, Elder = 2, Master = 3;
    Value me = member(world, world.lord()["lordId"]), other = member(world, param["partyLordId"]);
    bool expels = me["official"] == Elder && other["official"] == Member && param["official"] == 0;
    if (!other || other["lordId"] == me["lordId"] || (me["official"] != Master && !expels)) return NoRights;
    if (param["official"] == Master) me.set("official", 1);
    other.set("official", param["official"]);
    if (param["official"] == 0) removeEntry(gang(world)["lordList"], "lordId", param["partyLordId"]);
    return {};
}

Value operate(World& world, const Value& param) {
    constexpr int Declare = 3;
    if (!gang(world)) return NoGang;
    if (param["operate"] == Declare) return gang(world).set("declaration", param["declaration"]), Value();
    world.lord().set("partyId", 0).set("partyName", "");
    world.answer("getPartyList") = Catalogue::find("getPartyList").cannedAnswer({});
    return {};
}

Value changeSettings(World& world, const Value& param) {
    gang(world)
        .set("partyIcon", param["partyIcon"])
        .set("limit", param["limit"])
        .set("limitLevel", param["level"]);
    return {};
}

Value worship(World& world, const Value& param) {
    constexpr int64_t Power[] = {0, 15, 30, 100};
    auto type = static_cast<size_t>(param["type"].toInt());
    if (gang(world)["kowtowCount"].toInt() <= 0) return NoWorshipLeft;
    if (type == 2 && !world.pay(ITEM_TYPE_COIN, 0, 30000)) return TooFewCoins;
    if (type == 3 && !world.pay(ITEM_TYPE_INGOT, 0, 150)) return TooFewIngots;
    raise(gang(world), "kowtowCount", -1);
    world.givePower(Power[type]);
    return {};
}

Value collectWorship(World& world, const Value&) {
    Value coins = gang(world)["kowtowCoin"];
    world.give(ITEM_TYPE_COIN, 0, coins.toReal());
    gang(world).set("kowtowCoin", 0);
    return Value::record({{"coin", coins}});
}

/// A hero in the camp earns its lord some coins until it is called back.
Value changeCamp(World& world, const Value& param) {
    Value camp = world.answer("partyLordHero")["partyLordHero"],
          all = world.answer("partyHeroList")["partyHeroList"];
    if (param["postion"] == 0) {
        if (!findEntry(camp, "heroId", param["heroId"])) return WrongParameter;
        removeEntry(camp, "heroId", param["heroId"]);
        for (size_t i = 0; i < all.size(); ++i)
            if (all[i]["heroId"] == param["heroId"] && all[i]["lordId"] == world.lord()["lordId"])
                all.removeItem(i--);
        world.give(ITEM_TYPE_COIN, 0, 777);
        return Value::record({{"coin", 777}});
    }
    Value hero = world.hero(param["heroId"]);
    if (!hero || findEntry(camp, "postion", param["postion"])) return WrongParameter;
    world.count(Deeds::HeroCamped);
    camp.push(Value::record({{"postion", param["postion"]}, {"heroId", param["heroId"]}, {"coin", 0}}));
    all.push(hero.copy()
                 .set("heroLevel", hero["level"])
                 .set("lordId", world.lord()["lordId"])
                 .set("lordName", world.lord()["nick"]));
    return Value::record({{"coin", 0}});
}

/// Another lord's hero in the camp, or one of the player's own.
Value showGuard(World& world, const Value& param) {
    for (const Value& guard : world.answer("partyHeroList")["partyHeroList"].items()) {
        if (guard["lordId"] != param["partyLordId"] || guard["heroId"] != param["heroId"]) continue;
        Value owner = member(world, guard["lordId"]);
        return Value::record({{"hero", guard.copy().set("level", guard["heroLevel"])},
                              {"partyLordId", guard["lordId"]},
                              {"partyLordIcon", owner["lordIcon"]},
                              {"partyLordLevel", owner["lordLevel"]},
                              {"partyLordName", guard["lordName"]}});
    }
    return WrongParameter;
}

/// Thieves come for the grain, unless they have just been there.
Value mayBeRobbed(World& world, Value answer) {
    if (world.lord()["captureId"].toInt() != 0) return answer.set("captureId", 0);
    int64_t id = 1 + world.random() % 1000;
    world.lord().set("captureId", id);
    world.answer("getPartyCaptureRecord") = Value::record({{"data", Value::list()}});
    world.answer("getPartyCapture") = Value::record(
        {{"time", 14400}, {"status", Value::list({0, 0, 0})}, {"lordId", world.lord()["lordId"]}});
    return answer.set("captureId", id);
}

Value contribute(World& world, const Value& param) {
    Table::Row kind = DataBase::table("s_party_contribute").byId(param["type"]);
    Table::Row price = DataBase::table("s_cost").first("buyType", kind["cost"]);
    if (!kind || !gang(world)) return WrongParameter;
    if (gang(world)["contributeCount"].toInt() > 0) return Value::record({{"result", 2}});
    if (!world.pay(price["costType"] == 1 ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, price["cost"].toReal()))
        return TooFewIngots;
    world.count(Deeds::GangContribution);
    raise(gang(world), "contributeCount");
    raise(gang(world), "partyExp", kind["partyExp"].toInt());
    world.givePower(kind["power"].toInt());
    world.giveAll(Value::parse(kind["awardList"].toText()));
    return mayBeRobbed(world, Value::record({{"result", 1}, {"partyExp", gang(world)["partyExp"]}}));
}

Value givePower(World& world, const Value& param) {
    Value other = member(world, param["lordId"]);
    if (!other || other["givePowerStatus"] == 1) return Value::record({{"result", 2}});
    other.set("givePowerStatus", 1);
    raise(gang(world), "givePowerCount");
    world.givePower(2);
    return mayBeRobbed(world, Value::record({{"result", 1}}));
}

Value takePower(World& world, const Value& param) {
    Value other = member(world, param["lordId"]);
    if (other["power"].toInt() <= 0) return NoGift;
    other.set("power", 0);
    raise(gang(world), "getPowerCount");
    world.givePower(2);
    return Value::record({{"result", 1}});
}

Value beginBand(World& world, const Value& param) {
    Value states = world.answer("getPartyCapture")["status"];
    auto band = static_cast<size_t>(param["captureIndex"].toInt() - 1);
    if (states[band] != 0) return Value::record({{"result", 2}});
    if (world.lord()["vigor"].toInt() <= 0) return NoVigor;
    raise(world.lord(), "vigor", -1);
    return Value::record({{"result", 1}});
}

Value endBand(World& world, const Value& param) {
    const Value& lord = world.lord();
    Value& record = world.answer("getPartyCaptureRecord");
    if (!record["data"]) record.set("data", Value::list());
    Value fights = record["data"];
    fights.push(Value::record({{"lordId", lord["lordId"]}, {"lordName", lord["nick"]}})
                    .set("lordIcon", lord["portrait"])
                    .set("lordLevel", lord["level"])
                    .set("result", param["star"].toInt() > 0 ? 1 : 0));
    if (param["star"].toInt() <= 0) return Value::record({{"result", 0}});
    Value states = world.answer("getPartyCapture")["status"];
    states.setItem(static_cast<size_t>(param["captureIndex"].toInt() - 1), 2);
    if (std::count(states.items().begin(), states.items().end(), Value(2)) == 3)
        world.lord().set("captureId", 0);
    Value awards = Value::parse(DataBase::table("s_party_monster").byId(101)["passAward"].toText());
    world.giveAll(awards);
    Value& bosses = world.answer("getCaptureBoss");
    bosses.set("callBoss", std::min<int64_t>(100, bosses["callBoss"].toInt() + 40));
    return Value::record({{"result", 1}, {"callBoss", bosses["callBoss"]}, {"awardList", awards}});
}

Value boss(World& world, const Value& param) {
    return findEntry(world.answer("getCaptureBoss")["data"], "bossId", param["bossId"]);
}

Value callBoss(World& world, const Value& param) {
    Value& bosses = world.answer("getCaptureBoss");
    if (bosses["callBoss"].toInt() < 100 || boss(world, param)["status"] != 1)
        return Value::record({{"result", 0}});
    boss(world, param).set("status", 2).set("hp", 0);
    bosses.set("callBoss", 0).set("bossDisapper", 28800);
    world.answer("getCaptureHeroList").set("data", Value::list());
    return Value::record({{"result", 1}});
}

Value beginBoss(World& world, const Value& param) {
    Value called = boss(world, param);
    if (called["status"] != 2) return Value::record({{"result", 0}});
    return Value::record({{"result", 1}, {"bossHp", called["totalHp"].toInt() - called["hp"].toInt()}});
}

/// Nobody knows what is in them.
void setOutBoxes(World& world, const Value& bossId) {
    Value boxes = Value::list();
    Value awards = Value::parse(DataBase::table("s_party_monster").byId(bossId)["bossAward"].toText());
    for (const Value& award : awards.items()) {
        Value box = Value::record({{"type", award[0]}, {"id", award[1]}, {"count", award[2]}});
        boxes.push(box.set("lordId", 0).set("nick", ""));
    }
    world.answer("getCaptureBossAwardList") =
        Value::record({{"result", 1}, {"bossId", bossId}, {"data", boxes}});
}

/// Whoever has fought a boss can't do so again.
Value endBoss(World& world, const Value& param) {
    Value called = boss(world, param);
    called.set("hp", called["totalHp"].toInt() - param["bossHp"].toInt());
    Value fought = world.answer("getCaptureHeroList")["data"];
    for (const Value& heroId : param["heros"].items())
        if (heroId != 0) fought.push(heroId);
    if (param["bossHp"] == 0) {
        called.set("status", 1);
        setOutBoxes(world, param["bossId"]);
    }
    Value awards =
        Value::list({Value::list({ITEM_TYPE_COIN, 0, 1234}), Value::list({ITEM_TYPE_PARTY_COIN, 0, 6})});
    world.giveAll(awards);
    return Value::record({{"awardList", awards}});
}

/// A hero, whom the lord may have already, or something else.
Value takePrize(World& world, const Value& param) {
    Value award = param["index"].toInt() % 2 ? Value::list({ITEM_TYPE_HERO, 9, 1})
                                             : Value::list({ITEM_TYPE_PIECE, 26001, 4});
    world.giveAll(Value::list({award}));
    Value box =
        world.answer("getCaptureBossAwardList")["data"][static_cast<size_t>(param["index"].toInt() - 1)];
    box.set("type", award[0]).set("id", award[1]).set("count", award[2]);
    box.set("lordId", world.lord()["lordId"]).set("nick", world.lord()["nick"]);
    return Value::record({{"awardList", Value::list({award})}});
}

/// After two free draws a day each one is dearer. Rings have other ones.
Value drawBuff(World& world, const Value& param) {
    if (param["type"] != 1) return {};
    Value& buff = world.answer("getBuff", param);
    if (buff["free"].toInt() > 0) {
        raise(buff, "free", -1);
    } else {
        int64_t n = buff["refreshCount"].toInt() + 1;
        double price = 0;
        for (const Table::Row& cost : DataBase::table("s_cost").all("buyType", 12))
            if (cost["buyCount"] == n) price = cost["cost"].toReal();
        if (!world.pay(ITEM_TYPE_INGOT, 0, price)) return TooFewIngots;
        raise(buff, "refreshCount");
    }
    return buff.set("buffer", Value::list({Value::list({999901 + world.random() % 8})})).copy();
}

} // namespace

const std::map<std::string_view, Rule>& gangRules() {
    static const std::map<std::string_view, Rule> rules = {
        {"getPartyList", listGangs},        {"partyApply", applyToGang},
        {"partyCreate", createGang},        {"auditApply", decideApplication},
        {"partyLordGovern", govern},        {"partyOperate", operate},
        {"partySet", changeSettings},       {"kowtow", worship},
        {"getKowtowCoin", collectWorship},  {"partyHeroUp", changeCamp},
        {"partyContribute", contribute},    {"givePartyPower", givePower},
        {"getPartyPower", takePower},       {"beginPartyCapture", beginBand},
        {"endPartyCapture", endBand},       {"callCaptureBoss", callBoss},
        {"beginCaptureBoss", beginBoss},    {"endCaptureBoss", endBoss},
        {"getCaptureBossAward", takePrize}, {"getNewBuff", drawBuff},
        {"partyHeroSkill", showGuard},
    };
    return rules;
}
