#include "heroes/dialogs/TrainHeroConfirmDlg.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/CheckBox.h"

namespace {

/// The picture has the words and an empty box.
Ref<Node> box(bool ticked) {
    auto picture = make<Sprite>(commonImage("bw/btn_tip_normal.png"));
    if (ticked) place(picture->add<Sprite>(commonImage("chose_1.png")), {22, picture->size().height / 2 + 4});
    return picture;
}

} // namespace

TrainHeroConfirmDlg::TrainHeroConfirmDlg(std::string_view question, std::function<void(bool askAgain)> agreed)
    : ConfirmDialog(question)
    , agreed_(std::move(agreed)) {
    auto* tick = bg()->add<CheckBox>([this](bool checked) { askAgain_ = !checked; }, box(false), box(true));
    place(tick, middleOf(bg()) + Vec2{0, -38});
}

void TrainHeroConfirmDlg::onOk() {
    startCloseDialog([agreed = agreed_, askAgain = askAgain_] { agreed(askAgain); });
}
