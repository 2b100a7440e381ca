#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"
#include "lineup/result/BalanceReportView.h"
#include "player/battle/Fight.h"

class BalanceHeroExpView;
class PrizeListView;

/// The base of the dialogs that end a battle. All that it shows was booked before, in its battle.
///
/// A dialog adds what it wants to tell, and in `onShowEnd` lets one thing after another come to life:
///
///     RaidBalanceDlg::RaidBalanceDlg(const Fight& game, int star)
///         : BalanceDlg(game, star > 0) {
///         onShowLight();
///         prizes_ = onShowPrize({40, 190, 350, 102}, 3, game->result.drops);
///         onShowHeroExp({360, 100});
///     }
///     void RaidBalanceDlg::onShowEnd() {
///         prizes_->startShow([this] { onStartHeroExp([this] { addButtons(); }); });
///     }
class BalanceDlg : public BaseDialog {
protected:
    /// Plays the sound of victory or defeat. Without a picture it stands on nothing.
    BalanceDlg(Fight game, bool success, const std::string& picture = "dlg_bg_5.png",
               const DialogLook& look = {});

    const Fight& game() const { return game_; }
    bool success() const { return success_; }
    /// Of the part that tells the result. At its right is a board for round buttons.
    double panelMiddle() const;
    void hasNoBoard() { board_ = 0; }
    /// How high things stand on the band of "team_bg.png".
    static double bandMiddle(const Node* row);

    /// Turns behind the title, at the head of the dialog.
    void onShowLight();
    /// The lord's level, and what the battle has brought it.
    Node* onShowTeamData(Vec2 middle);
    /// What each hero of the lineup has learnt. The step takes its time, however much that is.
    void onShowHeroExp(Vec2 middle);
    void onStartHeroExp(std::function<void()> done);
    PrizeListView* onShowPrize(Rect area, size_t visible, const std::vector<Award>& prizes);

    /// Puts the damage report in place of the dialog, until the next tap.
    void onShowReport(const BalanceReportView::Side& mine, const BalanceReportView::Side& enemies);
    /// The same for its battle, behind a button on the lord's row.
    void addReportButton(Node* row);

private:
    Fight game_;
    bool success_;
    double board_ = 120; ///< its width
    std::vector<BalanceHeroExpView*> heroes_;
};
