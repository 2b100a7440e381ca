#include "arena/ring/ChallengeBattleView.h"

#include "arena/ring/RingBalanceDlg.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightTitleBar.h"
#include "gamedata/battle/BuffDM.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "shell/Session.h"

namespace {

constexpr int Lane = 2;

/// Alone in the middle, without bonds.
std::vector<Fighter> duellist(const HeroTable& hero, std::optional<int64_t> hp) {
    Fighter fighter = makeFighter(hero);
    fighter.hero.heroHp = hp;
    fighter.hero.heroMaxHp.reset();
    fighter.index = fighter.pt = Lane;
    fighter.first = true;
    return {fighter};
}

std::vector<Fighter> ownFighter(int64_t heroId) {
    for (const HeroTable* hero : getFightList(HERO_FIGHT_FOR_RING))
        if (hero && hero->heroId == heroId) return duellist(*hero, RingInfo::getHeroHp(heroId));
    return {};
}

std::vector<Fighter> enemyFighter(const Ring& ring) {
    for (const HeroTable& hero : ring.enemyHero)
        if (hero.heroId == ring.enemyHeroBattleId) return duellist(hero, hero.heroHp);
    return {};
}

FightInfo::Energies middle(int64_t energy) {
    return {0, static_cast<double>(energy), 0};
}

} // namespace

ChallengeBattleView::ChallengeBattleView(const Fight& game)
    : WaveBattleView(game, "bjc") {
    const Ring& ring = session<Ring>();
    titleBar()->disablePause();
    hideHeadsBut(Lane);
    battle().setInitMp(middle(ring.grid), middle(ring.enemyGrid));
    battle().enterComplete = [this] { addRingBuff(); };
    setCombats(ownFighter(game->fightParam["heroId"].toInt()), {enemyFighter(ring)});
}

void ChallengeBattleView::addRingBuff() {
    static const Skill ringSkill;
    const Buff* buff = BuffDM::getData(game()->ringBuffId);
    if (!buff) return;
    for (BaseEntity* hero : battle().manager().attackers()) hero->addBuff(hero, ringSkill, *buff);
}

void ChallengeBattleView::showResult(int stars) {
    constexpr size_t Middle = Lane - 1;
    Battle::Statistics end = battle().statistics();
    RingInfo::Outcome duel{.won = stars > 0,
                           .grid = static_cast<int64_t>(end.mana.attack[Middle]),
                           .enemyGrid = static_cast<int64_t>(end.mana.defence[Middle])};
    for (const Battle::Life& own : end.attacker) {
        duel.heroId = own.heroId;
        duel.heroHp = static_cast<int64_t>(own.hp);
        duel.heroMaxHp = static_cast<int64_t>(own.maxHp);
    }
    for (const Battle::Life& enemy : end.defender) {
        duel.enemyHeroId = enemy.heroId;
        duel.enemyHp = static_cast<int64_t>(enemy.hp);
    }
    RingInfo::asynEndRing(game(), duel,
                          {this, [this, won = duel.won] { make<RingBalanceDlg>(game(), won)->open(); }});
}
