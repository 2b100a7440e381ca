#include "kit/dialogs/ConfirmDialog.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/MessageText.h"
#include "tables/Texts.h"

ConfirmDialog::ConfirmDialog(std::string_view question, Answered ok, Answered cancel)
    : BaseDialog("dlg_bg_3.png")
    , question_(addMessage(bg(), question))
    , ok_(std::move(ok))
    , cancel_(std::move(cancel)) {
    double middle = bg()->size().width / 2;
    cancelButton_ = place(bg()->add<MenuButton>(
                              "btn_1", [this] { startCloseDialog(cancel_); }, text("DialogText", 2)),
                          {middle - 115, 85});
    cancelButton_->setSound("ui_cancel_return");
    okButton_ = place(bg()->add<MenuButton>(
                          "btn_2", [this] { onOk(); }, text("DialogText", 1)),
                      {middle + 115, 85});
    keepFromFinger(okButton_);
    closeOutside(cancel_);
    closeWhen([this] { return ok_ && !ok_.awaited(); });
}

void ConfirmDialog::onOk() {
    startCloseDialog(ok_);
}

void ConfirmDialog::setDesc(std::string_view question) {
    // While it leaves, it says what was agreed to.
    if (!closing()) setMessage(question_, question);
}

void ConfirmDialog::setOkBtnText(std::string_view text) {
    okButton_->setLabel(text);
}

void ConfirmDialog::setCancelBtnText(std::string_view text) {
    cancelButton_->setLabel(text);
}

void ConfirmDialog::setTouchCloseEnabled(bool enabled) {
    if (enabled)
        closeOutside(cancel_);
    else
        keepOutside();
}
