#include "mines/MineCompletedDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

MineCompletedDlg::MineCompletedDlg(std::function<void()> closed)
    : BaseDialog("dlg_bg_13.png", {.enter = ENTER_ACTION_SCALE}) {
    closeOutside(std::move(closed));
    place(bg()->add<Label>(text("TreasureText", "mineCompleted"), FONTS_SIZE_BIG, Hue::Gold), middleOf(bg()),
          Center);
}
