#pragma once

#include "gamedata/trials/TrialDM.h"
#include "kit/dialogs/BaseDialog.h"

class Label;

/// Four difficulties of a drill or of an element's trial; the one that the player taps leads to the lineup.
class ChooseDifficultyDlg : public BaseDialog {
public:
    /// A drill or an element, as in `TrialDM`.
    explicit ChooseDifficultyDlg(BattleMode mode);

private:
    void draw(int count);
    void addHead(int powerCost);
    void addCard(const TrialDM::Trial& trial, int difficulty);
    void showFrame(Node* frame);
    void showCooldown();
    void choose(const TrialDM::Trial& trial);

    BattleMode mode_;
    Node* content_;
    int count_ = 0; ///< of tries
    Label* cooldown_ = nullptr;
    Node* frame_ = nullptr; ///< of the card that was touched last
};
