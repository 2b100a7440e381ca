#include "events/YearAwardExplainDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

YearAwardExplainDlg::YearAwardExplainDlg(int packet)
    : BaseDialog("dlg_bg_3.png") {
    constexpr int FirstText = 70, TextsEach = 3;
    const std::string& promise = text("ActivityText", FirstText + TextsEach * (packet - 1));
    auto* words = bg()->add<Label>(promise, FONTS_SIZE_MEDIUM, Hue::Cream);
    words->setBox({480, 0});
    words->setAlign(Align::Center);
    place(words, middleOf(bg()) + Vec2{0, 30}, Center);
    place(bg()->add<MenuButton>(
              "btn_2", [this] { startCloseDialog(); }, text("ActivityText", 79)),
          {bg()->size().width / 2, 70});
    closeOutside();
}
