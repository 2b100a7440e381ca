#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/GangCombatBO.h"

class BitmapLabel;
class Label;
class ProgressBar;

/// A city that the gang besieges, before the player fights there: how far the siege has got, which wave is
/// next, and who fights now. While it is open it asks the server again and again.
class PreGangCombatDlg : public BaseDialog {
public:
    explicit PreGangCombatDlg(const GangCombat& combat);

protected:
    void onEnter() override;

private:
    void addHead();
    void addDrops();
    void addRankings();
    void poll();
    void update();
    void showRank();
    void showRankAll();
    void openRanking(Ref<Dialog> ranking);
    void fight();

    const GangCombat& combat_;
    ProgressBar* process_;
    BitmapLabel* percent_;
    Label* group_;
    Node* fighting_;
    Handle<Dialog> ranking_;
};
