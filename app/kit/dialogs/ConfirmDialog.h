#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

#include <string_view>

class Label;
class MenuButton;

/// A question with "OK" and "Cancel". Either answer closes it and does what was asked. Whoever asks gives
/// himself with what he wants to do, and the question goes with him:
///
///     make<ConfirmDialog>(question, Listener<>{this, [this] { buyPoints(); }})->open();
class ConfirmDialog : public BaseDialog {
public:
    using Answered = Listener<>;
    explicit ConfirmDialog(std::string_view question, Answered ok = {}, Answered cancel = {});

    void setDesc(std::string_view question);
    void setOkBtnText(std::string_view text);
    void setCancelBtnText(std::string_view text);
    /// On at first: a press beside the dialog cancels it.
    void setTouchCloseEnabled(bool enabled);

protected:
    /// For a question that may have to stay open.
    virtual void onOk();
    MenuButton* cancelButton() const { return cancelButton_; }

private:
    Label* question_;
    MenuButton* okButton_;
    MenuButton* cancelButton_;
    Answered ok_, cancel_;
};
