#include "gems/platform/GemNpcConfirmDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/items/GemDM.h"
#include "kit/Place.h"
#include "kit/buttons/CheckBox.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <functional>

GemNpcConfirmDlg::GemNpcConfirmDlg(std::function<void()> again)
    : BaseDialog("dlg_bg_3.png") {
    double middle = bg()->size().width / 2;
    auto* question = bg()->add<Label>(coloredText("GemText", 2), FONTS_SIZE_MEDIUM);
    question->setBox({480, 0});
    question->setAlign(Align::Center);
    place(question, {middle, 262}, Center);

    Ref<Node> open = make<Sprite>(commonImage("bw/btn_tip_normal.png"));
    Ref<Node> ticked = make<Sprite>(commonImage("bw/btn_tip_normal.png"));
    place(ticked->add<Sprite>(commonImage("chose_1.png")), {22, 22});
    place(bg()->add<CheckBox>([](bool silent) { GemDM::setFindTip(!silent); }, open, ticked), {middle, 170});

    place(bg()->add<MenuButton>(
              "btn_1", [this] { startCloseDialog(); }, text("DialogText", 2)),
          {middle - 120, 78});
    keepFromFinger(
        place(bg()->add<MenuButton>(
                  "btn_2", [this, again = std::move(again)] { startCloseDialog(again); }, text("GemText", 39)),
              {middle + 120, 78}));
}
