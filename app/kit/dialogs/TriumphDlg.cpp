#include "kit/dialogs/TriumphDlg.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"

TriumphDlg::TriumphDlg(Size board, const std::string& title, std::function<void()> closed)
    : BaseDialog("dlg_bg_3.png", {.size = board})
    , closed_(std::move(closed)) {
    if (title.empty()) return;
    Vec2 head = {board.width / 2, board.height - 8};
    auto* light = place(bg()->add<Sprite>(commonImage("light_3.png")), head);
    light->setZ(-1);
    light->run(repeatForever(rotateBy(3, 360)));
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), head);
    place(plate->add<Sprite>(title), middleOf(plate));
}

void TriumphDlg::onShowEnd() {
    closeOutside(closed_);
}
