#pragma once

#include "battle/screens/WaveBattleView.h"
#include "guide/GuidePlan.h"

#include <set>

class NewerBattleView;

/// A battle that teaches how to fight: it always comes out the same, and stands still when there is something
/// to say. The last ones win a stage of the campaign.
class GuideBattleView : public WaveBattleView {
public:
    /// `over` is called when the player may go.
    GuideBattleView(const GuidedBattle& guided, std::function<void()> over);

protected:
    void showWave() override {}
    void showResult(int stars) override;

private:
    void direct();
    bool isDue(const GuidePlan::Cue& cue);
    bool isReady(const GuidePlan::Cue& cue);
    bool isMissed(const GuidePlan::Cue& cue);
    void inspire(const GuidePlan::Cue& cue);
    BaseEntity* find(int64_t heroId);

    void play(int phase, BaseEntity* caster = nullptr);
    void carryOut(const std::string& act, BaseEntity* caster);
    bool isDoomed() const;
    void shakeWorld();
    void strikeAllDown();
    void showSouls(const std::vector<Vec2>& fallen);
    void endFight();
    void waitForResult();
    void pointBeside();
    void leave();
    void skipGuide();

    const int kind_;
    const GuidePlan& plan_;
    std::function<void()> over_;
    NewerBattleView* advice_;
    size_t nextCue_ = 0;
    /// Steps of battle since the next cue's hero was ready.
    int ticks_ = 0;
    /// Steps of battle since the last cue.
    int waited_ = 0;
    /// Who has been able to cast so far, and who has fallen.
    std::set<int64_t> ready_, fallen_;
    bool entered_ = false;
    bool speaking_ = false;
    bool finished_ = false;
};
