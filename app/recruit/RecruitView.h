#pragma once

#include "kit/UIView.h"
#include "player/shops/LotteryBO.h"

#include <vector>

class RecruitOffer;

/// The recruit hall: good men for coins, famous ones for ingots, and for those of a VIP level the heroes of the
/// week.
class RecruitView : public UIView {
public:
    RecruitView();

private:
    void addFigures();
    void addTabs();
    Vec2 figurePlace() const;
    Vec2 tabPlace(size_t index) const;
    void addOffer(double wait);
    void enter();
    void setRecruitIndex(LotteryBO::Kind kind);
    void draw(LotteryBO::Kind kind, int times);
    void celebrate(LotteryBO::Kind kind, int times, const LotteryBO::Drawn& drawn);
    void showResult(LotteryBO::Kind kind, int times, const LotteryBO::Drawn& drawn);

    size_t kinds_ = 0;
    LotteryBO::Kind kind_;
    /// While the hall turns to another kind.
    bool busy_ = false;
    std::vector<Node*> figures_;
    std::vector<Node*> tabs_;
    Node* mark_ = nullptr;
    RecruitOffer* offer_ = nullptr;
};
