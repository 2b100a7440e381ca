#include "arena/ArenaRankDlg.h"

#include "arena/ArenaPrizeDlg.h"
#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/RivalDlg.h"
#include "kit/icons/LordPortrait.h"
#include "kit/icons/RankMark.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/arena/ArenaBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 36, 770, 360};
constexpr Size Strip = {750, 104};

void drawLord(Node* card, const ArenaRival& lord) {
    bool own = lord.lordId == session<Lord>().lordId;
    auto* strip = addStrip(card, Strip, own);
    double middle = Strip.height / 2;
    addRankMark(strip, {72, middle}, static_cast<int>(lord.rank));
    place(strip->add<LordPortrait>(lord.icon, lord.level), {190, middle})->setScale(0.78);
    place(strip->add<Label>(lord.nick, FONTS_SIZE_MEDIUM, Hue::Gold), {256, middle}, Left);
}

void showLord(const ArenaRival& lord) {
    auto line = [](int words, int64_t number) {
        return RivalDlg::Line{text("ArenaText", words), std::to_string(number)};
    };
    std::vector<RivalDlg::Line> lines = {line(29, lord.rank), line(30, lord.wintimes), line(31, lord.fighting)};
    make<RivalDlg>(
        RivalDlg::Rival{lord.icon, lord.nick, lord.level, lines, text("ArenaText", 32) + lord.partyName})
        ->open();
}

} // namespace

ArenaRankDlg::ArenaRankDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_rank.png");
    hasCloseButton();
    auto explain = [] { make<ArenaPrizeDlg>()->open(); };
    place(bg()->add<MenuButton>("btn_1", explain, text("ArenaText", 19)), {Area.x + 76, 432});

    auto* list = bg()->add<CardList<ArenaRival>>(Area, 1, Strip.height + 8, drawLord);
    list->whenTapped([this](const ArenaRival& lord) {
        ArenaBO::asynRivalHeros(lord.lordId, lord.mold, {this, [lord] { showLord(lord); }});
    });
    list->createSlider();
    list->addShades();
    list->fill(session<Arena>().ranking);
}
