#include "kit/dialogs/BaseDialog.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "shell/Global.h"

#include <map>

namespace {

constexpr const char* WideDialog = "dlg_bg_11.png";
constexpr double Below = 20; // of the window's middle
constexpr double BelowSliding = 40;

Dialog::Enter enterOf(const std::string& picture) {
    static const std::map<std::string, Dialog::Enter> enters = {
        {"dlg_bg_1.png", Dialog::ENTER_ACTION_SCALE},  {"dlg_bg_2.png", Dialog::ENTER_ACTION_SCALE},
        {"dlg_bg_3.png", Dialog::ENTER_ACTION_SCALE},  {"dlg_bg_5.png", Dialog::ENTER_ACTION_SCALE},
        {"dlg_bg_9.png", Dialog::ENTER_ACTION_SCALE},  {"balance/arena_bg.png", Dialog::ENTER_ACTION_SCALE},
        {WideDialog, Dialog::ENTER_ACTION_SCALE},      {"dlg_bg_4.png", Dialog::ENTER_ACTION_UP},
        {"dlg_bg_12.png", Dialog::ENTER_ACTION_RIGHT}, {"tower/stage_info_bg.png", Dialog::ENTER_ACTION_LEFT},
    };
    auto found = enters.find(picture);
    return found == enters.end() ? Dialog::ENTER_ACTION_NONE : found->second;
}

Ref<Node> stretched(const std::string& picture, Size size) {
    constexpr double Frame = 60;
    auto sheet = make<NinePatch>(picture);
    Size own = sheet->size();
    // In a smaller one all within the frame shrinks alike, or a seam runs across the paper.
    if (size.width < own.width || size.height < own.height)
        sheet->setPicture(picture, {Frame, Frame, own.width - 2 * Frame, own.height - 2 * Frame});
    sheet->setSize(size);
    return sheet;
}

Ref<Node> background(const std::string& picture, Size size) {
    if (picture.empty()) return make<Node>();
    if (size != Size()) return stretched(commonImage(picture), size);
    auto sprite = make<Sprite>(commonImage(picture));
    return sprite->empty() ? make<Sprite>(commonImage("dlg_bg_1.png")) : sprite;
}

/// Those that slide in start just out of sight.
Vec2 startOf(Dialog::Enter enter, Size size) {
    Vec2 middle = {Screen::size().width / 2, Screen::size().height / 2};
    switch (enter) {
    case Dialog::ENTER_ACTION_UP: return {middle.x, -size.height / 2};
    case Dialog::ENTER_ACTION_RIGHT: return {-size.width / 2, middle.y - BelowSliding};
    case Dialog::ENTER_ACTION_LEFT:
        return {GAME_ORIGIANL_X + GAME_SIZE_WIDTH + size.width / 2, middle.y - BelowSliding};
    default: return {middle.x, middle.y - Below};
    }
}

/// A sheet is open at its foot. This goes on below it, for the swing with which it rises, and for windows that
/// reach further down than the play area.
void addFoot(Node* sheet, const std::string& picture) {
    constexpr double Swing = 40, Row = 4;
    auto foot = make<Sprite>(commonImage(picture));
    Size size = foot->size();
    if (foot->empty()) return;
    foot->setCrop({0, size.height - Row, size.width, Row});
    foot->setScale(sheet->size().width / size.width, (GAME_ORIGIANL_Y + Swing) / Row);
    sheet->addChild(place(foot.get(), {sheet->size().width / 2, 1}, Top), -1);
}

} // namespace

BaseDialog::BaseDialog(const std::string& picture, const DialogLook& look)
    : BaseDialog(picture, look, background(picture, look.size), look.enter.value_or(enterOf(picture))) {}

BaseDialog::BaseDialog(const std::string& picture, const DialogLook& look, Ref<Node> background, Enter enter)
    : Dialog(look.alpha, background, look.position.value_or(startOf(enter, background->size())), enter)
    , picture_(picture) {
    if (enter == ENTER_ACTION_UP) addFoot(bg(), picture);
}

void BaseDialog::hasCloseButton(std::function<void()> closed) {
    if (closeButton_) return;
    Size size = bg()->size();
    closeButton_ = bg()->add<ScaleButton>("btn_close.png", [this, closed] { startCloseDialog(closed); });
    closeButton_->setSound("ui_cancel_return");
    closeButton_->setZ(10);
    Size own = closeButton_->size();
    closeButton_->setPosition(picture_ == WideDialog
                                  ? Vec2{size.width - 50 - own.width / 2, size.height - 10 - own.height / 2}
                                  : Vec2{size.width - 35, size.height - 40});
}

void BaseDialog::setTitle(const std::string& picture) {
    if (picture_ != WideDialog) return;
    place(bg()->add<Sprite>(picture), {bg()->size().width / 2, bg()->size().height - 20}, Top);
}

void BaseDialog::onEnter() {
    if (decisive_) {
        constexpr double Stray = 20;
        Vec2 press = bg()->fromScreen(Touches::lastPress());
        Rect button = decisive_->boxInParent();
        Rect near = {button.x - Stray, button.y - Stray, button.width + 2 * Stray, button.height + 2 * Stray};
        // The finger is left halfway between the button and the foot.
        if (near.contains(press)) bg()->setPosition(bg()->position() + Vec2{0, press.y - button.y / 2});
    }
    Dialog::onEnter();
}
