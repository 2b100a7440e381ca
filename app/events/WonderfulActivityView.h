#pragma once

#include "kit/UIView.h"

#include <vector>

class TabList;

/// The events that the server runs: a menu of them, and beside it the page of the chosen one.
class WonderfulActivityView : public UIView {
public:
    WonderfulActivityView();

private:
    void initMenu();
    /// A dot where something can be claimed, or that the player hasn't opened yet.
    void updateRedTip(size_t index);
    void showPage(size_t index);

    std::vector<int64_t> ids_;
    TabList* menu_ = nullptr;
    Node* page_ = nullptr;
};
