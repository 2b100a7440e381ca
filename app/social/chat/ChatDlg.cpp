#include "social/chat/ChatDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/LordPortrait.h"
#include "shell/Global.h"
#include "tables/Texts.h"

ChatDlg::ChatDlg(const ChatPlayer& player, const ChatPage::Talk& talk)
    : BaseDialog("dlg_bg_3.png") {
    hasCloseButton();
    double middle = bg()->size().width / 2;
    place(bg()->add<LordPortrait>(player.lordIcon), {middle - 110, 245});
    place(bg()->add<Label>(player.lordName, FONTS_SIZE_BIG, Hue::Gold), {middle - 34, 268}, Left);
    std::string level = "Lv." + std::to_string(player.lordLevel);
    place(bg()->add<Label>(level, FONTS_SIZE_MEDIUM, Hue::Cream), {middle - 34, 224}, Left);

    auto answer = [this, player, talk] {
        talk(player);
        close();
    };
    auto block = [this, player] {
        ChatDM::asynSetBlack(player, true, {this, [this] {
                                                Toast::show(text("ChatText", 16), Toast::LONG);
                                                close();
                                            }});
    };
    place(bg()->add<MenuButton>("btn_2", answer, text("ChatText", 9)), {middle - 115, 95});
    place(bg()->add<MenuButton>("btn_2", block, text("ChatText", 10)), {middle + 115, 95});
}
