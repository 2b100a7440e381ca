#include "tasks/GetVip1AwardDlg.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

GetVip1AwardDlg::GetVip1AwardDlg()
    : TriumphDlg({620, 380}, "image/title/dlg/title_prize.png") {
    ManagerSound::playSound("ui_receive_prize");
    Vec2 heart = middleOf(bg()) + Vec2{0, 20};
    auto* light = place(bg()->add<Sprite>(commonImage("light_2.png")), heart);
    light->setScale(2);
    light->run(repeatForever(rotateBy(4, 360)));
    auto* level = place(bg()->add<Sprite>(commonImage("vip/label_vip_lv_1.png")), heart);
    level->setScale(0.3);
    level->run(sequence({delay(0.2), scaleTo(0.35, 1.2, Ease::BackOut)}));
    place(bg()->add<MenuButton>(
              "btn_2", [this] { startCloseDialog(); }, text("DialogText", 1)),
          {heart.x, 64});
}
