#include "mines/TreasureGainResDlg.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "tables/Texts.h"

TreasureGainResDlg::TreasureGainResDlg(const Award& gain)
    : BaseDialog("dlg_bg_3.png", {.size = {652, 386}}) {
    double middle = bg()->size().width / 2;
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), {middle, 336});
    place(plate->add<Sprite>("image/title/dlg/title_gain_res.png"), middleOf(plate));
    auto* box = place(bg()->add<NinePatch>(commonImage("info_bg_75.png"), Size{520, 150}), {middle, 208});
    Ref<Node> line = createAwardLine({gain}, Hue::Gold);
    box->addChild(place(line.get(), middleOf(box), Center));
    line->setScale(2);
    auto* button = bg()->add<MenuButton>(
        "btn_2", [this] { startCloseDialog(); }, textEntry("TreasureText", "btnText")["sure"].text());
    place(button, {middle, 76});
}
