#include "player/battle/UserFightData.h"

#include "engine/services/Nth.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/heroes/SolderDM.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/ModeRules.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Session.h"

namespace {

bool isReplay(const FightGame& game) {
    return game.viewFor == VIEW_FOR_ARENA_REPLAY || game.viewFor == VIEW_FOR_ORE_REPLAY;
}

} // namespace

std::vector<Fighter> UserFightData::getPlayerFighters(const FightGame& game) {
    const ModeRow& mode = modeRow(game.viewFor);
    Wave lineup;
    if (isReplay(game)) {
        lineup = game.replayed;
    } else {
        FightList heroes = getFightList(mode.purpose);
        for (size_t slot = 0; slot < heroes.size(); ++slot) {
            if (!heroes[slot]) continue;
            lineup[slot] = makeFighter(*heroes[slot]);
            if (!heroes[slot]->isEmploy)
                lineup[slot]->hero.heroHp = ModeRules::getHeroHp(mode.purpose, heroes[slot]->heroId);
        }
    }
    addBonds(lineup);
    return parseFighters(lineup, mode.wounds == Wounds::None ? Wounds::None : Wounds::Hp);
}

SkillOrder UserFightData::getMySkillOrder(const FightGame& game) {
    return isReplay(game) ? game.replayedOrder
                          : session<Formations>()[modeRow(game.viewFor).purpose].skillOrder;
}

std::vector<Fighter> UserFightData::parseFighters(const Wave& wave, Wounds wounds) {
    Wave present = wave;
    for (size_t slot = 0; slot < present.size(); ++slot) {
        std::optional<Fighter>& fighter = present[slot];
        if (!fighter) continue;
        HeroTable& hero = fighter->hero;
        if (wounds == Wounds::None) hero.heroHp.reset();
        if (wounds != Wounds::HpAndMax) hero.heroMaxHp.reset();
        if (hero.heroHp && *hero.heroHp <= 0) {
            fighter.reset();
            continue;
        }
        fighter->index = static_cast<int>(slot) + 1;
        fighter->pt = static_cast<int>(slot % LANES) + 1;
    }
    std::vector<Fighter> fighters;
    for (size_t lane = 0; lane < LANES; ++lane) {
        std::optional<Fighter>& front = present[lane] ? present[lane] : present[lane + LANES];
        if (!front) continue;
        front->first = true;
        fighters.push_back(*std::exchange(front, {}));
    }
    for (const std::optional<Fighter>& rear : present)
        if (rear) fighters.push_back(*rear);
    return fighters;
}

void UserFightData::addBonds(Wave& wave) {
    FightList heroes = heroesOf(wave);
    for (std::optional<Fighter>& fighter : wave)
        if (fighter) fighter->cooperate = SolderDM::getHeroJiPanAttr(heroes, fighter->hero);
}

std::optional<SkillOrder> UserFightData::readSkillOrder(const Value& tactic) {
    if (tactic.size() != LANES) return {};
    SkillOrder order = {};
    for (size_t lane = 0; lane < order.size(); ++lane)
        for (size_t place = 0; place < order[lane].size(); ++place)
            order[lane][place] = tactic[lane][place].toInt();
    return order;
}

SkillOrder UserFightData::getEnemySkillOrder(const Wave& wave) {
    auto idAt = [&wave](size_t slot) { return wave[slot] ? wave[slot]->hero.heroId : 0; };
    SkillOrder order;
    for (size_t lane = 0; lane < LANES; ++lane) order[lane] = defaultLaneOrder(idAt(lane), idAt(lane + LANES));
    return order;
}

std::vector<Wave> UserFightData::parseGangEnemyHeros(const Value& enemies) {
    std::vector<Wave> waves(3);
    for (const Value& numbers : enemies.items()) {
        HeroTable hero = HeroRecord::parseHeroArray(numbers, HeroRecord::ArrayForm::Gang);
        if (hero.heroId == 0 || hero.group == 0 || hero.position == 0) continue;
        Wave& wave = nth(waves, hero.group);
        nth(wave, hero.position) = makeFighter(hero);
    }
    return waves;
}

Lineup UserFightData::lineupIds(FormationPurpose purpose) {
    Lineup ids;
    for (size_t slot = 0; slot < ids.size(); ++slot) {
        const Formation::Slot& place = session<Formations>()[purpose].slots[slot];
        ids[slot] = place.hired ? -place.heroId : place.heroId;
    }
    return ids;
}

HeroLife UserFightData::takeHired(FormationPurpose purpose, Lives& lives) {
    const auto& slots = session<Formations>()[purpose].slots;
    for (size_t slot = 0; slot < lives.size(); ++slot)
        if (slots[slot].hired) return std::exchange(lives[slot], {});
    return {};
}
