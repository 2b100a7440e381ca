#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/UIView.h"

class ChoseCombatDlg;
class MultiPageView;

/// The map of the campaign, from which the player goes to fight: the chapters, the elite and the purgatory
/// stages, and the raids of the gang.
///
/// It hears "choseCombat" {viewFor, combatId}: goes to the mode's page and, unless it is 0, taps that stage.
class ChoseLevelView : public UIView {
public:
    /// What it is opened for: a mode, whose page it shows, or a record {indicate, which, combatId, sectionId}
    /// to point at a stage or a raid; `which` is the mode then. One that points at something stays beneath the
    /// battle.
    explicit ChoseLevelView(const Value& data);

private:
    void addPages();
    void fillPage(Node* page, size_t index);
    void addChapters(Node* page);
    void addAccordion(Node* page, BattleMode mode);
    void leaveLockedPage(size_t index);
    void addEncounters();
    void openStage(BattleMode mode, int64_t combatId);

    Value indicateData_;
    MultiPageView* pages_;
    Handle<ChoseCombatDlg> dialog_;
};
