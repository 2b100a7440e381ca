#pragma once

#include "kit/UIView.h"
#include "player/campaign/TriggerBo.h"

class EncounterChest;
template<class T>
class CardList;

/// What the player has come across and can still take: chests, a pedlar's goods, a hero for hire. The
/// encounters lie in a row at the foot; the chosen one fills the screen.
class TriggerView : public UIView {
public:
    TriggerView();

private:
    void initPageView();
    void showChosen();
    /// The one that is shown.
    const TriggerBo::Encounter& encounter() const;

    void clearDetail();
    void showDetail();
    void addClock();
    void showGoldChest();
    void showSilverChests();
    void showOffer(const std::string& picture);
    void addChoice(double x, const std::string& label, TriggerBo::Choice choice);

    void buyBtnClicked(TriggerBo::Choice choice, int index = 0);
    void accept(TriggerBo::Choice choice, int index);
    void openBox(TriggerBo::Choice choice, int index, const TriggerBo::Taken& taken);

    CardList<TriggerBo::Encounter>* list_ = nullptr;
    /// 800 x 400, in the middle of the screen.
    Node* detail_ = nullptr;
    std::vector<EncounterChest*> chests_;
};
