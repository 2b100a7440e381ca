#include "social/chat/ChatBlackListDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/social/ChatDM.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {55, 40, 780, 430};
constexpr Size Strip = {760, 98};

void drawLord(Node* card, const ChatPlayer& lord) {
    auto* strip = addStrip(card, Strip);
    double middle = Strip.height / 2;
    place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {64, middle})->setScale(0.72);
    place(strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {128, middle}, Left);
    auto unblock = [lord] { ChatDM::asynSetBlack(lord, false, {}); };
    place(strip->add<MenuButton>("btn_1", unblock, text("HomeText", 44)), {Strip.width - 100, middle});
}

} // namespace

ChatBlackListDlg::ChatBlackListDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_black_list.png");
    hasCloseButton();
    auto* list = bg()->add<CardList<ChatPlayer>>(Area, 1, Strip.height + 10, drawLord);
    list->setEmptyText(text("ChatText", 24));
    list->createSlider();
    list->addShades();
    follow(this, ChatDM::getBlackList, [list](const std::vector<ChatPlayer>& lords) { list->refill(lords); });
}
