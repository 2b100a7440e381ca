#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <string>
#include <string_view>

class InputField;
class MenuButton;

/// Asks for a line of text. "Cancel" closes it, "OK" is up to the one who asks:
///
///     ConvertCodeDlg::ConvertCodeDlg()
///         : InputDialog(text("HomeText", 47), [this] { redeem(input()); }) {}
class InputDialog : public BaseDialog {
public:
    InputDialog(std::string_view prompt, std::function<void()> ok);

protected:
    /// What was typed, without its blanks.
    std::string input() const;
    void setInput(std::string_view text);
    /// A dice beside the field, for whom nothing comes to mind.
    void addDice(std::function<void()> rolled);
    void cancel();
    MenuButton* okButton() const { return ok_; }

private:
    InputField* field_;
    MenuButton* ok_;
};
