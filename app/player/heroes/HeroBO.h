#pragma once

#include "gamedata/heroes/HeroDM.h"
#include "protocol/Listener.h"

/// Lets the player's heroes grow, makes new ones of their souls, and hires those of others.
namespace HeroBO {

/// Applies answers; once, at the start of the program.
void connect();

std::string getGradeAsset(const HeroKind& kind);

/// Rises by steps, which cost souls and coins: `HeroDM::getStarStepCost`.
void asynPromoteHero(int64_t heroId, int steps, Listener<> done);
/// Whether heroes may rise yet, and there are souls for another step.
bool canUpStar(const HeroTable& hero);
bool haveAnyHeroCanUpStar();
/// Makes a hero of its souls.
void asynComposeHero(int64_t heroId, Listener<> done);
/// Whether all souls are there for a hero whom the player doesn't have.
bool canRecruit(const HeroKind& hero);
bool anyHeroCanRecruit();

/// What one training costs; there are three types.
struct TrainCost {
    int pills;
    double ingots;
};
TrainCost getTrainCost(int type);
/// The pill for one of the five trained values, from 1.
int64_t getTrainPill(int fosterId);
struct Trained {
    bool success;
    double change; ///< of the value; it may fall
};
void asynHeroTrain(int64_t heroId, int fosterId, int type, Listener<const Trained&> done);

/// The heroes for hire, then in `HeroDM::getAllCanEmployHero`, and the one hired for a kind of battle, then in
/// `HeroDM::getEmployHero`.
void asynEmployHeroList(Listener<> done);
void asynEmployHero(const HeroDM::HireOffer& offer, EmployType type, Listener<> done);
void asynGetEmployHero(EmployType type, Listener<> done);

} // namespace HeroBO
