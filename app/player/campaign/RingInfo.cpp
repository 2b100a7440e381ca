#include "player/campaign/RingInfo.h"

#include "gamedata/Formation.h"
#include "player/HeroBO.h"
#include "player/UserData.h"
#include "protocol/Request.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr size_t Slots = 5;

std::vector<HeroTable> readEnemies(const Value& list) {
    std::vector<HeroTable> enemies;
    for (const Value& hero : list.items())
        if (enemies.size() < Slots) enemies.push_back(HeroBO::parseHeroTable(hero));
    return enemies;
}

void readRing(Request& answer) {
    Ring& ring = session<Ring>();
    ring.ringId = static_cast<int>(std::clamp<int64_t>(answer.data["ringId"].toInt(), 0, RING_GLODEN));
    ring.count = static_cast<int>(std::clamp<int64_t>(answer.data["count"].toInt(), 0, INT32_MAX));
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
        if (auto hp = HeroBO::readHp(pairs[slot * 2 + 1]); hp && !hired) ring.wounds.emplace_back(id, *hp);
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
    int count = session<Ring>().count;
    session<Ring>() = {.ringId = static_cast<int>(choice.param["ringId"].toInt()),
                       .count = std::max(count - 1, 0),
                       .enemyHeroBattleId = choice.data["enemyHeroBattleId"].toInt(),
                       .enemyHero = readEnemies(choice.data["enemyHero"])};
}

} // namespace

void RingInfo::connect() {
    Request::onAnswer("ringInfo", readRing);
    Request::onAnswer("ringPart", readPart);
    Request::onAnswer("ringChoose", beginRing);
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

void RingInfo::updateFight(int64_t grid, int64_t heroId, int64_t heroHp, int64_t enemyGrid, int64_t enemyHeroId,
                           int64_t enemyHeroHp) {
    Ring& ring = session<Ring>();
    ring.grid = grid;
    ring.enemyGrid = enemyGrid;
    for (HeroTable& enemy : ring.enemyHero)
        if (enemy.heroId == enemyHeroId) enemy.heroHp = enemyHeroHp;
    std::erase_if(ring.wounds, [heroId](const auto& wound) { return wound.first == heroId; });
    ring.wounds.emplace_back(heroId, heroHp);
}
