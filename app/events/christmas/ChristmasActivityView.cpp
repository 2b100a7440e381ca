#include "events/christmas/ChristmasActivityView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "events/christmas/ChristmasGiftView.h"
#include "events/christmas/ChristmasRechargeView.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/lists/TabList.h"
#include "kit/text/CountdownLabel.h"
#include "player/events/ChristmasBO.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double Column = 150;
constexpr Rect Menu = {UIView::Inside.x - 4, UIView::Inside.y + 366, Column, 74};
constexpr Rect Lucky = {UIView::Inside.x - 4, UIView::Inside.y + 64, Column, 296};
constexpr double PageX = UIView::Inside.x + UIView::Inside.width - ChristmasGiftView::Extent.width;
constexpr double SecondsEach = 5;

} // namespace

ChristmasActivityView::ChristmasActivityView()
    : UIView("ChristmasActivityView") {
    setTitle(commonImage("label_christmas_suprise.png"));
    addTitleView();
    ChristmasBO::asynGetChristmasData({this, [this] { initMenu(); }});
}

void ChristmasActivityView::initMenu() {
    menu_ =
        getPanel()->add<TabList>(Menu, std::vector<std::string>{textItem("ActivityText", "christmasNames", 2)});
    auto updateRedTip = [this] {
        menu_->setDot(0, ServerActivityBO::isActivityCanGetAward(Gifts) ||
                             !ServerActivityBO::getActivityClick(Gifts));
    };
    menu_->whenTapped([this, updateRedTip](size_t) {
        ServerActivityBO::updateActivityClick(Gifts);
        updateRedTip();
        showPage(Gifts);
    });
    updateRedTip();
    showPage(Gifts);
    addHistory();
    auto* rules = getPanel()->add<MenuButton>(
        "btn_1", [this] { ruleBtnClicked(); }, text("FundText", 4));
    place(rules, {Menu.x + Column / 2, Inside.y + 30});

    auto* clock = getPanel()->add<NinePatch>(commonImage("info_bg_75.png"), Size{266, 38});
    place(clock, {PageX + 12, Inside.y + Inside.height - 12}, UpperLeft)->setZ(1);
    place(clock->add<Sprite>(commonImage("icon_clock.png")), {22, 19})->setScale(0.7);
    auto write = [](int64_t left) { return text("FundText", 25) + ServerActivityBO::getFundCd(left); };
    place(clock->add<CountdownLabel>(16, Color(), write), {40, 19}, Left)->start(ChristmasBO::getRemainTime());
}

void ChristmasActivityView::showPage(Page page) {
    if (page_) page_->remove();
    shown_ = page;
    page_ = page == Gifts ? static_cast<Node*>(getPanel()->add<ChristmasGiftView>())
                          : getPanel()->add<ChristmasRechargeView>();
    place(page_, {PageX, Inside.y});
}

void ChristmasActivityView::addHistory() {
    auto* board = getPanel()->add<NinePatch>(commonImage("info_bg_75.png"), Size{Lucky.width, Lucky.height});
    place(board, {Lucky.x, Lucky.y}, LowerLeft);
    place(board->add<Label>(text("FundText", 35), FONTS_SIZE_SMALL, Hue::Gold), {Column / 2, Lucky.height - 22},
          Center);
    lucky_ = board->add<Label>("", 16, Hue::Cream);
    lucky_->setBox({Column - 20, 0});
    place(lucky_, {10, Lucky.height - 44}, UpperLeft);
    history_ = ChristmasBO::getChristmasHistory();
    showHistory();
    every(SecondsEach, [this] { showHistory(); });
}

void ChristmasActivityView::showHistory() {
    // The last ones stay.
    if (told_ >= history_.size()) return;
    std::string words = history_[told_++];
    if (told_ < history_.size()) words += "\n\n" + history_[told_++];
    lucky_->setText(words);
}

void ChristmasActivityView::ruleBtnClicked() {
    make<RuleDescDlg>(text("FundText", shown_ == Gifts ? 32 : 31))->open();
}
