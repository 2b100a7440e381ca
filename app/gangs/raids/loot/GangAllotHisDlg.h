#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/GangLootBO.h"

/// What the raids have brought to whom.
class GangAllotHisDlg : public BaseDialog {
public:
    explicit GangAllotHisDlg(const std::vector<GangLootBO::Allotment>& history);
};
