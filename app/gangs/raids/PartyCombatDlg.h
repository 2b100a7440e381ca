#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/GangCombatBO.h"

template<class T>
class CardList;

/// The raid chapters of the gang. Officers open them, and begin them anew, for the gang's active points; then
/// all members may enter.
class PartyCombatDlg : public BaseDialog {
public:
    /// Asks how far the gang has come, then opens over the present screen.
    static void openRaids();

    PartyCombatDlg();

protected:
    void onEnter() override;

private:
    void drawChapter(Node* card, const GangRaids::Chapter& chapter);
    void update();
    void enter(const GangRaids::Chapter& chapter);
    void askToOpen(const GangRaids::Chapter& chapter);
    void showHistory();

    CardList<GangRaids::Chapter>* list_;
};
