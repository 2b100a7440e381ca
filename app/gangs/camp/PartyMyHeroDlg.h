#pragma once

#include "kit/dialogs/BaseDialog.h"

struct CampHero;
struct CampSlot;

/// The gang's camp. Heroes stationed there earn their lord coins, and others can hire them: the player's own
/// places, and all heroes of the gang.
class PartyMyHeroDlg : public BaseDialog {
public:
    PartyMyHeroDlg();

private:
    void addOwn(Node* page);
    void addAll(Node* page);
    void drawSlot(Node* card, const CampSlot& slot);
    void drawGuard(Node* strip, const CampSlot& slot);

    void send();
    void backHero(const CampSlot& slot);
    void openHero(const CampHero& chosen);
};
