#include "tests/monkey/FaultInjector.h"

#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Touch.h"
#include "gamedata/Lord.h"
#include "gamedata/items/BagKind.h"
#include "protocol/Catalogue.h"
#include "server/Calendar.h"
#include "server/rules/Rules.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "tables/DataBase.h"
#include "tests/play/Phone.h"
#include "tests/server/Latency.h"
#include "tests/server/MangledAnswers.h"

FaultInjector::FaultInjector(Phone& phone, Luck& luck, std::function<void(const std::string&)> tell)
    : phone_(phone)
    , server_(phone.server)
    , luck_(luck)
    , tell_(std::move(tell)) {
    Http::setTransport([this](const Http::Request& request, std::function<void(const Http::Answer&)> answer) {
        exchange(request, answer);
    });
    server_.setMood([this](const Value& item, const std::function<Value()>& honest) {
        return reply(item["request"].toText(), honest);
    });
}

FaultInjector::~FaultInjector() {
    Http::setTransport({});
    server_.setMood({});
}

void FaultInjector::inject() {
    if (luck_.onceIn(30)) {
        const std::pair<Network, const char*> networks[] = {{Network::Slow, "answers take seconds"},
                                                            {Network::LosesRequests, "requests get lost"},
                                                            {Network::LosesAnswers, "answers get lost"},
                                                            {Network::Down, "no server can be reached"}};
        const auto& [network, words] = luck_.any(networks);
        network_ = network;
        exchanges_ = static_cast<int>(luck_.below(4)) + 1;
        tell_(words);
    }
    if (luck_.onceIn(40)) {
        refusals_ = static_cast<int>(luck_.below(4)) + 1;
        tell_("the server refuses");
    }
    if (luck_.onceIn(40)) {
        mangled_ = static_cast<int>(luck_.below(8)) + 1;
        tell_("the server talks nonsense");
    }
    if (luck_.onceIn(300)) {
        server_.forgetSessions();
        tell_("the session is over");
    }
    if (luck_.onceIn(600)) {
        server_.loginElsewhere();
        tell_("somebody else logs in");
    }
    if (luck_.onceIn(400)) {
        Touches::cancelAll();
        Clock::pass(luck_.between(60, 2 * Calendar::Hour));
        tell_("the game rests in the background");
    }
    if (luck_.onceIn(400)) {
        int64_t midnight = Calendar::midnight(Clock::now()) + Calendar::Day;
        Clock::pass(static_cast<double>(midnight - 1 - Clock::now()));
        tell_("midnight");
    }
    if (luck_.onceIn(800)) {
        Clock::hold(Clock::now() - Calendar::Hour);
        tell_("the clock is set back an hour");
    }
    if (luck_.onceIn(800)) {
        constexpr const char* Calls[] = {"returnLogin", "returnLogout", "onPush", "setLocalPushStatus"};
        const char* call = luck_.any(Calls);
        tell_(std::string("the phone calls ") + call);
        GameService::receive(call);
    }
    if (luck_.onceIn(1500)) {
        giveRiches();
        tell_("the lord is rich now");
    }
    // Most of all while somebody waits for an answer.
    if (luck_.onceIn(Http::pending() > 0 ? 200 : 1500)) startAnew();
}

void FaultInjector::pause() {
    paused_ = true;
    exchanges_ = refusals_ = mangled_ = 0;
}

void FaultInjector::exchange(const Http::Request& request,
                             const std::function<void(const Http::Answer&)>& answer) {
    Network network = exchanges_ > 0 ? network_ : Network::Good;
    if (exchanges_ > 0) --exchanges_;
    auto arrive = [&answer](double seconds, Http::Answer what) {
        Loop::after(seconds, [answer, what = std::move(what)] { answer(what); });
    };
    if (network == Network::Down) return arrive(0, {.error = Http::NotConnected, .message = "refused"});
    if (network == Network::LosesRequests)
        return arrive(request.timeout, {.error = Http::TimedOut, .wasSent = true, .message = "too late"});
    HttpServer::Reply reply = server_.reply(onTheWire(request));
    if (network == Network::LosesAnswers)
        return arrive(request.timeout, {.error = Http::TimedOut, .wasSent = true, .message = "too late"});
    double seconds = network == Network::Slow ? luck_.between(1, 8) : paused_ ? 0.02 : luck_.between(0, 0.3);
    arrive(seconds, {.status = reply.status, .body = reply.body});
}

