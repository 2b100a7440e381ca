#include "player/arena/RingInfo.h"

#include "gamedata/Within.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/items/Prize.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/requests/ArenaRequests.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr size_t Slots = 5;

std::vector<HeroTable> readEnemies(const Value& list) {
    std::vector<HeroTable> enemies;
    for (const Value& record : list.items()) {
        if (enemies.size() == Slots) break;
        HeroTable& enemy = enemies.emplace_back(HeroRecord::parseHeroTable(record));
        // On the other side only equipment counts.
        enemy.gemKey = {};
        enemy.train = {};
    }
    return enemies;
}

void readRing(Request& answer) {
    Ring& ring = session<Ring>();
    ring.ringId = within(answer.data["ringId"], 0, RING_GLODEN);
    ring.count = countOf(answer.data["count"]);
}

/// Pairs of a hero's id and what it has left; a hired hero comes as its negative id.
void readLineup(Ring& ring, const Value& pairs) {
    UserData::clearMember(HERO_FIGHT_FOR_RING);
    ring.wounds.clear();
    for (size_t slot = 0; slot < Slots; ++slot) {
        int64_t id = pairs[slot * 2].toInt();
        bool hired = id < 0;
        if (hired) id = -std::max(id, -INT64_MAX);
        if (!hired && !UserData::hasHero(id)) continue;
        UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_RING, static_cast<int>(slot) + 1, id, hired);
        if (auto hp = HeroRecord::readHp(pairs[slot * 2 + 1]); hp && !hired) ring.wounds.emplace_back(id, *hp);
    }
}

void readPart(Request& answer) {
    Ring& ring = session<Ring>();
    const Value& data = answer.data;
    ring.grid = data["grid"].toInt();
    ring.heroBattleId = data["heroBattleId"].toInt();
    ring.enemyGrid = data["enemyGrid"].toInt();
    ring.enemyHeroBattleId = data["enemyHeroBattleId"].toInt();
    ring.enemyHero = readEnemies(data["enemyHero"]);
    if (ring.ringId != RING_INVALID) readLineup(ring, data["heroList"]);
}

void beginRing(Request& choice) {
    const Ring before = session<Ring>();
    session<Ring>() = {.ringId = choice.param["ringId"].toInt32(),
                       .count = std::max(before.count - 1, 0),
                       .buffId = before.buffId,
                       .enemyHeroBattleId = choice.data["enemyHeroBattleId"].toInt(),
                       .enemyHero = readEnemies(choice.data["enemyHero"])};
}

void keepWounds(Ring& ring, const Value& duel) {
    ring.grid = duel["grid"].toInt();
    ring.enemyGrid = duel["enemyGrid"].toInt();
    for (HeroTable& enemy : ring.enemyHero)
        if (enemy.heroId == duel["enemyHeroId"].toInt()) enemy.heroHp = duel["enemyHp"].toInt();
    int64_t heroId = duel["heroId"].toInt();
    std::erase_if(ring.wounds, [heroId](const auto& wound) { return wound.first == heroId; });
    ring.wounds.emplace_back(heroId, duel["heroHp"].toInt());
}

/// The winner must go on; after a defeat the player chooses anew.
void endDuel(Request& end) {
    Ring& ring = session<Ring>();
    keepWounds(ring, end.param);
    bool won = end.param["star"].toInt() > 0;
    ring.heroBattleId = won ? end.param["heroId"].toInt() : 0;
    if (won) ring.enemyHeroBattleId = end.data["enemyHeroId"].toInt();
    ring.over = won ? ring.enemyHeroBattleId == 0 : !RingInfo::canFightHeroTable();
    if (ring.over) GetDayActive::add(TYPE_FIGHT_RING);
    ring.history.clear();
    for (const Value& duel : end.data["history"].items())
        ring.history.push_back({duel[0].toInt(), duel[1].toInt(), duel[2] == 1});
    FightGameBO::bookDrops(end.about<FightGame>(),
                           won ? parsePrize(end.data["ringAward"]) : std::vector<Award>());
}

} // namespace

void RingInfo::connect() {
    Request::onAnswer("ringInfo", readRing);
    Request::onAnswer("ringPart", readPart);
    Request::onAnswer("ringChoose", beginRing);
    Request::onAnswer("endRing", endDuel);
}

std::optional<int64_t> RingInfo::getHeroHp(int64_t heroId) {
    for (const auto& [id, hp] : session<Ring>().wounds)
        if (id == heroId) return hp;
    return {};
}

bool RingInfo::canFightHeroTable() {
    const auto& slots = session<Formations>()[HERO_FIGHT_FOR_RING].slots;
    return std::any_of(slots.begin(), slots.end(), [](const Formation::Slot& slot) {
        return slot.heroId != 0 && getHeroHp(slot.heroId) != 0;
    });
}

void RingInfo::asynEndRing(const Fight& game, const Outcome& duel, Listener<> done) {
    constexpr const char* Sign = "DUELS";
    constexpr int64_t Victory = 3;
    // When both fall, the enemy counts as the one who stands.
    int64_t heroHp = duel.won ? duel.heroHp : 0, enemyHp = duel.won ? 0 : std::max<int64_t>(1, duel.enemyHp);
    // Who loses by the clock still had some.
    double percent =
        duel.heroMaxHp > 0 ? 100 * static_cast<double>(duel.heroHp) / static_cast<double>(duel.heroMaxHp) : 0;
    ManagerRequest::requestEndRing(about(game, std::move(done)), ManagerUI::addCombatErrorDialog,
                                   duel.won ? Victory : 0, duel.grid, duel.heroId, heroHp, percent,
                                   duel.enemyGrid, duel.enemyHeroId, enemyHp, Sign);
}
