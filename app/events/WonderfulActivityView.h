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
    void showPage(size_t index);

    std::vector<int64_t> ids_;
    TabList* menu_ = nullptr;
    Node* page_ = nullptr;
};
