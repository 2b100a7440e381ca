/*
 * Lets drawn teams of equal growth fight thousands of battles and prints how often one side wins.
 * Three experiments follow each other: front and rear exchanged, bonds taken away, and teams
 * sorted by how many heroes of a job they hold. The draws and the battle seeds start from fixed
 * numbers, so a change in the tables shows against the same series.
 */
#include "gamedata/heroes/HeroKind.h"
#include "tests/balance/Studies.h"

#include "engine/services/Files.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/SolderDM.h"
#include "tests/balance/ModelPlayer.h"
#include "tests/balance/Tally.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <random>

namespace {

constexpr int Battles = 4000;

using Slots = ModelPlayer::Slots;
using ModelPlayer::drawTeam;

Battle::Result fight(const std::vector<Fighter>& ours, const std::vector<Fighter>& theirs, int seed) {
    return Lineups::fight(ours, {theirs}, seed, VIEW_FOR_NONE).result;
}

void weighOrder(const Grown& grown) {
    std::mt19937 random(1);
    Tally tally;
    for (int seed = 1; seed <= Battles; ++seed) {
        Slots ours = drawTeam(random), theirs = drawTeam(random);
        // Turning by three exchanges the halves: slots 0 1 2 3 4 5 become 3 4 5 0 1 2.
        std::rotate(ours.begin(), ours.begin() + 3, ours.end());
        tally.count(fight(Lineups::fighters(ours, grown), Lineups::fighters(theirs, grown), seed), true);
    }
    std::printf("%5.1f%%  with front and rear exchanged\n", tally.share());
}

/// Teams around a bond, once with what bonds give and once without.
void weighBonds(const Grown& grown) {
    std::mt19937 random(1);
    Tally with, without;
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    for (int seed = 1; seed <= Battles; ++seed) {
        // The bond's heroes are asked for, so the team holds them all. Each hero must have a bond,
        // since the modulo below needs a list that isn't empty.
        const auto& bonds = SolderDM::getHeroSolder(heroes[random() % heroes.size()]->heroId);
        Slots ours = drawTeam(random, bonds[random() % bonds.size()]->condition), theirs = drawTeam(random);
        std::vector<Fighter> team = Lineups::fighters(ours, grown), enemies = Lineups::fighters(theirs, grown);
        with.count(fight(team, enemies, seed), true);
        // The same team meets the same enemies with the same seed again, so the two shares differ
        // by nothing but the bonds.
        for (Fighter& fighter : team) fighter.cooperate = {};
        without.count(fight(team, enemies, seed), true);
    }
    std::printf("%5.1f%%  around a bond; %.1f%% if bonds gave nothing\n", with.share(), without.share());
}

std::map<int64_t, std::string> readJobs() {
    std::map<int64_t, std::string> jobs;
    for (const Value& hero : Value::parse(*Files::read("rules/heroes.json"))["records"].items())
        jobs[hero[0].toInt()] = hero[2].text();
    return jobs;
}

/// How teams fare by the number of their walls, healers and so on.
void weighJobs(const Grown& grown) {
    constexpr int Most = 3;
    std::map<int64_t, std::string> jobs = readJobs();
    std::map<std::string, std::array<Tally, Most + 1>> tallies;
    std::mt19937 random(1);
    // More battles than above, as they are spread over the cells of a table.
    for (int seed = 1; seed <= 3 * Battles; ++seed) {
        std::array<Slots, 2> teams = {drawTeam(random), drawTeam(random)};
        Battle::Result result =
            fight(Lineups::fighters(teams[0], grown), Lineups::fighters(teams[1], grown), seed);
        for (size_t side = 0; side < 2; ++side) {
            std::map<std::string, int> numbers;
            // Adding zero enters the jobs that this team lacks; without it the column for none
            // would stay empty.
            for (const auto& [id, job] : jobs) numbers[job] += 0;
            for (int64_t hero : teams[side]) ++numbers[jobs[hero]];
            // Both teams are counted, each from its own side. Four healers go into the last
            // column, as min(4, 3) is 3.
            for (const auto& [job, number] : numbers)
                tallies[job][static_cast<size_t>(std::min(number, Most))].count(result, side == 0);
        }
    }
    std::printf("won with   none      1      2   more\n");
    for (const auto& [job, byNumber] : tallies) {
        std::printf("%-9s", job.c_str());
        // Cells with fewer than 100 battles show a dash, as chance would rule their share.
        for (const Tally& tally : byNumber)
            tally.all() < 100 ? std::printf("      -") : std::printf(" %5.1f%%", tally.share());
        std::printf("\n");
    }
}

} // namespace

void Studies::weighTeams(int level) {
    Grown grown = ModelPlayer::grownAt(level);
    weighOrder(grown);
    weighBonds(grown);
    weighJobs(grown);
}
