#pragma once

#include "kit/UIView.h"

#include <vector>

class Label;
class TabList;

/// The Christmas event: its pages, the time left, and the players who were lucky.
class ChristmasActivityView : public UIView {
public:
    ChristmasActivityView();

private:
    /// The pages that the menu knows; only the first is on it.
    enum Page : int { Gifts = 1, Recharge = 2 };

    void initMenu();
    void showPage(Page page);
    void addHistory();
    /// The next two of the lucky players.
    void showHistory();
    void ruleBtnClicked();

    TabList* menu_ = nullptr;
    Page shown_ = Gifts;
    Node* page_ = nullptr;
    Label* lucky_ = nullptr;
    std::vector<std::string> history_;
    size_t told_ = 0;
};
