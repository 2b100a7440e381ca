#include "gangs/hall/GangManageMemberDlg.h"

#include "gangs/hall/GangMemberListView.h"
#include "gangs/hall/MemberCount.h"

GangManageMemberDlg::GangManageMemberDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_member_manager.png");
    hasCloseButton();
    addMemberCount(bg(), {70, 438});
    bg()->add<GangMemberListView>(Rect{56, 36, 778, 376});
}
