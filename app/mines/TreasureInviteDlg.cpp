#include "mines/TreasureInviteDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "player/UserInfo.h"
#include "player/mines/TreasureBO.h"
#include "player/social/ChatDM.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

void sendInvitation(int64_t treasureId, const Ore& ore) {
    UserInfo::report("inviteTreasure", {{"type", TreasureDM::getTKGameType(ore)}});
    ChatDM::sendOreData(treasureId, ore.oreId, [] { Toast::show(text("TreasureText", "inviteSendDesp")); });
}

} // namespace

TreasureInviteDlg::TreasureInviteDlg(const Mine& mine)
    : MineQuestion(mine, [treasureId = mine.treasureId, ore = mine.ore] { sendInvitation(treasureId, ore); }) {
    constexpr double Column = 262;
    const Value& words = textEntry("TreasureText", "inviteDesp");
    place(bg()->add<Sprite>(TreasureDM::getInfo(mine.ore)), {142, 232})->setScale(0.5);
    place(bg()->add<Label>(words["line1"].text(), FONTS_SIZE_SMALL, Hue::Gold), {Column, 286}, Left);
    place(bg()->add<Label>(words["line2"].text(), FONTS_SIZE_SMALL, Hue::Gold), {Column, 240}, Left);
    std::string name = fill(words["line3"].text(), {mine.ore.name, mine.ore.guard});
    place(bg()->add<Label>(name, FONTS_SIZE_SMALL, Hue::Good), {Column, 194}, Left);
    setOkBtnText(textEntry("TreasureText", "btnText")["sendInvite"].text());
}

void TreasureInviteDlg::invite(const Mine& mine) {
    if (session<Lord>().partyId == 0)
        return Toast::show(textEntry("TreasureText", "inviteDesp")["warn"].text());
    make<TreasureInviteDlg>(mine)->open();
}
