#pragma once

#include "engine/services/Value.h"
#include "kit/dialogs/BaseDialog.h"

/// Who finished an achievement first.
class AchievementTop5Dlg : public BaseDialog {
public:
    /// The lords as the server tells of them: {lordIcon, level, nick, vip}.
    explicit AchievementTop5Dlg(const Value& lords);
};
