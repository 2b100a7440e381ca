#include "gangs/hall/GangMemberChatDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "gangs/worship/KowtowDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/LordPortrait.h"
#include "player/social/ChatDM.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

GangMemberChatDlg::GangMemberChatDlg(const GangLord& member)
    : BaseDialog("dlg_bg_3.png")
    , member_(member) {
    constexpr double Column = 206, Foot = 100;
    hasCloseButton();
    place(bg()->add<LordPortrait>(member.lordIcon), {130, 264});
    place(bg()->add<Label>(member.lordName, FONTS_SIZE_BIG, Hue::Gold), {Column, 286}, Left);
    place(bg()->add<Label>("Lv." + std::to_string(member.lordLevel), FONTS_SIZE_SMALL, Hue::Cream),
          {Column, 246}, Left);

    double middle = bg()->size().width / 2;
    auto* talk = bg()->add<MenuButton>(
        "btn_2", [this] { chat(); }, text("GangText", 99));
    bool higher = member.lordLevel > session<Lord>().level && member.lordId != session<Lord>().lordId;
    place(talk, {higher ? middle + 110 : middle, Foot});
    if (!higher) return;
    place(bg()->add<MenuButton>(
              "btn_2", [this] { kowtow(); }, text("GangText", 62)),
          {middle - 110, Foot});
}

void GangMemberChatDlg::kowtow() {
    if (session<Gang>().kowtowCount <= 0) return Toast::show(text("GangText", 64));
    make<KowtowDlg>(member_.lordId)->open();
}

void GangMemberChatDlg::chat() {
    ChatDM::setSendTo({.lordId = member_.lordId,
                       .lordName = member_.lordName,
                       .lordIcon = static_cast<int>(member_.lordIcon),
                       .lordLevel = member_.lordLevel});
    UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
    UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
    if (Ref<Node> panel = Doors::open("ChatMainDlg", ChatDM::TYPE_PRIVATE))
        panel->dispatchEvent({.name = "open"});
}
