#pragma once

#include "gamedata/items/GemDM.h"
#include "kit/UIView.h"

/// The star platform: here an immortal is sought, for coins or for ingots, who turns materials into models and
/// cream.
class ZhanXingTaiView : public UIView {
public:
    ZhanXingTaiView();

private:
    void showWays();
    void addWay(double aside, GemDM::NpcCostType cost);
    void seek(GemDM::NpcCostType cost);
    void find();

    void showImmortal();
    void seekAgain();
    void convert();

    /// Lets the present page fade, then shows another.
    void turn(void (ZhanXingTaiView::*show)());
    Node* addPage();

    Node* page_ = nullptr;
    Handle<Node> search_;
    bool seeking_ = false;
};
