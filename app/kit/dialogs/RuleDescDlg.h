#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <string_view>

/// The rules of a feature, to read and scroll. A press beside it closes it.
///
///     make<RuleDescDlg>(text("RingText", 5))->open();
class RuleDescDlg : public BaseDialog {
public:
    explicit RuleDescDlg(std::string_view rules);
};
