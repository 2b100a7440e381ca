#pragma once

#include "battle/screens/WaveBattleView.h"
#include "shell/Countdown.h"

/// A member's turn at a city that the gang besieges. It begins at the wave that the gang has come to, and what
/// the defenders have lost stays lost. All waves share one time limit; whoever plays longer than a few minutes
/// is called back without a result.
class UnionBattleView : public WaveBattleView {
public:
    explicit UnionBattleView(const Fight& game);

protected:
    /// Without the counters of what enemies drop.
    UnionBattleView(const Fight& game, const std::string& background);
    static std::string placeOfCity(const Fight& game);
    void onEnter() override;

private:
    enum Status { STATUS_NORMAL, STATUS_FIGHT_TIME_OUT, STATUS_FIGHT_OVER };

    /// All waves share one.
    double timeLimit() const override;
    void prepareNextWave(const std::function<void()>& goOn) override;
    void showResult(int stars) override;
    void enterComplete();
    void countDamage();
    void callBack();

    Status status_ = STATUS_NORMAL;
    Countdown limit_;
    double damage_ = 0;
    double met_ = 0; ///< hit points of the present wave, when it came
};
