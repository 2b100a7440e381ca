#include "social/fame/FameRankTopView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "kit/Chance.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "social/fame/FamePlace.h"
#include "social/fame/FameRankAllDlg.h"
#include "social/fame/ModifyFameMessageDlg.h"
#include "tables/Texts.h"

#include <algorithm>

using enum FameRankBo::Board;

namespace {

/// The plinths of the picture, from the screen's middle. The third and the sixth stand at the right.
constexpr Vec2 Plinths[] = {{0, 38}, {-310, 26}, {310, 26}, {-340, -186}, {0, -186}, {340, -186}};
constexpr double BarHeight = 58;
constexpr double TurnSeconds = 2;

const std::string& boardName(FameRankBo::Board board) {
    return textItem("FameRankText", 5, board);
}

} // namespace

FameRankTopView::FameRankTopView()
    : UIView("FameRankTopView", "image/scene/bg_mrt.jpg") {
    hasPanel(false);
    addBar();
    addSwitch();
    show();
    NotificationData::bindUpdate(this, PraiseFameEvent, [this] { show(); });
}

void FameRankTopView::addBar() {
    auto* bar = place(add<NinePatch>(commonImage("info_bg.png"), Size{size().width, BarHeight}),
                      {size().width / 2, GAME_ORIGIANL_Y + BarHeight / 2});
    bar->setZ(1);
    double left = GAME_ORIGIANL_X + 40, right = GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 40, line = BarHeight / 2;
    myPraise_ = place(bar->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {left, line}, Left);
    praiseCount_ = place(bar->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {left + 260, line}, Left);
    auto sign = [this] { make<ModifyFameMessageDlg>(board_, Listener<>{this, [this] { show(); }})->open(); };
    signature_ = bar->add<MenuButton>("btn_1", sign, text("FameRankText", 3));
    place(signature_, {right - 230, line});
    place(bar->add<MenuButton>(
              "btn_1", [this] { rankHandle(); }, text("FameRankText", 4)),
          {right - 75, line});
}

void FameRankTopView::addSwitch() {
    double top = GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 40;
    switch_ = add<MenuButton>(
        "btn_2", [this] { switchRank(board_ == RANK_FIGHT ? RANK_LEVEL : RANK_FIGHT); }, " ");
    place(switch_, {GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 110, top});
    auto* strip = place(add<NinePatch>(commonImage("info_bg.png"), Size{290, 44}), {size().width / 2, top + 8});
    place(strip->add<Sprite>(commonImage("icon_clock.png")), {26, 22})->setScale(0.8);
    auto* next = place(strip->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {50, 22}, Left);
    follow(next, FameRankBo::getRefreshTime, [next](const std::string& words) {
        // At that hour others stand here.
        if (!next->text().empty()) FameRankBo::renewTop();
        next->setText(words);
    });
}

void FameRankTopView::show() {
    signature_->setVisible(FameRankBo::isInRank(board_));
    myPraise_->setText(text("FameRankText", 1) + std::to_string(FameRankBo::getMyPraise(board_)));
    praiseCount_->setText(text("FameRankText", 2) + std::to_string(FameRankBo::getPraiseCount()));
    switch_->setLabel(boardName(board_ == RANK_FIGHT ? RANK_LEVEL : RANK_FIGHT));

    for (FamePlace* each : places_) each->remove();
    places_.clear();
    const std::vector<FameRank>& lords = FameRankBo::getTop(board_);
    for (size_t i = 0; i < std::min(lords.size(), std::size(Plinths)); ++i) {
        auto praise = [this, id = lords[i].lordId] { praiseHandle(id); };
        auto* lord = add<FamePlace>(lords[i], static_cast<int>(i) + 1, board_, praise);
        places_.push_back(place(lord, middleOf(this) + Plinths[i]));
    }
    stopTimer(turns_);
    turns_ = every(TurnSeconds, [this] { showTip(); });
    showTip();
}

void FameRankTopView::switchRank(FameRankBo::Board board) {
    board_ = board;
    speaker_ = {};
    show();
}

void FameRankTopView::showTip() {
    speaker_ = speaker_ ? static_cast<size_t>(Chance::pick(1, std::size(Plinths))) - 1 : 0;
    for (size_t i = 0; i < places_.size(); ++i) places_[i]->speak(i == speaker_);
}

void FameRankTopView::praiseHandle(int64_t lordId) {
    auto praised = [this](int place) {
        show();
        if (place > 0 && place <= static_cast<int>(places_.size())) nth(places_, place)->celebrate();
    };
    FameRankBo::asynPraise(board_, lordId, {this, praised});
}

void FameRankTopView::rankHandle() {
    FameRankBo::fameRankAll({this, [] { make<FameRankAllDlg>()->open(); }});
}
