#include "gangs/hall/GangManageApplyDlg.h"

#include "gangs/hall/GangApplyListView.h"
#include "gangs/hall/MemberCount.h"

GangManageApplyDlg::GangManageApplyDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_ask_join.png");
    hasCloseButton();
    addMemberCount(bg(), {70, 438});
    bg()->add<GangApplyListView>(Rect{56, 36, 778, 376})->load();
}
