#pragma once

#include "kit/UIView.h"

#include <string>
#include <vector>

/// The events that the server runs: a menu of them, and beside it the page of the chosen one.
class WonderfulActivityView : public UIView {
public:
    WonderfulActivityView();

private:
    struct Entry {
        int64_t id;
        std::string name;
        bool operator==(const Entry&) const = default;
    };
    static std::vector<Entry> running();
    /// The page stays while its event does.
    void showMenu(const std::vector<Entry>& events);
    void showPage(int64_t id);

    Node* column_ = nullptr; ///< of the menu
    Node* page_ = nullptr;
    int64_t shown_ = 0;
};
