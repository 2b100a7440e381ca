#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <optional>
#include <string_view>

/// Says that a server could not be reached or refused, and offers to try again.
class NetErrorDlg : public BaseDialog {
public:
    /// A code is told by its own text, whatever the message.
    NetErrorDlg(std::optional<int64_t> code, std::string_view message, std::function<void()> retry = {});
};
