#pragma once

#include "kit/UIView.h"

class TabList;

/// The achievements under three tabs, each with a dot while something can be taken there.
class AchievementView : public UIView {
public:
    AchievementView();

private:
    void openKind(size_t tab);
    void showTypes(size_t tab);

    TabList* kinds_;
    Node* types_ = nullptr;
};
