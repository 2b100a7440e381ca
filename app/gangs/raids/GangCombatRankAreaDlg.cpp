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
#include "kit/lists/Strip.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double Start = 60, Width = 770;
constexpr double Head = 440; // of what stands on top
constexpr Size Strip = {750, 96};
constexpr double Middle = Strip.height / 2;
constexpr double Upper = Middle + 18, Lower = Middle - 18;

/// Portrait, name and gang, as all rows show them.
void addLord(Node* strip, const GangCombatBO::Ranking::Row& row) {
    place(strip->add<LordPortrait>(row.lord.lordIcon, row.lord.lordLevel), {150, Middle})->setScale(0.7);
    place(strip->add<Label>(row.lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {212, Upper}, Left);
    place(strip->add<Label>(text("GangText", 136) + row.gangName, FONTS_SIZE_SMALL, Hue::Muted), {212, Lower},
          Left);
}

void addFigure(Node* strip, int caption, const std::string& value) {
    place(strip->add<Label>(text("GangText", caption), FONTS_SIZE_TINY, Hue::Muted), {Strip.width - 120, Upper},
          Center);
    place(strip->add<Label>(value, FONTS_SIZE_SMALL, Hue::Good), {Strip.width - 120, Lower}, Center);
}

void drawRow(Node* card, const GangCombatBO::Ranking::Row& row) {
    auto* strip = addStrip(card, Strip);
    addRankMark(strip, {58, Middle}, static_cast<int>(row.rankNum));
    addLord(strip, row);
    addFigure(strip, 137, std::to_string(row.damage));
}

} // namespace

GangCombatRankAreaDlg::GangCombatRankAreaDlg(const GangCombat& combat, const GangCombatBO::Ranking& ranking)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_server_rank.png");
    closeOutside();
    std::string city = combat.combatName + text("GangText", 139);
    place(bg()->add<Label>(city, FONTS_SIZE_SMALL, Hue::Cream), {Start + Width - 10, Head}, Right);
    double top = Head;
    if (ranking.firstKill) {
        addFirstKill(ranking);
        top -= 134;
    }
    place(bg()->add<Label>(text("GangText", 134), FONTS_SIZE_SMALL, Hue::Gold), {Start + 10, top}, Left);
    auto* list = bg()->add<CardList<GangCombatBO::Ranking::Row>>(Rect{Start, 36, Width, top - 56}, 1,
                                                                 Strip.height + 8, drawRow);
    list->createSlider();
    list->addShades();
    list->fill(ranking.rows);
}

void GangCombatRankAreaDlg::addFirstKill(const GangCombatBO::Ranking& ranking) {
    place(bg()->add<Label>(text("GangText", 138), FONTS_SIZE_SMALL, Hue::Gold), {Start + 10, Head}, Left);
    auto* strip = bg()->add<NinePatch>(commonImage("info_bg_53.png"), Strip);
    place(strip, {bg()->size().width / 2, Head - 70}, Center);
    place(strip->add<Sprite>(commonImage("gang/crown.png")), {58, Middle});
    addLord(strip, *ranking.firstKill);
    Clock::Date day = Clock::date(ranking.killTime);
    addFigure(strip, 142, fill(text("GangText", 143), {day.year, day.month, day.day}));
}
