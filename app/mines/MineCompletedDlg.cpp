#include "mines/MineCompletedDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/mines/TreasureDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

MineCompletedDlg::MineCompletedDlg(const Ore& ore, std::function<void()> closed)
    : BaseDialog("dlg_bg_13.png", {.enter = ENTER_ACTION_SCALE}) {
    closeOutside(std::move(closed));
    double middle = bg()->size().width / 2;
    place(bg()->add<Sprite>(TreasureDM::getInfo(ore)), {middle, 192})->setScale(0.45);
    place(bg()->add<Label>(text("TreasureText", "mineCompleted"), FONTS_SIZE_BIG, Hue::Gold), {middle, 62},
          Center);
}
