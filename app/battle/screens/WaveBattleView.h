#pragma once

#include "battle/screens/FightView.h"
#include "player/battle/UserFightData.h"

/// A battle of one or several waves of enemies, which the same heroes fight one after another. Between them
/// they recover a little and walk on to the next screen of the field.
class WaveBattleView : public FightView {
protected:
    using FightView::FightView;

    /// The battle as it was prepared: the player's lineup against all waves, or those that are left from one on
    /// (counted from 0). Begins at once.
    void setPreparedCombats(size_t first = 0);
    /// The same with fighters of one's own choice.
    void setCombats(std::vector<Fighter> fighters, std::vector<std::vector<Fighter>> waves, size_t first = 0);
    /// How it ended: 1 to 3 stars by the heroes who fell, 0 for a lost battle.
    virtual void showResult(int stars) = 0;
    /// What lies on the field is gathered before they walk on.
    virtual void pickUp() {}
    /// The number of the wave, at the head of the screen.
    virtual void showWave();
    /// Seconds for the wave that begins.
    virtual double timeLimit() const;
    /// A wave is beaten: the next one comes when `goOn` is called.
    virtual void prepareNextWave(const std::function<void()>& goOn) { goOn(); }
    /// Seconds until they walk on to the next wave.
    virtual double restTime() const { return 1; }
    /// What is left of the fighters counts in the next battle: after a victory they recover once more.
    virtual bool leavesTraces() const { return false; }
    /// The present wave has ended; as a rule others follow, or the cheers.
    virtual void waveIsOver(Battle::Result result);
    /// Goes on to the result.
    void end(int stars);
    /// The present wave, counted from 0.
    size_t wave() const { return combatIndex_; }
    /// A wave begins, whose fighters are there. Without a seed it takes its course by chance.
    virtual void start(std::optional<double> seed);

private:
    void showNextCombat();
    void runToOrigin(std::function<void()> callback);
    int calcStar();

    std::vector<Fighter> myHeros_;
    std::vector<std::vector<Fighter>> combats_;
    size_t firstIndex_ = 0;
    size_t combatIndex_ = 0;
    Node* waveLabel_ = nullptr;
};
