#include "tasks/GetVip1AwardDlg.h"

#include "engine/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

GetVip1AwardDlg::GetVip1AwardDlg()
    : BaseDialog("dlg_bg_3.png") {
    ManagerSound::playSound("ui_receive_prize");
    Vec2 middle = middleOf(bg());
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), {middle.x, bg()->size().height - 15});
    place(plate->add<Sprite>("image/title/dlg/title_prize.png"), middleOf(plate));

    Vec2 heart = middle + Vec2{0, 20};
    place(bg()->add<Sprite>(commonImage("light_2.png")), heart)->run(repeatForever(rotateBy(4, 360)));
    auto* level = place(bg()->add<Sprite>(commonImage("vip/label_vip_lv_1.png")), heart);
    level->setScale(0.3);
    level->run(sequence({delay(0.2), scaleTo(0.35, 1.1, Ease::BackOut)}));
    place(bg()->add<MenuButton>(
              "btn_2", [this] { startCloseDialog(); }, text("DialogText", 1)),
          {middle.x, 60});
}
