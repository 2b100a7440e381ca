#include "tests/server/Desync.h"

#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "player/UserBO.h"
#include "player/UserInfo.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/GetDayActive.h"
#include "server/rules/Days.h"
#include "server/rules/Rules.h"
#include "shell/Session.h"

#include <algorithm>
#include <sstream>

namespace {

/// As the pages of a bag show them: in their order, kind by kind.
std::string write(std::vector<Award> stacks) {
    std::ranges::stable_sort(stacks, {}, &Award::kind);
    std::ostringstream text;
    for (const Award& stack : stacks)
        text << " " << stack.kind << "/" << stack.id << " x" << int64_t(stack.count);
    return text.str();
}

/// How far the player is with daily goals and achievements, which both sides count by themselves.
void compareCounts(World& world, std::ostream& found) {
    auto compare = [&found](const char* what, const Value& id, double believed, double known, double needed) {
        if (std::min(believed, needed) != std::min(known, needed))
            found << what << " " << id.toText() << " is at " << believed << " for " << known << "\n";
    };
    for (const DayActive& goal : GetDayActive::getShowList()) {
        if (goal.type == TYPE_PRIZE_POWER || goal.type == TYPE_RECEIVE_INGOT) continue;
        Value known = findEntry(world.answer("getDayActive")["dayActives"], "activeId", goal.activeId);
        compare("goal", goal.activeId, double(goal.status), known["status"].toReal(), double(goal.finishValue));
    }
    for (int kind : {1, 2, 3}) {
        Value param = Value::record({{"kind", kind}});
        answerAs(world, "getAchievement", param);
        for (const Value& type : world.answer("getAchievement", param)["list"].items()) {
            if (std::ranges::count(AchievementBO::countedByServer, type["type"].toInt())) continue;
            for (const Value& known : type["list"].items())
                if (const Achievement* stage = AchievementBO::find(known["id"].toInt()))
                    compare("achievement", known["id"], stage->schedule, known["schedule"].toReal(),
                            stage->row()["finishValue"].toReal());
        }
    }
}

} // namespace

std::string findDesync(World& world) {
    passTime(world, Clock::now());
    std::ostringstream found;
    auto compare = [&found](const char* what, const auto& believed, const auto& known) {
        if (believed != known) found << what << " " << believed << " for " << known << "\n";
    };
    const Lord& lord = session<Lord>();
    const Value& truth = world.lord();
    compare("coin", lord.coin, truth["coin"].toReal());
    compare("ingot", lord.ingot, truth["ingot"].toReal());
    compare("partyCoin", lord.partyCoin, truth["partyCoin"].toReal());
    // Told by the screens that spend them.
    if (lord.arenaCoin) compare("arenaCoin", *lord.arenaCoin, world.has(ITEM_TYPE_ARENA_COIN));
    if (lord.towerCoin) compare("towerCoin", *lord.towerCoin, world.has(ITEM_TYPE_TOWER_COIN));
    compare("level", lord.level, truth["level"].toInt());
    compare("exp", lord.exp, truth["exp"].toInt());
    compare("power", UserInfo::getPower(), truth["power"].toInt());
    compare("skill points", UserInfo::getSkillPoint(), truth["skillPt"].toInt());
    compare("vigor", UserBO::getVigor(), truth["vigor"].toInt());

    compare("heroes", session<Roster>().heroes.size(), world.answer("getHeroList")["heroList"].size());
    for (const HeroTable& hero : session<Roster>().heroes)
        if (Value record = world.hero(hero.heroId); hero != HeroRecord::parseHeroTable(record))
            found << "another hero than " << record.json() << "\n";

    std::vector<Award> given;
    for (const Value& stack : world.answer("getBag")["bag"].items())
        given.push_back({convertServerOrDBTypeToLocal(stack["itemType"].toInt()), stack["itemId"].toInt(),
                         stack["itemCount"].toReal()});
    compare("bag", write(session<Bag>().stacks), write(given));
    compareCounts(world, found);
    return found.str();
}
