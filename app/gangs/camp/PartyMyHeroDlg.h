#pragma once

#include "kit/dialogs/BaseDialog.h"

class GridList;
class Label;
struct CampSlot;

/// The gang's camp. Heroes stationed there earn their lord coins, and others can hire them: the player's own
/// places, and all heroes of the gang.
class PartyMyHeroDlg : public BaseDialog {
public:
    PartyMyHeroDlg();

private:
    void addOwn(Node* page);
    void addAll(Node* page);
    void drawSlot(Node* card, size_t index);
    void drawGuard(Node* strip, const CampSlot& slot, size_t index);
    void update();

    void send();
    /// Slots count from 0.
    void choseHero(size_t slot);
    void backHero(size_t slot);
    void openHero(size_t index);

    Label* count_ = nullptr;
    GridList* own_ = nullptr;
    GridList* all_ = nullptr;
};