Value FaultInjector::reply(const std::string& request, const std::function<Value()>& honest) {
    constexpr int Codes[] = {0, -1, 201, 205, 212, 319, 500, 999999};
    // A session or a lord that is only renewed leaves the guide where it was.
    if (request == "lordData" && !session<Lord>().loaded) misled_ = false;
    Value answer = refusals_ > 0 ? Value(luck_.any(Codes)) : honest();
    if (request == "triggerEvent" && answer.isRecord() && luck_.onceIn(2)) answer = meetSomebody();
    if (refusals_ > 0) --refusals_;
    misled_ = misled_ || answer.isNumber() || mangled_ > 0;
    if (answer.isNumber()) {
        tell_(request + " is refused: " + answer.toText());
    } else if (mangled_ > 0) {
        --mangled_;
        answer = mangled(answer, luck_.source);
        tell_(request + " is answered " + answer.json().substr(0, 300));
    }
    return answer;
}

/// Somebody else may hold the phone now, and there may be no server at all.
void FaultInjector::startAnew() {
    keepAnswers(false);
    std::string who = "";
    if (luck_.onceIn(3)) {
        server_.world.newLord("test", 1);
        rich_ = false;
        if (luck_.onceIn(2)) server_.forgetLords();
        who = " for a new lord";
    } else if (luck_.onceIn(2)) {
        giveRiches();
        who = " for a rich lord";
    }
    bool offline = luck_.onceIn(3);
    keepAnswers(offline);
    tell_("the program starts anew" + who + (offline ? ", without a server" : ""));
    phone_.start({offline ? "network=false" : "network=true"});
}

/// Lays the lord's state over the canned answers, for a game without a server.
void FaultInjector::keepAnswers(bool offline) {
    std::string folder = phone_.device + "cache/res/data/";
    Files::makeFolders(folder);
    for (const char* name :
         {"lordData", "getHeroList", "getBag", "getCombats", "getElites", "getAllTask", "getLotteryInfo"}) {
        const RequestKind& kind = Catalogue::find(name);
        std::string path = folder + kind.file + ".json";
        if (offline)
            Files::write(path, server_.world.answer(name).json());
        else
            Files::remove(path);
    }
}

/// After a fight somebody may wait by the road.
Value FaultInjector::meetSomebody() {
    Value offers = server_.world.answer("triggerList")["triggerList"];
    int64_t id = luck_.any(DataBase::table("s_trigger").all())[0].toInt();
    offers.push(Value::record(
        {{"keyId", 100 + static_cast<int64_t>(offers.size())}, {"triggerId", id}, {"disappear", 5400}}));
    return Value::record({{"result", 1}, {"triggerId", id}});
}

/// Opens what waits for a high level, much money or many things.
void FaultInjector::giveRiches() {
    constexpr double Plenty = 300;
    rich_ = true;
    World& world = server_.world;
    world.lord().set("level", 40 + luck_.below(50)).set("vip", luck_.below(15)).set("power", 100);
    Value won = Value::list();
    size_t far = 18 + luck_.below(170);
    for (const Table::Row& stage : DataBase::table("s_combat").all()) {
        if (won.size() == far) break;
        won.push(Value::record({{"combatId", stage[0]}, {"result", 3}, {"pass", 1}}));
        world.lord().set("combat", stage[0]);
    }
    world.answer("getCombats").set("combats", won);
    for (ItemType money : {ITEM_TYPE_COIN, ITEM_TYPE_INGOT, ITEM_TYPE_PARTY_COIN, ITEM_TYPE_ARENA_COIN})
        world.give(money, 0, 1e7);
    for (const Table::Row& hero : DataBase::table("s_hero").all("canGet", 0)) {
        if (luck_.onceIn(2)) world.give(ITEM_TYPE_HERO, hero[0].toInt(), 1);
        if (luck_.onceIn(2)) world.give(ITEM_TYPE_YUANSHEN, hero[0].toInt(), Plenty);
    }
    for (Value hero : world.answer("getHeroList")["heroList"].items()) {
        if (luck_.onceIn(3)) continue;
        hero.set("level", world.lord()["level"]).set("star", 1 + luck_.below(5));
        for (const char* skill : {"skillLv1", "skillLv2", "skillLv3"}) hero.set(skill, 1 + luck_.below(40));
    }
    if (world.lord()["partyId"].toInt() == 0) {
        answerAs(world, "partyCreate", Value::record({{"partyName", "桃园"}, {"partyIcon", 1}}));
        Value gang = world.answer("getPartyList")["partyInfo"];
        gang.set("gangAllActive", 1e6).set("partyExp", 1e5);
        world.answer("getCaptureBoss").set("callBoss", 100);
    }
    for (const Table::Row& prop : DataBase::table("s_prop").all())
        if (luck_.onceIn(2)) world.give(ITEM_TYPE_PROP, prop[0].toInt(), Plenty);
    constexpr ItemType MetaTypes[] = {ITEM_TYPE_MATERIAL, ITEM_TYPE_PIECE, ITEM_TYPE_GEM_HANDBOOK,
                                      ITEM_TYPE_GEM_CREAM};
    for (const Table::Row& meta : DataBase::table("s_meta").all())
        if (luck_.onceIn(2)) world.give(MetaTypes[meta["metaType"].toInt()], meta[0].toInt(), Plenty);
}
