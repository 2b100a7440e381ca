#include "social/fame/FameRankAllDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "kit/icons/RankMark.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "kit/text/NumberHelper.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "social/fame/Worth.h"
#include "tables/Texts.h"

using namespace FameRankBo;

namespace {

constexpr Rect Page = {55, 34, 780, 398};
constexpr double BarHeight = 56;
constexpr Size Strip = {707, 120};
constexpr double RowHeight = 121;
constexpr double ListHeight = 230;

struct Ranked {
    int place;
    FameRank lord;
};

std::vector<Ranked> rank(const std::vector<FameRank>& lords) {
    std::vector<Ranked> ranked;
    for (const FameRank& lord : lords) ranked.push_back({static_cast<int>(ranked.size()) + 1, lord});
    return ranked;
}

void drawLord(Node* card, Board board, const Ranked& ranked) {
    const FameRank& lord = ranked.lord;
    auto* strip = addStrip(card, Strip);
    double middle = Strip.height / 2;
    addRankMark(strip, {56, middle}, ranked.place);
    place(strip->add<LordPortrait>(lord.lordIcon), {150, middle})->setScale(0.72);
    place(strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {212, middle + 18}, Left);
    // The other board's worth stands small beneath the name.
    bool power = board == RANK_FIGHT;
    std::string other = power ? text("FameRankText", 9) + std::to_string(lord.lordLevel)
                              : text("FameRankText", 10) + NumberHelper::whole(lord.fightValue);
    place(strip->add<Label>(other, FONTS_SIZE_SMALL, Hue::Muted), {212, middle - 20}, Left);
    addWorth(strip, {500, middle}, board, power ? lord.fightValue : lord.lordLevel);
}

} // namespace

FameRankAllDlg::FameRankAllDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_rank.png");
    hasCloseButton();
    std::vector<std::string> captions = {textItem("FameRankText", 5, RANK_FIGHT),
                                         textItem("FameRankText", 5, RANK_LEVEL)};
    auto fill = [this](Node* page, size_t index) { fillPage(page, index == 0 ? RANK_FIGHT : RANK_LEVEL); };
    bg()->add<MultiPageView>(Page, captions, fill)->setPageIndex(0);
}

void FameRankAllDlg::fillPage(Node* page, Board board) {
    Rect area = {5, BarHeight + (Page.height - BarHeight - ListHeight) / 2, 770, ListHeight};
    auto* list = page->add<CardList<Ranked>>(
        area, 1, RowHeight, [board](Node* card, const Ranked& lord) { drawLord(card, board, lord); });
    list->whenTapped([board](const Ranked& ranked) { getHeros(board, ranked.lord.lordId); });
    list->createSlider();
    list->addShades();
    list->fill(rank(getAll(board)));

    bool power = board == RANK_FIGHT;
    double line = BarHeight / 2 - 4;
    int rank = getMyRank(board);
    std::string place = rank > 0 ? std::to_string(rank) : text("FameRankText", 11);
    ::place(page->add<Sprite>(commonImage("label_my_rank.png")), {30, line}, Left);
    ::place(page->add<Label>(place, FONTS_SIZE_MEDIUM, Hue::Gold), {150, line}, Left);
    ::place(page->add<Sprite>(commonImage(power ? "label_my_fight.png" : "label_my_level.png")), {430, line},
            Left);
    double worth = power ? getMyFightValue() : session<Lord>().level;
    ::place(page->add<BitmapLabel>(numberFont(power ? 17 : 4), NumberHelper::whole(worth)), {550, line}, Left);
}
