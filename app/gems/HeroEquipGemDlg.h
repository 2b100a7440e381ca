#pragma once

#include "kit/dialogs/PairDialog.h"

class StockList;

/// Gives a hero a gem for an empty slot. It stays there for good, so the player chooses it first.
class HeroEquipGemDlg : public PairDialog {
public:
    /// The slot counts from 1.
    HeroEquipGemDlg(int64_t heroId, int pos);

private:
    void tellWhatIsMissing();
    void addSlot(bool possible);
    void choose(int64_t keyId);
    void equip();

    int64_t heroId_;
    int pos_;
    StockList* stock_ = nullptr;
    Node* slot_ = nullptr;
    Node* shown_ = nullptr;
    int64_t chosen_ = 0;
};
