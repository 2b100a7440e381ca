#pragma once

#include "kit/UIView.h"

class GridList;
class Label;

/// A gang's hall: its members, its news, and for officers who wants to join.
class GangFunView : public UIView {
public:
    GangFunView();

private:
    void addGifts();
    void addPages();
    void addMembers(Node* page);
    void addTrends(Node* page);
    void addApplicants(Node* page);
    void showPage(size_t index);

    void updateGifts();
    void openMember(size_t index);
    void openApplicant(size_t index);

    Label* gifts_[2] = {};
    GridList* members_ = nullptr;
    GridList* trends_ = nullptr;
    GridList* applicants_ = nullptr;
};
