#pragma once

#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/HeroDM.h"
#include "protocol/Listener.h"

/// Reads heroes from the servers' records, lets the player's own grow, and hires others.
namespace HeroBO {

/// Applies answers; once, at the start of the program.
void connect();

/// A hero as servers send it. What is missing or out of range is as at a new hero.
HeroTable parseHeroTable(const Value& record);
/// The same as a bare list of numbers, as replays and as gang enemies come.
enum class ArrayForm { Replay, Gang };
HeroTable parseHeroArray(const Value& numbers, ArrayForm form);
/// Takes over the imbued lines that an answer tells of; the others stay.
void readImbue(std::array<ImbueLine, 3>& lines, int slot, const Value& record);
/// What a hero has left; absent: unhurt, which servers tell by a number, too.
std::optional<int64_t> readHp(const Value& hp);
/// A new hero, of one star.
HeroTable defaultHeroTable(int64_t heroId);
/// The fifth skill is as good as the worst of three gems.
void updateGemSkillLevel(HeroTable& hero);
std::string getGradeAsset(const HeroKind& kind);

/// Rises by steps, which cost souls and coins: `HeroDM::getStarStepCost`.
void asynPromoteHero(int64_t heroId, int steps, Listener<> done);
/// Whether there are souls for another step.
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

/// What a replay needs of a fight: both lineups and the orders of their main skills.
struct Replay {
    using SkillOrder = std::array<std::array<int64_t, 4>, 3>;
    struct Side {
        std::array<std::optional<HeroTable>, 6> heroes;
        SkillOrder skillOrder = {};
    };
    Side mine, enemy;
};
Value getUploadData(FormationPurpose purpose, const FightList& enemy, const Replay::SkillOrder& enemyOrder);
Replay readUploadData(const Value& data);

} // namespace HeroBO
