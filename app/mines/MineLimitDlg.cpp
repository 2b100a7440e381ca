#include "mines/MineLimitDlg.h"

#include "player/mines/TreasureBO.h"
#include "shell/Doors.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

void showPrivileges() {
    UIDirector::pushUI(Doors::make("VipFrameView", Value::record({{"page", "vip"}})), UIDirector::UI_LEVEL_MIN,
                       true);
}

} // namespace

MineLimitDlg::MineLimitDlg()
    : ConfirmDialog(text("TreasureText", "vipLimit"), showPrivileges) {
    setOkBtnText(textEntry("TreasureText", "btnText")["seeVip"].text());
}

bool MineLimitDlg::isReached() {
    return TreasureBO::getMyTreasuresCount() >= TreasureBO::getMaxTreasuresCount();
}
