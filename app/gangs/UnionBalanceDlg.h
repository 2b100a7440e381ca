#pragma once

#include "lineup/result/BalanceDlg.h"

class Label;

/// Ends a battle against enemies whom the whole gang wears down together. It tells how far this fight has got,
/// and what it has brought.
class UnionBalanceDlg : public BalanceDlg {
public:
    static constexpr int TimeUp = -1;
    /// With the stars of the battle, 0: lost, or `TimeUp`: it was called off and there is nothing to tell.
    /// `share` is the part of all enemies' hit points that the damage makes, 0 to 1.
    explicit UnionBalanceDlg(const Fight& game, int star, double share = 0, int64_t damage = 0);

private:
    void onShowEnd() override;
    void addTimeUp();
    void addResult();
    Label* addLine(int words, const std::string& value, double height);
    /// Step by step downwards; gives the height of the last.
    double addGains();
    void addOk(double height);

    int star_;
    double share_;
    int64_t damage_;
};
