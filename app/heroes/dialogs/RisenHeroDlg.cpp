#include "heroes/dialogs/RisenHeroDlg.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Size Box = {740, 265};

} // namespace

RisenHeroDlg::RisenHeroDlg(const std::string& title, const HeroTable& hero)
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    double middle = Board.width / 2, top = Board.height;
    auto* light = place(bg()->add<Sprite>(commonImage("light_3.png")), {middle, top - 100});
    light->run(repeatForever(rotateBy(3, 360)));
    head_ = place(bg()->add<HeroHead>(hero), {middle, top - 104});
    head_->setScale(0.9);
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), {middle, top - 8});
    place(plate->add<Sprite>(title), middleOf(plate));
    box_ = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Box), {middle, 168});
}

void RisenHeroDlg::onShowEnd() {
    onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) startCloseDialog();
        return true;
    });
}
