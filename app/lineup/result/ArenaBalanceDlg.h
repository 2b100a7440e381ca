#pragma once

#include "lineup/result/BalanceDlg.h"

class BitmapLabel;
class ItemView;

/// Ends a challenge in the arena, with the new rank and what it has brought. After a replay it only tells the
/// damage.
class ArenaBalanceDlg : public BalanceDlg {
public:
    /// With the stars of whoever attacked; 0: lost.
    ArenaBalanceDlg(const Fight& game, int star);

private:
    void onShowEnd() override;

    void onShowResult();
    void onShowReplay();
    void onShowRank();
    void onShowAwards();
    void doubleAwards();
    void createDlgButton();

    bool isReplay_;
    Node* row_ = nullptr;
    Node* frame_ = nullptr;
    std::vector<ItemView*> awards_;
};
