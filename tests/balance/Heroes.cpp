#include "gamedata/heroes/HeroKind.h"
#include "tests/balance/Studies.h"

#include "tests/balance/ModelPlayer.h"
#include "tests/balance/Tally.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <random>

void Studies::weighHeroes(int level) {
    constexpr int Battles = 8000, EqualStar = 3;
    std::mt19937 random(1);
    std::map<int64_t, Tally> tallies;
    std::vector<double> seconds;
    int undecided = 0;
    Grown grown = ModelPlayer::grownAt(level);
    grown.star = std::max(grown.star, EqualStar);
    for (int seed = 1; seed <= Battles; ++seed) {
        ModelPlayer::Slots ours = ModelPlayer::drawTeam(random), theirs = ModelPlayer::drawTeam(random);
        Lineups::Outcome outcome = Lineups::fight(Lineups::fighters(ours, grown),
                                                  {Lineups::fighters(theirs, grown)}, seed, VIEW_FOR_NONE);
        seconds.push_back(outcome.seconds);
        undecided += outcome.result == Battle::TimeUp;
        for (int64_t hero : ours) tallies[hero].count(outcome.result, true);
        for (int64_t hero : theirs) tallies[hero].count(outcome.result, false);
    }
    std::sort(seconds.begin(), seconds.end());
    std::printf("Level %d: battles last %.0f to %.0f s, half of them %.0f; %d of %d undecided\n", level,
                seconds[Battles / 10], seconds[Battles * 9 / 10], seconds[Battles / 2], undecided, Battles);
    std::vector<std::pair<double, const HeroKind*>> order;
    for (const auto& [id, tally] : tallies) order.emplace_back(tally.share(), &heroKind(id));
    std::sort(order.begin(), order.end());
    std::printf("won    time up  grade  class\n");
    for (const auto& [percent, kind] : order)
        std::printf("%5.1f%%  %4.1f%%  %d  %d  %d %s\n", percent,
                    100 * tallies[kind->heroId].undecided / tallies[kind->heroId].all(), kind->grade,
                    kind->spacial, static_cast<int>(kind->heroId), kind->heroName.c_str());
}
