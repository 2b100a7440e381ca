#pragma once

#include "kit/UIView.h"

/// The hall of the three rings: what each pays, and how many the player may still enter today.
class RingView : public UIView {
public:
    RingView();

private:
    void addRing(int ringId, Vec2 middle);
    void onChoseBegan(int ringId, Node* stage);
    void onChosePosition(int ringId);

    int choseIndex_ = 0; ///< the ring that is lit; 0: none yet
    Node* choseEffect_ = nullptr;
};
