#include "gamedata/battle/Fighter.h"
#include "tests/balance/Studies.h"

#include "tests/balance/ModelPlayer.h"

#include <cstdio>

void Studies::playCampaign(BattleMode mode) {
    constexpr int Battles = 50, Early = 6;
    std::printf("won  %d levels early  3 stars  hit points lost  seconds\n", Early);
    for (const Combat& stage : CombatDM::getAll()) {
        if (CombatDM::getCombatFighters(mode, stage.combatId).empty()) continue;
        double won = 0, early = 0, unharmed = 0, lost = 0, seconds = 0;
        for (uint32_t seed = 1; seed <= Battles; ++seed) {
            Lineups::Outcome outcome = ModelPlayer::fightStage(mode, stage, seed);
            won += outcome.result == Battle::Won;
            early += ModelPlayer::fightStage(mode, stage, seed, Early).result == Battle::Won;
            unharmed += outcome.result == Battle::Won && size_t(outcome.alive) == outcome.end.attacker.size();
            lost += outcome.lost;
            seconds += outcome.seconds;
        }
        std::printf("%3.0f%%  %3.0f%%  %3.0f%%  %3.0f%% %-20s  %3.0f  %d %s\n", 100 * won / Battles,
                    100 * early / Battles, 100 * unharmed / Battles, 100 * lost / Battles,
                    std::string(static_cast<size_t>(20 * lost / Battles), '#').c_str(), seconds / Battles,
                    static_cast<int>(stage.combatId), stage.combatName.c_str());
    }
}
