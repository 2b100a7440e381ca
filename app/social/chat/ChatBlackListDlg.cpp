#include "social/chat/ChatBlackListDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/GridList.h"
#include "kit/lists/Strip.h"
#include "player/social/ChatDM.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {55, 40, 780, 430};
constexpr Size Strip = {760, 98};

} // namespace

ChatBlackListDlg::ChatBlackListDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_black_list.png");
    hasCloseButton();
    list_ = bg()->add<GridList>(Area, 1, Strip.height + 10,
                                [this](Node* card, size_t index) { drawLord(card, index); });
    list_->setEmptyText(text("ChatText", 24));
    list_->addSlider();
    list_->addShades();
    list_->fill(ChatDM::getBlackList().size());
}

void ChatBlackListDlg::drawLord(Node* card, size_t index) {
    const ChatPlayer& lord = ChatDM::getBlackList()[index];
    auto* strip = addStrip(card, Strip);
    double middle = Strip.height / 2;
    place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {64, middle})->setScale(0.72);
    place(strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {128, middle}, Left);
    auto unblock = [this, lord] {
        ChatDM::asynSetBlack(lord, false, {this, [this] { list_->refill(ChatDM::getBlackList().size()); }});
    };
    place(strip->add<MenuButton>("btn_1", unblock, text("HomeText", 44)), {Strip.width - 100, middle});
}
