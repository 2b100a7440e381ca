#include "gangs/hall/GangMemberManaDlg.h"

#include "engine/pictures/Label.h"
#include "gangs/hall/GangMemberRow.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/LordPortrait.h"
#include "player/gangs/PartyBO.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

/// Stays until the member holds another office, so that a refused decision can be tried again.
class GovernDialog : public ConfirmDialog {
public:
    GovernDialog(const std::string& question, int64_t lordId, std::function<void()> govern)
        : ConfirmDialog(question)
        , govern_(std::move(govern)) {
        closeWhen(
            [lordId, office = PartyBO::getOfficial(lordId)] { return PartyBO::getOfficial(lordId) != office; });
    }

private:
    void onOk() override { govern_(); }

    std::function<void()> govern_;
};

constexpr int wordsFor(GangOffice office) {
    constexpr int words[] = {50, 53, 51, 52};
    return words[office];
}

} // namespace

GangMemberManaDlg::GangMemberManaDlg(const GangMember& member)
    : BaseDialog("dlg_bg_3.png")
    , lord_(member.lord) {
    constexpr double Column = 206;
    hasCloseButton();
    place(bg()->add<LordPortrait>(lord_.lordIcon), {130, 264});
    place(bg()->add<Label>(lord_.lordName, FONTS_SIZE_BIG, Hue::Gold), {Column, 300}, Left);
    std::string level = "Lv." + std::to_string(lord_.lordLevel);
    place(bg()->add<Label>(level, FONTS_SIZE_SMALL, Hue::Cream), {Column, 262}, Left);
    std::string login = text("GangText", 46) + lastLoginText(member.lastLogin);
    place(bg()->add<Label>(login, FONTS_SIZE_SMALL, Hue::Muted), {Column, 228}, Left);
    buttons_ = bg()->add<Node>();
    // Another officer may be faster.
    follow(
        this, [lordId = lord_.lordId] { return PartyBO::getOfficial(lordId); },
        [this](GangOffice office) { office == OFFICIAL_NONE ? startCloseDialog() : showButtons(office); });
}

void GangMemberManaDlg::showButtons(GangOffice official) {
    buttons_->removeAllChildren();
    std::vector<GangOffice> choices = {OFFICIAL_NONE};
    if (PartyBO::getMyOfficial() == OFFICIAL_MASTER) {
        choices.push_back(official == OFFICIAL_MEMBER ? OFFICIAL_ELDER : OFFICIAL_MEMBER);
        choices.push_back(OFFICIAL_MASTER);
    }
    constexpr double Margin = 36;
    double pitch = (bg()->size().width - 2 * Margin) / static_cast<double>(choices.size());
    for (size_t i = 0; i < choices.size(); ++i) {
        GangOffice office = choices[i];
        auto* button = buttons_->add<MenuButton>(
            "btn_2", [this, office] { ask(office); }, text("GangText", wordsFor(office)));
        place(button, {Margin + pitch * (static_cast<double>(i) + 0.5), 100});
    }
}

void GangMemberManaDlg::ask(GangOffice office) {
    auto done = [this] {
        Toast::show(text("GangText", 54));
        startCloseDialog();
    };
    Listener<> govern{this, [this, office, done] {
                          ManagerRequest::requestPartyLordGovern({this, done}, lord_.lordId, office);
                      }};
    std::string question = fill(textItem("GangText", 55, office + 1), {lord_.lordName});
    make<GovernDialog>(question, lord_.lordId, govern)->open();
}
