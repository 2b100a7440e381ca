#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/UIView.h"
#include "player/battle/Fight.h"

class FightShowView;
class HeroListView;
class Label;
class MenuButton;
class VsCooperateView;
struct FightEvent;

/// The parade ground on which the player arranges a lineup: six slots, the heroes to choose from, the bonds
/// among them, and the order in which they cast. The base of the screen before a battle and of the editor for
/// lineups that fight on their own.
class LineupView : public UIView {
protected:
    /// The ground alone; a lineup comes with the battle that it is for.
    explicit LineupView(std::string_view name, Fight game = {});
    void addLineup(Ref<FightShowView> lineup);
    /// The bonds, and the order in which the heroes cast.
    void addTactics();

    /// Something happened to the lineup; the widgets show it already.
    virtual void onResponseEvent(const FightEvent& event);
    /// For news of a hero who steps into the lineup from the list: it says something.
    static void playGreeting(const FightEvent& event);

    const Fight& game() const { return game_; }
    FormationPurpose purpose() const;
    FightShowView* lineup() const { return lineup_; }
    HeroListView* heroList() const { return heroList_; }
    Node* title() const { return title_; }
    /// The plate that the list of heroes lies on.
    Node* listPanel() const { return listPanel_; }

    void onEnter() override;
    /// Back to the music of the town.
    void onReturnCallback() override;

private:
    void addGround();
    void addList();
    void toggleBonds();
    /// After a change of the lineup: the bonds of that hero or, with 0, of the one shown so far; when it isn't
    /// there any more, those of the first who is.
    void updateCooperate(int64_t heroId = 0);
    /// Nothing for somebody who isn't in the lineup.
    void showBondsOf(int64_t heroId);
    void startOffLight();
    void stopOffLight();

    Fight game_;
    Node* title_ = nullptr;
    FightShowView* lineup_ = nullptr;
    Node* listPanel_ = nullptr;
    HeroListView* heroList_ = nullptr;
    VsCooperateView* bonds_ = nullptr;
    MenuButton* bondsButton_ = nullptr;
    bool showsBonds_ = false;
    /// Where a hero that was picked up can leave the lineup.
    Node* exit_ = nullptr;
};
