#pragma once

#include "kit/dialogs/Dialog.h"

#include <optional>
#include <string>

class ScaleButton;

/// What a dialog may choose besides its picture.
struct DialogLook {
    /// Stretches the background picture.
    Size size = {};
    /// 0 leaves the screen as bright as it is.
    int alpha = 150;
    /// Where the background stands; by default it suits the movement.
    std::optional<Vec2> position = {};
    /// By default the movement that belongs to the picture: a sheet rises, a panel slides in, a box pops up.
    std::optional<Dialog::Enter> enter = {};
};

/// A dialog on a picture. Derive from it, put the content on `bg()`, open it:
///
///     SellDlg::SellDlg(int64_t itemId)
///         : BaseDialog("dlg_bg_3.png") {
///         double middle = bg()->size().width / 2;
///         place(bg()->add<Label>(text("BagText", 20), FONTS_SIZE_BIG), {middle, 300});
///         auto sellIt = [this, itemId] { sell(itemId); };
///         place(bg()->add<MenuButton>("btn_2", sellIt, text("BagText", 1)), {middle, 70});
///         hasCloseButton();
///         closeOutside();
///     }
///
///     make<SellDlg>(itemId)->open();
///
/// The usual pictures, in units:
///     dlg_bg_3    620 x 380   a box for a question or a few things
///     dlg_bg_11   890 x 550   the wide one, with a place for a title
///     dlg_bg_1    400 x 490   an upright sheet; dlg_bg_2 is one of 470 x 570
///     dlg_bg_4    940 x 330   rises from the foot of the screen
///     dlg_bg_12   560 x 640   slides in from the side
class BaseDialog : public Dialog {
public:
    /// The picture lies among the common ones. An empty name gives a background that isn't seen.
    explicit BaseDialog(const std::string& picture, const DialogLook& look = {});

protected:
    /// A button in the upper right corner that closes the dialog and calls `closed`. A second call changes
    /// nothing.
    void hasCloseButton(std::function<void()> closed = {});
    /// Whoever taps on where he opened the dialog, or nearly there, would press this button unread: then the
    /// dialog stands higher.
    void keepFromFinger(const Node* button) { decisive_ = button; }
    void onEnter() override;
    ScaleButton* getCloseButton() const { return closeButton_; }
    /// A title picture at the head of the wide dialog "dlg_bg_11.png"; others have no place for one.
    void setTitle(const std::string& picture);

private:
    BaseDialog(const std::string& picture, const DialogLook& look, Ref<Node> background, Enter enter);

    std::string picture_;
    ScaleButton* closeButton_ = nullptr;
    const Node* decisive_ = nullptr;
};
