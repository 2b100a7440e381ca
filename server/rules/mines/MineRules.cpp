#include "server/rules/mines/MineRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/mines/TreasureDM.h"
#include "player/mines/Mine.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/Deeds.h"
#include "server/rules/Draws.h"
#include "server/rules/Mails.h"
#include "server/rules/gangs/OwnGang.h"
#include "server/rules/mines/MineFightRules.h"
#include "server/rules/mines/OwnMines.h"
#include "server/rules/social/ChatRules.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

namespace {

using namespace OwnMines;

/// As the pages show it: each post with what was dug there so far, and the lord's heroes as they are now.
void bringUpToDate(World& world, const Value& mine) {
    if (mine["state"] != Mine::Held) return;
    // Posts show it to the last digit.
    for (Value post : mine["defenders"].items())
        post.set("topup", std::floor(dugAt(mine, post, ageOf(mine)) * 10) / 10);
    Value post = ownPost(world, mine), guards = Value::list();
    for (const Value& guard : post["heros"].items())
        if (Value hero = world.hero(guard["heroId"]))
            guards.push(hero.copy().set("position", guard["position"]));
    if (post) post.set("heros", guards);
}

/// A lord of this world at a post, with the first of his heroes.
Value guardedBy(World& world, const Lords::Lord& lord, int64_t post) {
    constexpr size_t Guards = 3;
    Value guard = Lords::asFighter(lord).set("tradeUnionName", OwnGang::nameFor(world, lord)).set("zone", 1);
    return guard.set("position", post).set("heros", Lords::unhurt(lord, Guards));
}

/// In the place of the one that is given up for it, as the client has it.
void keepFound(World& world, const Value& mine) {
    Value all = mines(world);
    size_t place = 0;
    while (place < all.size() && all[place]["state"] == Mine::Held) ++place;
    if (place < all.size())
        all.setItem(place, mine);
    else
        all.push(mine);
}

Value findMine(World& world, const Value&) {
    constexpr int64_t Canned = 100;
    Value& all = world.answer("getMyTreasures");
    int64_t n = all["findCount"].toInt() + 1;
    if (n > TreasureDM::FIND_MAX_COUNT) return NoTriesLeft;
    if (!world.pay(ITEM_TYPE_COIN, 0, TreasureDM::getCost(static_cast<int>(n)))) return TooFewCoins;
    Table::Row ore = Draws::byWeight(DataBase::table("s_ore").all(), "probability", world.random());
    const Value& kind = ore["oreId"];
    Value posts = Value::list();
    for (int64_t post = ore["guard"].toInt(); post > 0; --post) {
        constexpr int64_t Lower = 3;
        Lords::Lord lord = Lords::ofLevel(world.lord()["level"].toInt() - Lower, world.random());
        posts.push(guardedBy(world, lord, post));
    }
    Value mine = Value::record({{"treasureId", nextNumber(world, "mines", Canned)},
                                {"oreId", kind},
                                {"state", world.random() % 2 ? Mine::Hostile : Mine::Wild}});
    // Other lords have dug for some hours; the player finds what they have gathered.
    if (mine["state"] == Mine::Hostile)
        for (Value post : posts.items())
            post.set("topup", speedAt(kind, post) * static_cast<double>(1 + world.random() % 7));
    mine.set("defenders", posts);
    keepFound(world, mine);
    all.set("findCount", n);
    world.count(Deeds::MineSought);
    return mine.copy();
}

/// What wasn't taken in time is gone, and so is what was taken but not guarded. Whoever still fights there may
/// end the fight.
Value tellMines(World& world, const Value&) {
    removeEntries(mines(world), [](const Value& mine) {
        bool unguarded = mine["state"] == Mine::Held && mine["defenders"].size() == 0;
        return unguarded ? mine["noDispatchTime"] == 0 : mine["status"] == 1 && mine["cdTime"] == 0;
    });
    for (const Value& mine : mines(world).items()) bringUpToDate(world, mine);
    return {};
}

Value writeGuards(const Value& ids) {
    Value heroes = Value::list();
    for (size_t slot = 0; slot < ids.size(); ++slot)
        if (ids[slot].toInt() > 0) heroes.push(Value::record({{"heroId", ids[slot]}, {"position", slot + 1}}));
    return heroes;
}

/// The lord's own mines, and those to which he was invited.
Value tellMine(World& world, const Value& param) {
    if (Value mine = mineOf(world, param["treasureId"])) return bringUpToDate(world, mine), mine.copy();
    Value invitation = findEntry(world.notes()["invitations"], "treasureId", param["treasureId"]);
    if (int64_t left = invitation["ends"].toInt() - Clock::now(); left > 0)
        return invitation.copy().set("remainTime", left);
    const Value& standing = world.answer("getTreasureById");
    return standing["treasureId"] == param["treasureId"] ? standing.copy() : Value::record({{"treasureId", 0}});
}

int64_t firstFreePost(const Value& mine) {
    int64_t position = 1;
    while (findEntry(mine["defenders"], "position", position)["heros"].size() > 0) ++position;
    return position <= DataBase::table("s_ore").byId(mine["oreId"])["guard"].toInt() ? position : 0;
}

/// At the first free post.
Value garrison(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]);
    if (!mine) {
        mine = tellMine(world, param);
        if (mine["treasureId"] == 0) return Value::record({{"isExist", 0}});
        mines(world).push(mine);
    }
    // Who comes again hasn't heard the answer.
    if (Value own = ownPost(world, mine)) return Value::record({{"isExist", 1}, {"position", own["position"]}});
    int64_t position = firstFreePost(mine);
    if (position == 0)
        return Value::record({{"isExist", 1}, {"position", 0}, {"defenders", mine["defenders"]}});
    const Value& lord = world.lord();
    Value post = Value::record({{"position", position}, {"lordId", lord["lordId"]}, {"nick", lord["nick"]}});
    Value posts = mine["defenders"];
    post.set("heros", writeGuards(param["heros"])).set("tactic", param["tactic"]).set("since", ageOf(mine));
    posts.push(post);
    return Value::record({{"isExist", 1}, {"position", position}});
}

