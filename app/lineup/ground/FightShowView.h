#pragma once

#include "lineup/ground/FormatView.h"

struct FightEvent;

/// The player's own side of the parade ground, to arrange it: a tap picks a hero up, a second one puts it down
/// elsewhere, where it may change places with another. Heroes can be pulled, too; below the ground they leave
/// the lineup. All is written into the lineup at once, and told by `LineupRelay`.
class FightShowView : public FormatView {
public:
    explicit FightShowView(FormationPurpose purpose);

    /// What they have left from earlier fights.
    void showHeroHp();
    /// On: a tap only asks for a hero's bonds.
    void setInCooperate(bool on);

    /// Nothing can be changed any more.
    void setLocked();

    /// At rest; with a hero picked up; with heroes on their way to new places.
    enum Status { VIEW_STATUS_OK = 1, VIEW_STATUS_OFF, VIEW_STATUS_EXCHANGE };
    Status getStatus() const {
        return moving_ ? VIEW_STATUS_EXCHANGE : picked_ > 0 ? VIEW_STATUS_OFF : VIEW_STATUS_OK;
    }

    /// Open and empty.
    int getFreePositionNum() const;

protected:
    virtual void chosePosition(int slot);
    bool isLocked() const { return locked_; }

private:
    void onResponseEvent(const FightEvent& event);
    int getFreePosition() const;
    void showNoFreePosition();

    bool take(const Touch& touch);
    void drag(Vec2 screenPoint);
    void drop(Vec2 screenPoint);
    /// Everything is as it was before the touch.
    void stopDrag();

    void heroAppear(int slot);
    /// Shows each hero's bonds anew.
    void showPositionCooperate();
    void showOffFight(int slot);
    void unshowOffFight();
    void putBack();
    void exchangePosition(int source, int target);
    void startOffFight(int slot);
    void goHome(int slot);
    void showOffLight();
    void unShowOffLight();

    FormationPurpose purpose_;
    bool locked_ = false;
    bool inCooperate_ = false;
    bool showsHp_ = false;
    int picked_ = 0; ///< a slot; 0: none
    bool moving_ = false;
    Node* lights_ = nullptr;

    int pressed_ = 0;
    int pickedBefore_ = 0; ///< the slot that was picked up when the touch began
    bool dragging_ = false;
};
