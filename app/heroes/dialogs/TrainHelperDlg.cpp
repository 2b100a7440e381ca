#include "heroes/dialogs/TrainHelperDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "kit/Follow.h"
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
    auto* words = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {52, board.height - 96}, UpperLeft);
    words->setBox({board.width - 104, 0});
    follow(this, offeredModes, [words](int modes) {
        std::string lines;
        for (int type = 1; type <= modes; ++type)
            lines += text("HeroText", 105 + type) + ": " + text("HeroText", 119 + type) + "\n\n";
        words->setText(lines);
    });
    closeOutside();
}

int TrainHelperDlg::offeredModes() {
    constexpr int BestFrom = 5;
    return session<Lord>().vip >= BestFrom ? 3 : 2;
}
