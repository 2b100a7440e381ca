#include "battle/view/LastingBattleView.h"

#include "player/campaign/FightGameBO.h"
#include "shell/Session.h"

namespace {

FightInfo::Energies energies(const std::array<int64_t, 3>& lanes) {
    return {double(lanes[0]), double(lanes[1]), double(lanes[2])};
}

std::array<int64_t, 3> energies(const FightInfo::Energies& lanes) {
    return {int64_t(lanes[0]), int64_t(lanes[1]), int64_t(lanes[2])};
}

ManagerRequest::Lives bySlot(const std::vector<Battle::Life>& side) {
    ManagerRequest::Lives lives = {};
    for (const Battle::Life& life : side)
        lives[static_cast<size_t>(life.index - 1)] = {life.heroId, static_cast<int64_t>(life.hp)};
    return lives;
}

} // namespace

LastingBattleView::LastingBattleView(const std::string& background)
    : WaveBattleView(background) {
    const FightGame& game = session<FightGame>();
    battle().setInitMp(energies(game.energies.mine), energies(game.energies.enemy));
    setPreparedCombats(UserFightData::Wounds::Hp);
}

void LastingBattleView::showResult(int stars) {
    if (stars > 0) battle().manager().recoverAttakcer();
    Battle::Statistics end = battle().statistics();
    report(stars, {.own = bySlot(end.attacker),
                   .enemy = bySlot(end.defender),
                   .manas = {energies(end.mana.attack), energies(end.mana.defence)}});
}
