#include "kit/dialogs/TaskActivityReceiveDlg.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

namespace {

constexpr Size Area = {566, 170};

} // namespace

TaskActivityReceiveDlg::TaskActivityReceiveDlg(const std::vector<Award>& prizes, std::function<void()> closed)
    : BaseDialog("dlg_bg_3.png") {
    ManagerSound::playSound("ui_receive_prize");
    Size board = bg()->size();

    auto* light = place(bg()->add<Sprite>(commonImage("light_1.png")), {board.width / 2, board.height - 15});
    light->setScale(0.5);
    light->setZ(-1);
    light->run(repeatForever(rotateBy(4, 360)));
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), {board.width / 2, board.height - 15});
    place(plate->add<Sprite>("image/title/dlg/title_prize.png"), middleOf(plate));

    auto* area = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Area),
                       {board.width / 2, board.height / 2 + 15});
    addAwards(area, prizes);

    place(bg()->add<MenuButton>(
              "btn_2", [this, closed] { startCloseDialog(closed); }, text("DialogText", 1)),
          {board.width / 2, 60});
}
