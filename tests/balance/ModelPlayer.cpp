#include "tests/balance/ModelPlayer.h"

#include "gamedata/battle/Fighter.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "player/battle/UserFightData.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <random>

namespace {

constexpr int64_t LiuBei = 1, DianWei = 20, XiaoQiao = 23, HuaTuo = 26;

/// Equipment and skills keep up with the hero's level. Stars come from elite stages, destiny from level 17 on,
/// the weapon from purgatory, imbued lines from 24, gems from 40, refinement from 50.
constexpr std::array<Grown, 9> Ages{{
    // level, star, weapon, destiny, gems, refined, imbued, trained
    {1, 1, 0, 1, 0, 1, 0, 0},
    {12, 1, 0, 1, 0, 1, 0, 0},
    {20, 2, 1, 2, 0, 1, 0, 0},
    {30, 3, 1, 4, 0, 1, 15, 0.01},
    {40, 3, 3, 6, 0, 1, 30, 0.02},
    {50, 4, 6, 8, 3, 1, 60, 0.05},
    {60, 4, 9, 10, 5, 20, 90, 0.08},
    {70, 5, 12, 12, 7, 35, 120, 0.12},
    {80, 6, 15, 15, 9, 50, 150, 0.2},
}};

/// Puts each where it belongs, as long as there is room.
std::vector<Fighter> place(const std::vector<const HeroKind*>& heroes, const std::vector<size_t>& slots,
                           const Grown& grown) {
    std::array<int64_t, 6> lineup = {};
    auto put = [&](const HeroKind* hero, auto fits) {
        for (size_t slot : slots)
            if (lineup[slot] == 0 && fits(slot)) {
                lineup[slot] = hero->heroId;
                return true;
            }
        return false;
    };
    std::vector<const HeroKind*> others;
    for (const HeroKind* hero : heroes)
        if (!put(hero, [hero](size_t slot) { return (slot < 3) == (hero->pos == HERO_POSITION_FRONT); }))
            others.push_back(hero);
    for (const HeroKind* hero : others) put(hero, [](size_t) { return true; });
    return Lineups::fighters(lineup, grown);
}

/// The heroes that may come to a lord of some level, in the order in which they do.
std::vector<const HeroKind*> draw(int level, uint32_t seed) {
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    std::erase_if(heroes, [level](const HeroKind* hero) { return hero->grade > 3 + level / 15; });
    std::shuffle(heroes.begin(), heroes.end(), std::mt19937(seed));
    return heroes;
}

void putFirst(std::vector<const HeroKind*>& heroes, int64_t heroId) {
    auto found = std::find(heroes.begin(), heroes.end(), &heroKind(heroId));
    if (found != heroes.end()) std::rotate(heroes.begin(), found, found + 1);
}

} // namespace

ModelPlayer::Slots ModelPlayer::drawTeam(std::mt19937& random, const std::vector<int64_t>& wanted) {
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    std::shuffle(heroes.begin(), heroes.end(), random);
    std::stable_partition(heroes.begin(), heroes.end(), [&wanted](const HeroKind* hero) {
        return std::find(wanted.begin(), wanted.end(), hero->heroId) != wanted.end();
    });
    Slots slots = {};
    size_t front = 0, rear = 3;
    for (const HeroKind* hero : heroes) {
        size_t& next = hero->pos == HERO_POSITION_FRONT ? front : rear;
        if (next < (hero->pos == HERO_POSITION_FRONT ? 3 : 6)) slots[next++] = hero->heroId;
    }
    return slots;
}

Grown ModelPlayer::grownAt(int level) {
    auto next =
        std::find_if(Ages.begin(), Ages.end(), [level](const Grown& age) { return age.level >= level; });
    if (next == Ages.end()) return Ages.back();
    if (next == Ages.begin()) return Ages.front();
    const Grown& last = next[-1];
    double share = double(level - last.level) / (next->level - last.level);
    auto between = [&](auto Grown::*value) {
        return static_cast<std::decay_t<decltype(last.*value)>>(
            std::lerp(double(last.*value), double(next->*value), share));
    };
    return {.level = level,
            .star = between(&Grown::star),
            .weapon = between(&Grown::weapon),
            .destiny = between(&Grown::destiny),
            .gems = between(&Grown::gems),
            .refined = between(&Grown::refined),
            .imbued = between(&Grown::imbued),
            .trained = between(&Grown::trained)};
}

