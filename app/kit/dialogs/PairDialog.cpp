#include "kit/dialogs/PairDialog.h"

#include "engine/pictures/NinePatch.h"
#include "engine/world/Screen.h"
#include "kit/Place.h"
#include "shell/ManagerUI.h"

namespace {

constexpr double Gap = 6;
constexpr double Below = 20; // of the window's middle

Ref<Node> createGround() {
    auto ground = make<Node>();
    ground->setAnchor(Center);
    ground->setSize({2 * PairDialog::Sheet.width + Gap, PairDialog::Sheet.height});
    return ground;
}

Node* addSheet(Node* ground, Vec2 corner) {
    auto* sheet = ground->add<NinePatch>(commonImage("dlg_bg_1.png"), PairDialog::Sheet);
    sheet->setCascadeColor(true);
    sheet->setCascadeOpacity(true);
    return place(sheet, corner, LowerLeft);
}

} // namespace

PairDialog::PairDialog()
    : Dialog(150, createGround(), {Screen::size().width / 2, Screen::size().height / 2 - Below},
             ENTER_ACTION_SCALE)
    , left_(addSheet(bg(), {}))
    , right_(addSheet(bg(), {Sheet.width + Gap, 0})) {
    closeOutside();
    // Some buttons lead to others that pay, on the same spot.
    whenEnter([this] { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
}
