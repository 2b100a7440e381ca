#pragma once

#include "kit/UIView.h"

#include <string>
#include <vector>

class TabList;

/// The opening event: a tab for each of its seven days, and under them one for each kind of task of that day.
class Activity7DaysView : public UIView {
public:
    Activity7DaysView();

private:
    void addBanner();
    void openDay(int day);
    void showDay(int day);
    void showGroups(int day, const std::vector<std::string>& names);
    void showGroup(int day, size_t index);

    TabList* days_;
    /// What belongs to the shown day, and in it what belongs to the shown kind.
    Node* detail_ = nullptr;
    TabList* groups_ = nullptr;
    Node* content_ = nullptr;
};
