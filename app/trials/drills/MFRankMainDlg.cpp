#include "trials/drills/MFRankMainDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "player/trials/DrillRanks.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"
#include "trials/drills/MFRankDlg.h"

namespace {

constexpr Size Board = {900, 420};
constexpr Rect Page = {30, 16, 840, 326};
constexpr double CardPitch = 210;

} // namespace

MFRankMainDlg::MFRankMainDlg()
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    closeOutside();
    place(bg()->add<Sprite>("image/title/ui/title_jgy_rank.png"), {430, Page.y + Page.height + 36});
    auto* reset = place(bg()->add<Label>("", FONTS_SIZE_BIG, Color{255, 223, 175}),
                        {Board.width - 50, Page.y + Page.height + 36}, Right);
    follow(reset, TrialDM::getResetTimeText, [reset](const std::string& left) { reset->setText(left); });
    std::vector<std::string> captions = {textItem("MartialFieldText", 3, 1),
                                         textItem("MartialFieldText", 3, 2)};
    bg()->add<MultiPageView>(Page, captions,
                             [this](Node* page, size_t index) {
                                 fillPage(page, index == 0 ? VIEW_FOR_YANWU_MUREN : VIEW_FOR_YANWU_MEIREN);
                             })
        ->setPageIndex(0);
}

void MFRankMainDlg::fillPage(Node* page, BattleMode mode) {
    int difficulty = 0;
    for (const TrialDM::Trial& ground : TrialDM::getData(mode)) addCard(page, mode, ground, ++difficulty);
}

void MFRankMainDlg::addCard(Node* page, BattleMode mode, const TrialDM::Trial& ground, int difficulty) {
    double x = page->size().width / 2 + (difficulty - 2.5) * CardPitch;
    auto open = [mode, ground, difficulty] {
        DrillRanks::asynGetGroundRank(ground.id,
                                      [mode, ground, difficulty](const std::vector<DrillRanks::Rank>& ranks) {
                                          make<MFRankDlg>(mode, ground.id, difficulty, ranks)->open();
                                      });
    };
    bool wood = mode == VIEW_FOR_YANWU_MUREN;
    auto* card = place(page->add<ScaleButton>(wood ? "info_bg_40.png" : "info_bg_41.png", open), {x, 204});
    auto* badge = card->add<Sprite>(commonImage("degree_" + std::to_string(difficulty) + ".png"));
    place(badge, {50, card->size().height - 48})->setScale(0.62);
    badge->setGrey(session<Lord>().level < ground.lordLv);
    place(page->add<MenuButton>("btn_2", open, ground.name), {x, 38});
}
