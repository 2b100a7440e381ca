#include "gangs/raids/GangCombatRankDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/icons/LordPortrait.h"
#include "kit/icons/RankMark.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {780, 388}, List = {730, 360};
constexpr Size Strip = {730, 134};
constexpr double RowHeight = 140;
constexpr double Middle = Strip.height / 2;
constexpr double Upper = Middle + 24, Lower = Middle - 24;
constexpr double Names = 200, Details = 410;

void drawRow(Node* card, const std::string& battleName, const GangCombatBO::Ranking::Row& row) {
    auto* strip = addStrip(card, Strip);
    addRankMark(strip, {50, Middle}, static_cast<int>(row.rankNum));
    place(strip->add<LordPortrait>(row.lord.lordIcon, row.lord.lordLevel), {140, Middle})->setScale(0.8);
    place(strip->add<Label>(row.lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {Names, Middle}, Left);

    std::string words = fill(text("GangText", 129), {battleName});
    auto* caption = place(strip->add<Label>(words, FONTS_SIZE_SMALL, Hue::Muted), {Details, Upper}, Left);
    place(strip->add<Label>(std::to_string(row.damage), FONTS_SIZE_SMALL, Hue::Good),
          {Details + caption->size().width + 4, Upper}, Left);
    place(strip->add<Label>(text("GangText", 130), FONTS_SIZE_TINY, Hue::Muted), {Details, Lower}, Left);
    auto* share = place(strip->add<ProgressBar>("bar_10.png", "bar_bg_10.png"), {Details + 200, Lower});
    share->setScale(0.72, 0.9);
    share->setPercent(row.damPer / 100.0);
}

} // namespace

GangCombatRankDlg::GangCombatRankDlg(const std::string& battleName, const GangCombatBO::Ranking& ranking)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_hurt_rank.png");
    closeOutside();
    auto* frame = bg()->add<NinePatch>(commonImage("info_bg_73.png"), Sheet);
    place(frame, {bg()->size().width / 2, 240});
    using Row = GangCombatBO::Ranking::Row;
    auto draw = [battleName](Node* card, const Row& row) { drawRow(card, battleName, row); };
    Rect area = {(Sheet.width - List.width) / 2, (Sheet.height - List.height) / 2, List.width, List.height};
    auto* list = frame->add<CardList<Row>>(area, 1, RowHeight, draw);
    list->createSlider();
    list->addShades();
    list->fill(ranking.rows);
}
