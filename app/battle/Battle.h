#pragma once

#include "battle/field/FightManager.h"
#include "protocol/Lineup.h"

#include <map>
#include <optional>
#include <vector>

/// A battle from the entry of both sides to its end, wave after wave. It goes on by steps of 1/60 s, with
/// somebody who shows it or without; the same seed and lineups give the same battle.
///
///     Battle battle(VIEW_FOR_CHAPTER, stage);
///     battle.onComplete = [this](Battle::Result result) { ... };
///     battle.setFighters(UserFightData::getPlayerFighters(game), true);
///     battle.setOpponents(UserFightData::parseFighters(game.groups[0]));
///     battle.start();
///     battle.startTimer(FightDM::combatTime);
///
/// Then `step` on every step. An error of the tables ends the battle as if the time had run out, and is thrown
/// from there.
class Battle {
public:
    /// Without a stage nobody watches.
    explicit Battle(BattleMode mode, Stage* stage = nullptr);
    ~Battle();

    enum Result { TimeUp = 0, Won = 1, Lost = 2 };

    /// The end of a wave.
    std::function<void(Result)> onComplete;
    /// A death that ended nothing. As a rule the rear of the lane comes on: `manager().exchangeDown`.
    std::function<void(BaseEntity&)> onContinue;
    /// Every death, before it counts.
    std::function<void(BaseEntity&)> onHeroDie;
    /// More enemies come for those who fall: it lasts until its time is up or the attackers have lost.
    bool endless = false;
    /// There another enemy comes for one who has fallen, if anybody still holds that row against it.
    void replace(BaseEntity& fallen, const std::function<Fighter(int lane)>& createEnemy);
    /// Both sides are there and run at each other: the time for the buffs of a scene.
    std::function<void()> enterComplete;

    FightManager& manager() { return manager_; }
    const FightManager& manager() const { return manager_; }

    void setFighters(const std::vector<Fighter>& records, bool manual, double mp = 0);
    void setOpponents(const std::vector<Fighter>& records, bool manual = false, double mp = 0);
    /// In place of what the lanes have, as carried over from an earlier fight.
    void setInitMp(const FightInfo::Energies& attack, const FightInfo::Energies& defence);
    /// The attackers cast by themselves, and nothing holds the battle for them.
    void lockAutoFight();
    /// The attackers cast by themselves, or leave it to the player again. The new state.
    bool switchAutoFight();

    /// A wave begins. Without a seed the battle goes on with the dice that it has, at first by the device's
    /// clock.
    void start(std::optional<double> seed = {});
    /// The time limit, counted from now on.
    void startTimer(double seconds);
    void stopTime();
    /// Seconds left of the last limit, also when it counts no more; nothing before the first.
    std::optional<double> timeLeft() const;
    /// By 1/60 s.
    void step();
    /// Fights on at once, without anybody watching, until the wave is over.
    Result run();
    /// After a won wave: the attackers as they are now meet others, in a new wave to be started.
    void nextWave(const std::vector<Fighter>& opponents);

    /// Its time stands still, and its figures with it. Not while they do for a skill anyway:
    /// `Spotlight::scenePaused`.
    void pause();
    void resume();

    /// In the order of the records that were set.
    struct Life {
        double hp = 0;
        double maxHp = 0;
        int64_t heroId = 0;
        int index = 0; ///< the slot, 1 to 6
    };
    struct Statistics {
        std::vector<Life> attacker, defender;
        struct {
            FightInfo::Energies attack, defence;
        } mana;
    };
    Statistics statistics() const;
    /// One side as servers want to hear of it.
    static Lives bySlot(const std::vector<Life>& side);

    /// What each slot's hero has dealt.
    struct Meter {
        int64_t heroId = 0;
        double damage = 0;
    };
    using Meters = std::map<int, Meter>;
    Meters damageMaters(int direction) const;
    /// The attackers' in all waves so far, and the defenders' of each.
    const Meters& myDamageList() const { return myDamageList_; }
    const std::vector<Meters>& oppDamageList() const { return oppDamageList_; }

private:
    void enter(const FightManager::Fronts& fronts);
    void provoke(const FightManager::Fronts& fronts);
    void rush();
    void heroRush(int row, double delay, double wait);
    Piece distPiece(const BaseEntity& entity) const;
    void heroDied(BaseEntity& entity);
    /// When a side has nobody left.
    bool endIfDecided();
    void timeIsUp();
    void complete(Result result);

    FightManager manager_;
    std::vector<Timer> course_;
    Timer fightTimer_;
    std::optional<int> ticksLeft_;
    bool firstBattle_ = true;
    bool manual_ = false;
    bool paused_ = false;
    std::optional<Result> result_;
    Meters myDamageList_;
    std::vector<Meters> oppDamageList_;
};
