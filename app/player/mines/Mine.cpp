#include "player/mines/Mine.h"

#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/HeroRecord.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"

#include <algorithm>
#include <cmath>

namespace {

/// A defender's gems go by names of their own.
HeroTable readDefender(const Value& record) {
    Value hero = record.copy();
    for (const char* number : {"1", "2", "3"})
        if (const Value& gem = record[std::string("gemId") + number])
            hero.set(std::string("gemKey") + number, gem);
    return HeroRecord::parseHeroTable(hero);
}

MinePost readPost(const Value& record) {
    MinePost post{.lordId = record["lordId"].toInt(),
                  .nick = record["nick"].toText(),
                  .icon = record["icon"].toInt(),
                  .level = within<int>(record["level"], 1, INT32_MAX),
                  .zone = record["zone"].toInt(),
                  .tradeUnionName = record["tradeUnionName"].toText(),
                  .topup = amountOf(record["topup"]),
                  .tactic = UserFightData::readSkillOrder(record["tactic"]).value_or(SkillOrder())};
    for (const Value& defender : record["heros"].items()) {
        HeroTable hero = readDefender(defender);
        if (hero.heroId > 0 && hero.position > 0) nth(post.heros, hero.position) = std::move(hero);
    }
    return post;
}

} // namespace

size_t MinePost::heroNum() const {
    return static_cast<size_t>(
        std::count_if(heros.begin(), heros.end(), [](const auto& hero) { return hero; }));
}

bool MinePost::hasHero(int64_t heroId) const {
    return std::any_of(heros.begin(), heros.end(),
                       [heroId](const auto& hero) { return hero && hero->heroId == heroId; });
}

bool MinePost::isAllHerosDie() const {
    return std::none_of(heros.begin(), heros.end(),
                        [](const auto& hero) { return hero && hero->heroHp.value_or(1) > 0; });
}

std::optional<size_t> Mine::isMineTreasure() const {
    for (size_t post = 0; post < defenders.size(); ++post)
        if (defenders[post].lordId != 0 && defenders[post].lordId == session<Lord>().lordId) return post;
    return {};
}

bool Mine::isNonDefendTreasure() const {
    return std::all_of(defenders.begin(), defenders.end(),
                       [](const MinePost& post) { return post.lordId == 0; });
}

DefendPosState Mine::getDefendPosState(size_t post) const {
    const MinePost& place = defenders[post];
    if (state == Held) {
        if (place.heroNum() == 0) return isMineTreasure() ? DEFEND_YAOQING : DEFEND_PAIZHU;
        return isMineTreasure() == post ? DEFEND_YIZHANLING : DEFEND_TONGBANZHANLING;
    }
    if (state == Hostile && place.heroNum() == 0) return DEFEND_EMPTY;
    return place.isAllHerosDie() ? DEFEND_YIXIAOMIE : DEFEND_ENIMYZHANLING;
}

double Mine::getMyTopup() const {
    auto post = isMineTreasure();
    return post ? std::floor(defenders[*post].topup + 0.5) : 0;
}

double Mine::getMySpeed() const {
    auto post = isMineTreasure();
    return post ? TreasureDM::getFactSpeed(ore, defenders[*post].heroNum()) : 0;
}

double Mine::getPlunderCount() const {
    constexpr double Share = 0.4;
    double topup = 0;
    for (const MinePost& post : defenders) topup += post.topup;
    return std::floor(topup * Share + 0.5);
}

int64_t mineEnd(const Value& seconds) {
    constexpr int64_t Year = 31'536'000;
    return seconds ? ManagerTimer::getCurGameTIme() + within<int64_t>(seconds, 0, Year) : 0;
}

std::vector<MinePost> readMinePosts(const Value& list, const Ore& ore) {
    std::vector<MinePost> posts(static_cast<size_t>(ore.guard));
    for (const Value& record : list.items()) {
        auto place = static_cast<size_t>(record["position"].toInt()) - 1;
        if (place < posts.size()) posts[place] = readPost(record);
    }
    return posts;
}

std::optional<Mine> readMine(const Value& record) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(record["oreId"].toInt());
    if (record["treasureId"].toInt() <= 0 || !ore) return {};
    Mine mine{.treasureId = record["treasureId"].toInt(),
              .ore = *ore,
              .state = within<int>(record["state"], Mine::Wild, Mine::Held),
              .defenders = readMinePosts(record["defenders"], *ore)};
    if (mine.state == Mine::Held) {
        mine.miningEnd = mineEnd(record["remainTime"]);
        if (mine.isNonDefendTreasure()) mine.protectEnd = mineEnd(record["noDispatchTime"]);
    } else if (record["status"] == 1) {
        mine.fightEnd = mineEnd(record["cdTime"]);
    }
    return mine;
}
