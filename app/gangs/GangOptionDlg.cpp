#include "gangs/GangOptionDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/LordDM.h"
#include "gangs/GangIcon.h"
#include "gangs/SelectGangIconDlg.h"
#include "gangs/Stepper.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/Gang.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double Column = 290, Choices = 500;
constexpr int LowestLevel = 18;

} // namespace

GangOptionDlg::GangOptionDlg()
    : BaseDialog("dlg_bg_11.png")
    , chosenIcon_(session<Gang>().partyIcon) {
    setTitle("image/title/ui/title_gonghui_setting.png");
    hasCloseButton();
    const Gang& gang = session<Gang>();
    auto addCaption = [this](int words, double height) {
        place(bg()->add<Label>(coloredText("GangText", words), FONTS_SIZE_MEDIUM), {Column, height}, Right);
    };
    addCaption(5, 380);
    icon_ = place(bg()->add<GangIcon>(chosenIcon_), {Choices - 60, 380});
    place(bg()->add<MenuButton>(
              "btn_1", [this] { choseIcon(); }, text("GangText", 7)),
          {Choices + 90, 380});

    addCaption(28, 268);
    auto writeLimit = [](int limit) { return textItem("GangText", 61, limit); };
    limit_ = place(bg()->add<Stepper>(1, 3, gang.limit, writeLimit), {Choices, 268});
    addCaption(60, 182);
    auto writeLevel = [](int level) { return std::to_string(level); };
    int highest = LordDM::getLordMaxLevel(), level = std::clamp(gang.limitLevel, LowestLevel, highest);
    limitLevel_ = place(bg()->add<Stepper>(LowestLevel, highest, level, writeLevel), {Choices, 182});
    place(bg()->add<MenuButton>(
              "btn_2", [this] { save(); }, coloredText("GangText", 56)),
          {bg()->size().width / 2, 88});
}

void GangOptionDlg::choseIcon() {
    Listener<int64_t> chosen{this, [this](int64_t icon) {
                                 chosenIcon_ = icon;
                                 icon_->setIcon(icon);
                             }};
    make<SelectGangIconDlg>(chosen)->open();
}

void GangOptionDlg::save() {
    auto saved = [this] {
        Toast::show(text("GangText", 57));
        startCloseDialog();
    };
    ManagerRequest::requestPartySet({this, saved}, chosenIcon_, limit_->value(), limitLevel_->value());
}
