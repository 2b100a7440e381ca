#include "tests/battle/Lineups.h"

#include "gamedata/battle/FightDM.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/TrainDM.h"
#include "gamedata/items/EquipDM.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/GemBO.h"

#include <algorithm>
#include <cmath>

namespace {

/// The best piece that a hero of that level can wear.
int equipLevel(int64_t equipId, int heroLevel) {
    int level = 1;
    for (const EquipDM::Level* next; (next = EquipDM::getEquipInfo(equipId, level + 1)); ++level)
        if (next->heroLv > heroLevel) break;
    return level;
}

/// Lines of the hero's own attack on arms, of hit points on armour.
void imbue(HeroTable& hero, int points) {
    constexpr int MaxHp = 1, Attack = 3, MagAtk = 15;
    AttributeValues own = HeroDM::getHeroAttribute(hero.heroId, hero.heroStar, 0, hero.heroLv);
    int64_t attack = own[Attribute::attack] > own[Attribute::magAtk] ? Attack : MagAtk;
    for (int slot = 1; slot <= 5; ++slot) {
        bool arms = slot == 1 || slot == EquipDM::EQUIP_TYPE_SHENBING;
        int lines = EquipDM::getFumoLineNum(EquipDM::getEquipQuality(hero, slot));
        for (int line = 0; line < lines; ++line)
            hero.equipFumo[slot - 1][line] =
                arms ? ImbueLine{attack, double(points)} : ImbueLine{MaxHp, points * 8.0};
    }
}

void train(HeroTable& hero, double share) {
    AttributeValues full =
        HeroDM::getHeroAttribute(hero.heroId, hero.heroStar, hero.heroStarStep, HeroDM::getHeroMaxLevel());
    for (size_t i = 0; i < TrainDM::trained.size(); ++i) {
        double cap = TrainDM::getHeroTrainMaxValue(hero.heroId, static_cast<int>(i) + 1);
        hero.train[i] = std::floor(share * cap / 100 * full[TrainDM::trained[i]]);
    }
}

} // namespace

HeroTable Lineups::hero(int64_t heroId, const Grown& grown) {
    HeroTable hero{.heroId = heroId, .kind = &heroKind(heroId), .heroLv = grown.level};
    hero.heroStar = std::max(grown.star, hero.kind->defaltStar);
    hero.destinyLevel = grown.destiny;
    for (size_t slot = 0; slot < 4; ++slot)
        hero.equipLv[slot] = grown.bare ? 1 : equipLevel(hero.kind->equips[slot], grown.level);
    hero.equipLv[4] = grown.weapon;
    hero.quality = EquipDM::getQuality(1, hero.equipLv[0]);
    for (Refinement& refinement : hero.equipPurify) refinement.level = grown.refined;
    imbue(hero, grown.imbued);
    train(hero, grown.trained);
    for (int pos = 1; pos <= 3 && grown.gems > 0; ++pos)
        hero.gemKey[static_cast<size_t>(pos - 1)] =
            heroId * 10000 + pos * 100 + (grown.gems + 2) / 3 * 10 + (grown.gems + 2) % 3 + 1;
    for (int index = 1; index <= 4; ++index)
        if (SkillDM::isSkillOpen(hero, index))
            hero.skillLv[static_cast<size_t>(index - 1)] =
                grown.bare ? 1 : std::max(0, SkillDM::getMaxLevel(index, grown.level));
    GemBO::updateGemSkillLevel(hero);
    return hero;
}

Wave Lineups::wave(const std::array<int64_t, 6>& heroIds, const Grown& grown) {
    Wave wave;
    for (size_t slot = 0; slot < wave.size(); ++slot)
        if (heroIds[slot] != 0) wave[slot] = makeFighter(hero(heroIds[slot], grown));
    UserFightData::addBonds(wave);
    return wave;
}

std::vector<Fighter> Lineups::fighters(const std::array<int64_t, 6>& heroIds, const Grown& grown) {
    return UserFightData::parseFighters(wave(heroIds, grown));
}

Lineups::Outcome Lineups::fight(const std::vector<Fighter>& attackers,
                                const std::vector<std::vector<Fighter>>& waves, double seed, BattleMode mode,
                                const std::function<void(Battle&)>& prepare) {
    Battle battle(mode);
    if (prepare) prepare(battle);
    if (mode == VIEW_FOR_NONE)
        battle.lockAutoFight();
    else
        battle.switchAutoFight();
    battle.setFighters(attackers, true);
    battle.setOpponents(waves.front());
    Outcome outcome;
    for (size_t wave = 0; wave < waves.size(); ++wave) {
        if (wave > 0) {
            battle.manager().recoverAttakcer();
            battle.nextWave(waves[wave]);
        }
        battle.start(seed + static_cast<double>(wave));
        battle.startTimer(FightDM::combatTime);
        double begun = battle.manager().clock.time();
        outcome.result = battle.run();
        outcome.seconds += battle.manager().clock.time() - begun;
        if (outcome.result != Battle::Won) break;
    }
    outcome.alive = static_cast<int>(battle.manager().getAliveHeros().size());
    outcome.end = battle.statistics();
    double hp = 0, maxHp = 0;
    for (const Battle::Life& life : outcome.end.attacker) {
        hp += life.hp;
        maxHp += life.maxHp;
    }
    outcome.lost = 1 - hp / maxHp;
    return outcome;
}
