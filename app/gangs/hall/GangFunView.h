#pragma once

#include "kit/UIView.h"

class GangApplyListView;
class GangTrendsListView;

/// A gang's hall: its members, its news, and for officers who wants to join.
class GangFunView : public UIView {
public:
    GangFunView();

private:
    void addGifts();
    void addPages();
    void clickPageCallback(size_t index);

    GangTrendsListView* trends_ = nullptr;
    GangApplyListView* applicants_ = nullptr;
};
