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
    bool isReady(const GuidePlan::Cue& cue);
    bool isMissed(const GuidePlan::Cue& cue);
    double secondsSince(int moment) const;
    bool isOneAside() const;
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
    /// Where in the lesson it is.
    enum class Course {
        Entering, ///< both sides run at each other
        Awaiting, ///< they fight until the next cue's hero can cast
        Delaying, ///< and then for as long as the cue wants
        Speaking, ///< the battle stands still
        Ending,   ///< the last words, and all that they lead to
    } course_ = Course::Entering;
    /// Steps of battle so far, without those in which a skill held it up. The moments below are counted by it.
    int now_ = 0;
    int lastCue_ = 0;
    int delayFrom_ = 0; ///< while there is no delay, now
    /// Who has been able to cast so far, and who has fallen.
    std::set<int64_t> ready_, fallen_;
};
