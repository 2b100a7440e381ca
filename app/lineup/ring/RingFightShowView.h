#pragma once

#include "lineup/ground/FightShowView.h"

/// The player's five heroes for the ring. Once they are settled, a tap names the one who fights next.
class RingFightShowView : public FightShowView {
public:
    RingFightShowView();

private:
    void chosePosition(int slot) override;
    void chose(int slot);

    Node* mark_ = nullptr;
};
