#pragma once

#include "kit/dialogs/BaseDialog.h"

template<class T>
class CardList;
class Label;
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
    void update();

    void send();
    void backHero(const CampSlot& slot);
    void openHero(const CampHero& chosen);

    Label* count_ = nullptr;
    CardList<CampSlot>* own_ = nullptr;
    CardList<CampHero>* all_ = nullptr;
};
