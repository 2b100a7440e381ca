#include "gamedata/HeroDM.h"
#include "gamedata/campaign/CombatDM.h"
#include "tests/battle/Lineups.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <random>
#include <string>

/// Fights battles by the thousand and tells what the numbers make of the game.
namespace {

using Slots = std::array<int64_t, 6>;

/// Two different lineups, those made for the front before the others.
std::array<Slots, 2> drawLineups(std::vector<const HeroKind*>& heroes, std::mt19937& random) {
    std::shuffle(heroes.begin(), heroes.end(), random);
    std::array<Slots, 2> lineups = {};
    for (size_t side = 0; side < 2; ++side) {
        std::vector<const HeroKind*> drawn(heroes.begin() + side * 6, heroes.begin() + (side + 1) * 6);
        std::stable_sort(drawn.begin(), drawn.end(),
                         [](const HeroKind* a, const HeroKind* b) { return a->pos < b->pos; });
        for (size_t slot = 0; slot < 6; ++slot) lineups[side][slot] = drawn[slot]->heroId;
    }
    return lineups;
}

/// Each hero's share of victories in lineups drawn at random.
void weighHeroes(int level, int star) {
    constexpr int battles = 10000;
    std::mt19937 random(1);
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    std::map<int64_t, std::pair<int, int>> shares; // won, of
    std::vector<double> seconds;
    int undecided = 0;
    Grown grown{.level = level, .star = star};
    for (int seed = 1; seed <= battles; ++seed) {
        auto [ours, theirs] = drawLineups(heroes, random);
        Lineups::Outcome outcome = Lineups::fight(Lineups::fighters(ours, grown),
                                                  {Lineups::fighters(theirs, grown)}, seed, VIEW_FOR_NONE);
        seconds.push_back(outcome.seconds);
        undecided += outcome.result == Battle::TimeUp;
        auto count = [&shares](const Slots& side, bool won) {
            for (int64_t hero : side) {
                shares[hero].first += won;
                ++shares[hero].second;
            }
        };
        count(ours, outcome.result == Battle::Won);
        count(theirs, outcome.result == Battle::Lost);
    }
    std::sort(seconds.begin(), seconds.end());
    std::printf("Level %d, star %d: battles last %.0f to %.0f s, half of them %.0f; %d of %d undecided\n",
                level, star, seconds[battles / 10], seconds[battles * 9 / 10], seconds[battles / 2], undecided,
                battles);
    std::vector<std::pair<double, const HeroKind*>> order;
    for (const auto& [id, share] : shares)
        order.emplace_back(100.0 * share.first / share.second, &heroKind(id));
    std::sort(order.begin(), order.end());
    for (const auto& [percent, kind] : order)
        std::printf("%5.1f%%  grade %d  star %d  class %d  %s\n", percent, kind->grade, kind->defaltStar,
                    kind->spacial, kind->heroName.c_str());
}

/// What each stage asks of an ordinary lord.
void playCampaign(BattleMode mode) {
    constexpr int battles = 50;
    std::printf("won  hit points lost  seconds\n");
    for (const Combat& stage : CombatDM::getAll()) {
        if (CombatDM::getCombatFighters(mode, stage.combatId).empty()) continue;
        double won = 0, lost = 0, seconds = 0;
        for (uint32_t seed = 1; seed <= battles; ++seed) {
            Lineups::Outcome outcome = Lineups::fightStage(mode, stage, seed);
            won += outcome.result == Battle::Won;
            lost += outcome.lost;
            seconds += outcome.seconds;
        }
        std::printf("%3.0f%%  %3.0f%% %-20s  %3.0f  %d %s\n", 100 * won / battles, 100 * lost / battles,
                    std::string(static_cast<size_t>(20 * lost / battles), '#').c_str(), seconds / battles,
                    static_cast<int>(stage.combatId), stage.combatName.c_str());
    }
}

} // namespace

int main(int count, char** words) {
    std::string what = count > 1 ? words[1] : "";
    auto number = [&](int position, int otherwise) {
        return count > position ? std::atoi(words[position]) : otherwise;
    };
    if (what == "heroes") {
        weighHeroes(number(2, 30), number(3, 3));
    } else if (what == "campaign") {
        playCampaign(static_cast<BattleMode>(number(2, VIEW_FOR_CHAPTER)));
    } else {
        std::fprintf(stderr,
                     "balance heroes [LEVEL] [STAR]   what each is worth\n"
                     "balance campaign [MODE]         what each stage asks: 1, elite 2, purgatory 21\n");
        return 2;
    }
    return 0;
}
