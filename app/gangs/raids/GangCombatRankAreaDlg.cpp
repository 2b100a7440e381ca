#include "gangs/raids/GangCombatRankAreaDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Clock.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "kit/icons/RankMark.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {780, 388};
constexpr double Width = 730, Margin = (Sheet.width - Width) / 2;
constexpr double RowHeight = 95;
/// Of the list alone, and beneath the first kill.
constexpr double WholeList = 315, LowerList = 215;
constexpr double ListFoot = 14;
constexpr Size Strip = {Width, 84};

/// Portrait, name and gang, as all rows show them.
void addLord(Node* strip, const GangCombatBO::Ranking::Row& row) {
    double middle = strip->size().height / 2;
    place(strip->add<LordPortrait>(row.lord.lordIcon, row.lord.lordLevel), {140, middle})->setScale(0.66);
    place(strip->add<Label>(row.lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {200, middle + 17}, Left);
    place(strip->add<Label>(text("GangText", 136) + row.gangName, FONTS_SIZE_SMALL, Hue::Muted),
          {200, middle - 17}, Left);
}

void addFigure(Node* strip, int caption, const std::string& value) {
    double middle = strip->size().height / 2;
    place(strip->add<Label>(text("GangText", caption), FONTS_SIZE_TINY, Hue::Muted), {Width - 120, middle + 17},
          Center);
    place(strip->add<Label>(value, FONTS_SIZE_SMALL, Hue::Good), {Width - 120, middle - 17}, Center);
}

void drawRow(Node* card, const GangCombatBO::Ranking::Row& row) {
    auto* strip = place(card->add<Sprite>(commonImage("gang/rankAllBg.png")), middleOf(card));
    addRankMark(strip, {50, strip->size().height / 2}, static_cast<int>(row.rankNum));
    addLord(strip, row);
    addFigure(strip, 137, std::to_string(row.damage));
}

void addHeading(Node* frame, int words, double height) {
    place(frame->add<Label>(text("GangText", words), FONTS_SIZE_SMALL, Hue::Gold), {Margin + 6, height}, Left);
}

void addFirstKill(Node* frame, const GangCombatBO::Ranking& ranking) {
    addHeading(frame, 138, Sheet.height - 20);
    auto* strip = frame->add<NinePatch>(commonImage("info_bg_53.png"), Strip);
    place(strip, {Sheet.width / 2, Sheet.height - 36}, Top);
    place(strip->add<Sprite>(commonImage("gang/crown.png")), {50, Strip.height / 2});
    addLord(strip, *ranking.firstKill);
    Clock::Date day = Clock::date(ranking.killTime);
    addFigure(strip, 142, fill(text("GangText", 143), {day.year, day.month, day.day}));
}

} // namespace

GangCombatRankAreaDlg::GangCombatRankAreaDlg(const GangCombat& combat, const GangCombatBO::Ranking& ranking)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_server_rank.png");
    closeOutside();
    auto* frame = bg()->add<NinePatch>(commonImage("info_bg_73.png"), Sheet);
    place(frame, {bg()->size().width / 2, 226});
    std::string city = combat.combatName + text("GangText", 139);
    place(bg()->add<Label>(city, FONTS_SIZE_SMALL, Hue::Cream), {bg()->size().width - 60, 438}, Right);
    if (ranking.firstKill) addFirstKill(frame, ranking);
    double height = ranking.firstKill ? LowerList : WholeList;
    addHeading(frame, 134, ListFoot + height + 20);
    auto* list = frame->add<CardList<GangCombatBO::Ranking::Row>>(Rect{Margin, ListFoot, Width, height}, 1,
                                                                  RowHeight, drawRow);
    list->createSlider();
    list->addShades();
    list->fill(ranking.rows);
}
