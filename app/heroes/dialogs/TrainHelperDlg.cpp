#include "heroes/dialogs/TrainHelperDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

TrainHelperDlg::TrainHelperDlg()
    : BaseDialog("dlg_bg_3.png", {.size = {630, 382}}) {
    Size board = bg()->size();
    place(bg()->add<Label>(text("HeroText", 119), FONTS_SIZE_BIG, Hue::Gold),
          {board.width / 2, board.height - 58});
    double top = board.height - 96;
    for (int type = 1; type <= offeredModes(); ++type) {
        std::string line = text("HeroText", 105 + type) + ": " + text("HeroText", 119 + type);
        auto* words = place(bg()->add<Label>(line, FONTS_SIZE_SMALL, Hue::Cream), {52, top}, UpperLeft);
        words->setBox({board.width - 104, 0});
        top -= words->size().height + 16;
    }
    closeOutside();
}

int TrainHelperDlg::offeredModes() {
    constexpr int BestFrom = 5;
    return session<Lord>().vip >= BestFrom ? 3 : 2;
}
