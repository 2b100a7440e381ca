#pragma once

#include "kit/UIView.h"

class GangApplyListView;
class GangTrendsListView;
class Label;

/// A gang's hall: its members, its news, and for officers who wants to join.
class GangFunView : public UIView {
public:
    GangFunView();

private:
    void addGifts();
    void updateGivePower();
    void addPages();
    void clickPageCallback(size_t index);

    Label* gifts_[2] = {};
    GangTrendsListView* trends_ = nullptr;
    GangApplyListView* applicants_ = nullptr;
};
