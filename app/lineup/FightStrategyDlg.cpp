#include "lineup/FightStrategyDlg.h"

#include "gamedata/battle/Formation.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "lineup/FightStrategyOrderView.h"
#include "shell/Session.h"
#include "tables/Texts.h"

FightStrategyDlg::FightStrategyDlg(FormationPurpose purpose)
    : BaseDialog("dlg_bg_11.png", {.enter = ENTER_ACTION_SCALE})
    , purpose_(purpose) {
    setTitle("image/title/ui/title_auto_fight.png");
    double middle = bg()->size().width / 2;
    for (size_t lane = 0; lane < rows_.size(); ++lane)
        rows_[lane] = place(bg()->add<FightStrategyOrderView>(purpose, static_cast<int>(lane) + 1),
                            {middle, 404 - 124 * static_cast<double>(lane)});

    auto addButton = [this, middle](double x, const std::string& words, Button::Tapped tapped) {
        place(bg()->add<MenuButton>("btn_2", std::move(tapped), words), {middle + x, 58});
    };
    addButton(-250, text("StartGameText", 23), [] { make<RuleDescDlg>(text("StartGameText", 31))->open(); });
    addButton(0, text("StartGameText", 24), [this] {
        for (FightStrategyOrderView* row : rows_) row->setDefaultHeroHead();
    });
    addButton(250, text("DialogText", 1), [this] { closeCallback(); });
    hasCloseButton();
    getCloseButton()->whenTapped([this] { closeCallback(); });
}

void FightStrategyDlg::closeCallback() {
    if (closing()) return;
    for (size_t lane = 0; lane < rows_.size(); ++lane)
        session<Formations>()[purpose_].skillOrder[lane] = rows_[lane]->getSkillData();
    startCloseDialog();
}
