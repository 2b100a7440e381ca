#pragma once

#include "kit/UIView.h"
#include "player/shops/LotteryBO.h"

#include <functional>
#include <vector>

/// What recruiting brought, revealed one after another; each hero is met in person. At the end the player may
/// draw again.
class RecruitAwardView : public UIView {
public:
    /// The awards are booked already. `again` draws as many of the same kind.
    RecruitAwardView(LotteryBO::Kind kind, int times, const LotteryBO::Drawn& drawn,
                     std::function<void()> again);

    /// One thing is shown over the hall, ten have a hall of their own.
    static bool showsHall(LotteryBO::Kind kind, int times);
    /// Only once everything was seen.
    void onReturnCallback() override;

private:
    struct Won {
        Award award;
        bool isHero = false; ///< also when souls came in its place
        bool met = false;
    };
    static std::vector<Won> classAwardData(const LotteryBO::Drawn& drawn);
    void showAward();
    void meet(Won& hero);
    void pop(size_t index);
    Vec2 placeOf(size_t index) const;
    void finish();
    void onRecruitAgain();

    LotteryBO::Kind kind_;
    int times_;
    std::vector<Won> won_;
    std::function<void()> again_;
    Node* table_; ///< its middle is the screen's
    size_t shown_ = 0;
    bool finished_ = false;
};
