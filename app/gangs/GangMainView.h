#pragma once

#include "kit/UIView.h"

#include <optional>

/// The house of gangs. Whoever is in none finds, looks for or founds one here; members see theirs.
class GangMainView : public UIView {
public:
    GangMainView();

private:
    void closeDialogs();
    /// Asks the server first.
    void show();
    void showOffers();

    Node* content_ = nullptr;
    /// The gang that it is about; 0: the page for whoever is in none.
    std::optional<int64_t> shown_;
};
