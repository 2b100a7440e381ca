#pragma once

#include "kit/dialogs/TriumphDlg.h"

/// Announces the gift of the first VIP level.
class GetVip1AwardDlg : public TriumphDlg {
public:
    GetVip1AwardDlg();
};
