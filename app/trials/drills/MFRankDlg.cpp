#include "trials/drills/MFRankDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/AlertDialog.h"
#include "kit/dialogs/RivalDlg.h"
#include "kit/icons/LordPortrait.h"
#include "kit/icons/RankMark.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 30, 770, 436};
constexpr Size Strip = {750, 112};

std::string words(int number) {
    return text("MartialFieldText", number);
}

/// All that lies over the martial field goes too.
void openFieldAnew() {
    int level = UIDirector::getCurUILevel();
    UIDirector::pop();
    UIDirector::pushUI(Doors::make("MartialFieldView"), level);
}

} // namespace

MFRankDlg::MFRankDlg(BattleMode mode, int64_t groundId, int difficulty,
                     const std::vector<DrillRanks::Rank>& ranks)
    : BaseDialog("dlg_bg_11.png")
    , groundId_(groundId) {
    hasCloseButton();
    double y = bg()->size().height - 32, middle = bg()->size().width / 2;
    place(bg()->add<Sprite>(mode == VIEW_FOR_YANWU_MUREN ? "image/title/ui/title_muren.png"
                                                         : "image/title/ui/title_meiren.png"),
          {middle - 6, y}, Right);
    place(bg()->add<Sprite>("image/title/ui/title_diff_" + std::to_string(difficulty) + ".png"),
          {middle + 6, y}, Left);
    auto* list = bg()->add<CardList<DrillRanks::Rank>>(
        Area, 1, Strip.height + 8, [this](Node* card, const DrillRanks::Rank& lord) { drawLord(card, lord); });
    list->setEmptyText(words(17));
    list->createSlider();
    list->addShades();
    list->fill(ranks);
    // A new week may have begun a new board.
    NotificationData::bindUpdate(this, NewDayEvent, [this] { startCloseDialog(); });
}

void MFRankDlg::drawLord(Node* card, const DrillRanks::Rank& lord) {
    auto* strip = addStrip(card, Strip);
    double middle = Strip.height / 2;
    addRankMark(strip, {84, middle + 14}, lord.rank, 0.9);
    place(strip->add<Label>(fill(words(10), {lord.score}), FONTS_SIZE_MEDIUM, Hue::Cream), {84, 18}, Center);
    place(strip->add<LordPortrait>(lord.portrait, lord.level), {212, middle})->setScale(0.8);
    bool inGang = !lord.partyName.empty();
    place(strip->add<Label>(lord.nick, FONTS_SIZE_MEDIUM, Hue::Gold), {278, middle + (inGang ? 18 : 0)}, Left);
    if (inGang)
        place(strip->add<Label>(fill(words(11), {lord.partyName}), FONTS_SIZE_SMALL, Hue::Muted),
              {278, middle - 20}, Left);
    place(strip->add<MenuButton>(
              "btn_1", [this, lord] { showHeros(lord); }, words(12)),
          {Strip.width - 92, middle});
}

void MFRankDlg::showHeros(const DrillRanks::Rank& lord) {
    DrillRanks::asynGetGroundHeros(
        groundId_, lord.lordId,
        {this, [lord](const DrillRanks::Lineup& lineup) {
             if (lineup.reset) return make<AlertDialog>(words(16), openFieldAnew)->open();
             auto line = [](int caption, int64_t number) {
                 return RivalDlg::Line{words(caption), std::to_string(number)};
             };
             make<RivalDlg>(RivalDlg::Rival{.portrait = lord.portrait,
                                            .name = lord.nick,
                                            .level = lord.level,
                                            .lines = {line(13, lord.rank), line(14, lord.score),
                                                      line(15, static_cast<int64_t>(lineup.fighting))},
                                            .lineup = lineup.heroes})
                 ->open();
         }});
}