Value changeGuards(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]),
          post = findEntry(mine["defenders"], "position", param["position"]);
    if (!post) return NoMine;
    post.set("dug", dugAt(mine, post, ageOf(mine))).set("since", ageOf(mine));
    post.set("heros", writeGuards(param["heros"])).set("tactic", param["tactic"]);
    return {};
}

/// A minute more or less is the clocks'.
bool isExhausted(const Value& mine) {
    constexpr int64_t Tolerance = 60;
    return mine["state"] == Mine::Held && mine["remainTime"].toInt() <= Tolerance;
}

/// A client that takes a mine for exhausted hears how long it will last.
Value tellEnd(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]);
    return result(0).set("remainTime", mine["remainTime"].toInt());
}

Value retreat(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]);
    if (!mine) return NoMine;
    double kept = TreasureDM::getMyRetreatTopup(dugAt(mine, ownPost(world, mine), ageOf(mine)));
    if (kept > 0) world.giveAll(yieldOf(mine, kept));
    removeEntry(mines(world), "treasureId", param["treasureId"]);
    return Value::record({{"result", 1}, {"count", kept}});
}

} // namespace

RuleTable mineRules() {
    return {
        {"getMyTreasures", tellMines},
        {"findTreasure", findMine},
        {"getTreasureById", tellMine, {"treasureId"}},
        {"garrison", garrison, {"treasureId", {"heros", Needed::List}, {"tactic", Needed::List}}},
        {"changeTreasureLineup",
         changeGuards,
         {"treasureId", "position", {"heros", Needed::List}, {"tactic", Needed::List}}},
        {"retreatTreasure", retreat, {"treasureId"}},
        {"noteOre", tellEnd, {"treasureId"}},
    };
}

void endMines(World& world) {
    removeEntries(mines(world), [&world](const Value& mine) {
        return hasBots(world) && mine["state"] == Mine::Held && !defendMine(world, mine);
    });
    removeEntries(mines(world), [&world](const Value& mine) {
        if (!isExhausted(mine)) return false;
        double yield = dugAt(mine, ownPost(world, mine), TreasureDM::MINING_TIME);
        int64_t now = Clock::now();
        sendMail(world, MailKind::MineExhausted, yield >= 1 ? yieldOf(mine, yield) : Value::list())
            .set("time", Calendar::date(std::min(now, mine["ends"].toInt(now))));
        world.count(Deeds::MineExhausted);
        return true;
    });
}

void inviteToMine(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    constexpr int Ore = 2;
    constexpr size_t Remembered = 5;
    constexpr int64_t FirstId = 50000;
    Value guard = guardedBy(world, Lords::find(member["lordId"]), 1);
    // The smallest of each sort has no room for anybody else.
    std::vector<Table::Row> ores = DataBase::table("s_ore").all();
    std::erase_if(ores, [](const Table::Row& ore) { return ore["guard"] == 1; });
    Value kind = Draws::byWeight(ores, "probability", dice())["oreId"];
    int64_t id = FirstId + time / 600;
    Value mine = Value::record({{"treasureId", id}, {"oreId", kind}, {"state", Mine::Held}});
    mine.set("ends", time + TreasureDM::MINING_TIME).set("defenders", Value::list({guard}));
    remember(listIn(world.notes(), "invitations"), mine, Remembered);
    Value words = Value::record({{"type", Ore}, {"content", ""}});
    words.set("oreData", Value::record({{"id", id}, {"oreId", kind}}));
    sayInGang(world, member, words, time);
}

void callToMine(World& world, const Value& treasureId) {
    if (Value mine = mineOf(world, treasureId)) mine.set("called", 1);
}

void helpInMines(World& world, const Value& member) {
    for (const Value& mine : mines(world).items()) {
        int64_t post = firstFreePost(mine);
        if (!mine["called"] || post == 0 || findEntry(mine["defenders"], "lordId", member["lordId"])) continue;
        Value guard = guardedBy(world, Lords::find(member["lordId"]), post);
        listIn(mine, "defenders").push(guard.set("since", ageOf(mine)));
        return;
    }
}