std::vector<Fighter> ModelPlayer::lineup(int level, uint32_t seed,
                                         const std::function<bool(const HeroKind&)>& suits) {
    std::vector<const HeroKind*> heroes = draw(level, seed), chosen;
    putFirst(heroes, LiuBei);
    std::stable_partition(heroes.begin(), heroes.end(),
                          [&suits](const HeroKind* hero) { return suits(*hero); });
    for (int pos : {HERO_POSITION_FRONT, HERO_POSITION_REAR})
        for (const HeroKind* hero : heroes)
            if (hero->pos == pos && chosen.size() < (pos == HERO_POSITION_FRONT ? 3 : 6))
                chosen.push_back(hero);
    return place(chosen, {1, 0, 2, 4, 3, 5}, grownAt(level));
}

std::vector<Fighter> ModelPlayer::beginnersLineup(int stagesWon, int level, uint32_t seed) {
    std::vector<const HeroKind*> heroes = draw(level, seed);
    // Rewards bring three of them for certain.
    if (stagesWon >= 12) putFirst(heroes, HuaTuo);
    if (stagesWon >= 11) putFirst(heroes, DianWei);
    if (stagesWon >= 3) putFirst(heroes, XiaoQiao);
    putFirst(heroes, LiuBei);
    constexpr std::array<size_t, 13> Owned{3, 3, 3, 4, 4, 4, 4, 4, 4, 4, 4, 5, 6};
    heroes.resize(Owned[std::min<size_t>(static_cast<size_t>(stagesWon), Owned.size() - 1)]);
    std::vector<size_t> slots{1, 4};
    if (stagesWon >= 2) slots = {1, 0, 4, 3};
    if (stagesWon >= 5) slots = {1, 0, 2, 4, 3, 5};
    // The guide shows him once how equipment is upgraded. That it must be done again he learns from defeats.
    constexpr int Learnt = 12;
    Grown grown = grownAt(level);
    grown.bare = stagesWon < Learnt;
    return place(heroes, slots, grown);
}

int ModelPlayer::levelAt(BattleMode mode, const Combat& stage) {
    constexpr int EliteOpens = 7, PurgatoryOpens = 10, Highest = 80;
    int enemies = DataBase::table("s_combat").byId(stage.combatId)["monsterLv"].toInt32();
    switch (mode) {
    case VIEW_FOR_ELITE: return std::min(Highest, std::max(EliteOpens, enemies + 2));
    case VIEW_FOR_PURGATORY: return std::min(Highest, std::max(PurgatoryOpens, enemies + 5));
    default: return enemies;
    }
}

Lineups::Outcome ModelPlayer::fight(BattleMode mode, const Combat& stage, const std::vector<Wave>& enemies,
                                    uint32_t seed, int early) {
    std::vector<std::vector<Fighter>> waves;
    for (const Wave& wave : enemies) waves.push_back(UserFightData::parseFighters(wave));
    int level = std::max(1, levelAt(mode, stage) - early);
    bool beginner = mode == VIEW_FOR_CHAPTER && stage.sectionId == 1;
    auto lineup = beginner ? beginnersLineup(stage.combatIndex, level, seed) : ModelPlayer::lineup(level, seed);
    Lineups::Outcome outcome = Lineups::fight(lineup, waves, seed, mode);
    if (outcome.result != Battle::Won) outcome.lost = 1;
    return outcome;
}

Lineups::Outcome ModelPlayer::fightStage(BattleMode mode, const Combat& stage, uint32_t seed, int early) {
    return fight(mode, stage, CombatDM::getCombatFighters(mode, stage.combatId), seed, early);
}
