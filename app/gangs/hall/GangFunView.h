#pragma once

#include "kit/UIView.h"

class GangApplyListView;
class GangTrendsListView;
class MultiPageView;

/// A gang's hall: its members, its news, and for officers who wants to join.
class GangFunView : public UIView {
public:
    GangFunView();

private:
    void addGifts();
    void addPages();
    void clickPageCallback(size_t index);

    MultiPageView* pages_;
    size_t shown_ = 0;
    GangTrendsListView* trends_ = nullptr;
    GangApplyListView* applicants_ = nullptr;
};
