/*
 * Shows the lord's portrait, gang, nick and progress, with buttons to the dialogs that change
 * them. The values are not written once: follow pairs a reader of the session with a setter for
 * the label, so a rename, a new portrait or a left gang shows here without those dialogs knowing
 * of this one. The lines are laid out downwards from NickLine, and the channel decides whether
 * there is an account button beside them.
 */
#include "home/lord/TeamDetailDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/Roster.h"
#include "home/lord/ModifyNickDlg.h"
#include "home/lord/SelectLordIconDlg.h"
#include "home/lord/SystemOptionDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/LordPortrait.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>

namespace {

constexpr double LeftEdge = 50;
constexpr double ButtonColumn = 356;
constexpr double NickLine = 326;
constexpr double LinePitch = 42;

/// Some channels have an account of their own behind the game's.
constexpr std::array<std::string_view, 3> SwitchingChannels = {"qihoo360_client", "pp_ios", "appvn_ios"};
constexpr std::array<std::string_view, 2> CenterChannels = {"ky_ios", "as_ios"};

// Asks first and sends PARTY_QUIT only on consent; the toast is the request's listener. Nothing is
// redrawn here, since addHead follows the gang's id and name.
void quitGang() {
    auto left = [] { Toast::show(text("GangText", 91)); };
    auto quit = [left] { ManagerRequest::requestPartyOperate(left, ManagerRequest::PARTY_QUIT, ""); };
    make<ConfirmDialog>(text("GangText", 90), quit)->open();
}

} // namespace

TeamDetailDlg::TeamDetailDlg()
    : BaseDialog("dlg_bg_2.png") {
    addHead();
    double middle = bg()->size().width / 2;
    place(bg()->add<Sprite>(commonImage("style_14.png")), {middle, 360})->setScale(0.56, 1);
    addLines();
    auto openSettings = [] { make<SystemOptionDlg>()->open(); };
    place(bg()->add<MenuButton>("btn_2", openSettings, text("HomeText", 19)), {middle, 64});
    hasCloseButton();
    closeOutside();
}

void TeamDetailDlg::addHead() {
    auto* head = place(bg()->add<LordPortrait>(session<Lord>().portrait), {LeftEdge + 64, 478});
    auto* gang = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Ink), {190, 500}, Left);
    auto* gangId = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Ink), {190, 462}, Left);
    addButton(text("HomeText", 26), {LeftEdge + 64, 394}, [] { make<SelectLordIconDlg>()->open(); });
    auto* quit = addButton(text("HomeText", 18), {258, 394}, quitGang);
    quit->setSound("");
    follow(
        head, [] { return session<Lord>().portrait; }, [head](int portrait) { head->setPortrait(portrait); });
    // Id and name are followed as a pair, so a change of either refreshes both labels and the
    // button. An id of 0 or less means no gang: the id line keeps its caption alone and the button
    // to quit is hidden.
    follow(
        this, [] { return std::pair(session<Lord>().partyId, session<Lord>().partyName); },
        [=](const auto& now) {
            const auto& [id, name] = now;
            gang->setText(text("HomeText", 16) + name);
            fit(gang, 230);
            gangId->setText(text("HomeText", 17) + (id > 0 ? std::to_string(id) : ""));
            quit->setVisible(id > 0);
        });
}

void TeamDetailDlg::addLines() {
    auto* nick = place(bg()->add<Label>("", FONTS_SIZE_BIG, Hue::Seal), {LeftEdge, NickLine}, Left);
    follow(
        nick, [] { return session<Lord>().nick; },
        [nick](const std::string& name) {
            nick->setText(name);
            fit(nick, 230);
        });
    addButton(textItem("HomeText", 27, 1), {ButtonColumn, NickLine}, [] { make<ModifyNickDlg>()->open(); });

    double y = NickLine;
    // Each call steps y down by 42 before it places anything, so the five lines stand at 284, 242,
    // 200, 158 and 116. The reference to y holds only while addLines runs; the lambdas given to
    // follow live longer and therefore capture by value. `tell` is a plain function pointer, so
    // only lambdas without captures fit.
    auto addLine = [this, &y](int caption, std::string (*tell)(const Lord& lord)) {
        y -= LinePitch;
        auto* name = place(bg()->add<Label>(text("HomeText", caption), FONTS_SIZE_SMALL, Hue::Brown),
                           {LeftEdge, y}, Left);
        // The value starts where its caption ends, whatever length the text table gives the
        // caption.
        auto* value =
            place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Ink), {LeftEdge + name->size().width, y}, Left);
        follow(
            value, [tell] { return tell(session<Lord>()); },
            [value](const std::string& now) { value->setText(now); });
    };
    addLine(11, [](const Lord& lord) { return std::to_string(lord.lordId); });
    addLine(13, [](const Lord& lord) { return std::to_string(lord.level); });
    addLine(14, [](const Lord& lord) {
        return std::to_string(lord.exp) + "/" + std::to_string(LordDM::getExpByLevel(lord.level));
    });
    // The one line that passes over the lord it is given and counts the roster's heroes.
    addLine(12, [](const Lord&) { return std::to_string(session<Roster>().heroes.size()); });
    addLine(15, [](const Lord& lord) { return std::to_string(LordDM::getHeroMaxLevel(lord.level)); });
    // Comes to 326 - 42 - 14 = 270, in the column of the rename button.
    addAccountButton({ButtonColumn, NickLine - LinePitch - 14});
}

// Looks the channel up in both lists and puts the button found at the same point. No channel
// stands in both lists, which keeps two buttons from lying on each other; a new entry must keep it
// so. A channel in neither list gets no button.
void TeamDetailDlg::addAccountButton(Vec2 point) {
    const std::string& channel = gameConfig().environment;
    if (std::ranges::find(SwitchingChannels, channel) != SwitchingChannels.end())
        addButton(textItem("HomeText", 27, 2), point, [] { GameService::switchAccount(); });
    if (std::ranges::find(CenterChannels, channel) != CenterChannels.end())
        addButton(textItem("HomeText", 27, 3), point, GameService::switchUserCenter);
}

MenuButton* TeamDetailDlg::addButton(std::string_view label, Vec2 point, std::function<void()> tapped) {
    return place(bg()->add<MenuButton>("btn_1", std::move(tapped), label), point);
}
