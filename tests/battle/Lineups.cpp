#include "tests/battle/Lineups.h"

#include "gamedata/FightDM.h"
#include "gamedata/SkillDM.h"
#include "player/campaign/UserFightData.h"

#include <algorithm>

HeroTable Lineups::hero(int64_t heroId, const Grown& grown) {
    HeroTable hero{.heroId = heroId, .kind = &heroKind(heroId), .heroLv = grown.level};
    hero.heroStar = grown.star > 0 ? grown.star : hero.kind->defaltStar;
    hero.quality = grown.quality;
    hero.destinyLevel = grown.destiny;
    hero.equipLv = {grown.level, grown.level, grown.level, grown.level, grown.weapon};
    for (int index = 1; index <= 4; ++index)
        hero.skillLv[static_cast<size_t>(index - 1)] =
            SkillDM::isSkillOpen(hero, index) ? std::max(0, SkillDM::getMaxLevel(index, grown.level)) : 0;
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
                                const std::vector<std::vector<Fighter>>& waves, double seed, BattleMode mode) {
    Battle battle(mode);
    battle.lockAutoFight();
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
    return outcome;
}
