#pragma once

#include "lineup/ground/FormatView.h"
#include "simulator/TestData.h"

#include <functional>

/// One side of the simulator's lineups. While one of the player's heroes is held, it tells which of its bonds
/// are active.
class TestFightListView : public FormatView {
public:
    using Chosen = std::function<void(int slot)>;
    TestFightListView(TestData::Side side, Chosen chosen);

private:
    bool take(const Touch& touch);
    void addBadge(int slot, const HeroTable& hero);
    void showBonds(int slot);
    void hideBonds();

    TestData::Side side_;
    Chosen chosen_;
    int pressed_ = 0;
    Node* bonds_ = nullptr;
};
