#include "battle/screens/LastingBattleView.h"

#include "player/battle/FightGameBO.h"

#include <algorithm>

namespace {

FightInfo::Energies energies(const ByLane<int64_t>& lanes) {
    return {double(lanes[0]), double(lanes[1]), double(lanes[2])};
}

ByLane<int64_t> energies(const FightInfo::Energies& lanes) {
    return {int64_t(lanes[0]), int64_t(lanes[1]), int64_t(lanes[2])};
}

} // namespace

LastingBattleView::LastingBattleView(const Fight& game, const std::string& background)
    : WaveBattleView(game, background) {
    battle().setInitMp(energies(game->energies.mine), energies(game->energies.enemy));
}

void LastingBattleView::showResult(int stars) {
    Battle::Statistics end = battle().statistics();
    // Nobody is left to hold the place, though the last one may have struck once more as he fell.
    bool held = std::ranges::any_of(end.defender, [](const Battle::Life& guard) { return guard.hp > 0; });
    if (!held) stars = std::max(stars, 1);
    report(stars, {.own = Battle::bySlot(end.attacker),
                   .enemy = Battle::bySlot(end.defender),
                   .manas = {energies(end.mana.attack), energies(end.mana.defence)}});
}
