#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/dialogs/BaseDialog.h"
#include "kit/dialogs/Sale.h"

struct Combat;
struct CombatRecord;

/// A stage of the campaign: what it brings and costs, and the ways to win it, in battle or by sweeping. It
/// rises from the foot of the map.
class ChoseCombatDlg : public BaseDialog {
public:
    /// `indicateData` is why the map was opened; the lineup screen gets it, too.
    ChoseCombatDlg(BattleMode mode, int64_t combatId, const Value& indicateData);

private:
    void addHead(const Combat& combat, const CombatRecord* record);
    void showDrop();
    void addCosts(const CombatRecord* record);
    void addSweeps(int stars);
    void addSweepButtons(Node* row, bool several);
    /// Left today; chapters have no limit.
    int tries() const;

    void fightCallback();
    void onTax(int count, bool agreed = false);
    void buyEliteFightCallback();
    void ask(const std::string& question, double price, std::function<void()> agreed);

    BattleMode mode_;
    int64_t combatId_;
    Value indicateData_;
    Sale question_;
};
