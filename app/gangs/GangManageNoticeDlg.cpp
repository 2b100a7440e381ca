#include "gangs/GangManageNoticeDlg.h"

#include "engine/services/Utf8.h"
#include "gamedata/WordsDM.h"
#include "gangs/WritingField.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/Gang.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr int MaxLength = 30;

} // namespace

GangManageNoticeDlg::GangManageNoticeDlg()
    : BaseDialog("dlg_bg_11.png", {.enter = ENTER_ACTION_NONE}) {
    setTitle("image/title/ui/title_gonghui_announce.png");
    hasCloseButton();
    double middle = bg()->size().width / 2;
    notice_ = place(bg()->add<WritingField>(Size{740, 285}, MaxLength, "info_bg_73.png"), {middle, 292});
    notice_->setText(session<Gang>().declaration);
    place(bg()->add<MenuButton>(
              "btn_2", [this] { save(); }, coloredText("GangText", 56)),
          {middle, 92});
}

void GangManageNoticeDlg::save() {
    std::string notice = notice_->text();
    std::erase(notice, ' ');
    if (WordsDM::hasSensitiveWords(notice)) return Toast::show(text("GangText", 98));
    if (Utf8::length(notice) > MaxLength) return Toast::show(fill(text("GangText", 97), {MaxLength}));
    auto saved = [this] {
        Toast::show(text("GangText", 57));
        startCloseDialog();
    };
    ManagerRequest::requestPartyOperate({this, saved}, ManagerRequest::PARTY_DECLARE, notice);
}
