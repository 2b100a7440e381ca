#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <string_view>

/// A message with one button.
///
///     make<AlertDialog>(text("DialogText", 4), [] { goHome(); })->open();
class AlertDialog : public BaseDialog {
public:
    /// `closed` runs when the dialog has been answered and is about to go.
    explicit AlertDialog(std::string_view message, std::function<void()> closed = {});
};
