#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "kit/dialogs/Sale.h"

class Label;

/// A raid on some member's grain: the three bands who have it, and how long they can still be caught. The owner
/// calls the gang to it. Closes when the raid is over.
class PartyCaptureDlg : public BaseDialog {
public:
    /// For the raid that was asked about last.
    PartyCaptureDlg();

private:
    void addBands();
    void addPassAwards();
    void addOwnerButtons();
    void invite();
    void updateTime();
    void onChosenBand(size_t index);
    void fight(int64_t squadId);

    Label* time_;
    Node* bands_ = nullptr;
    Sale question_; ///< ends with the raid
};
