#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "simulator/TestData.h"

/// What a hero of the simulator is worth, as it is set up, with its bonds if they count.
class TestShowAttrValueDlg : public BaseDialog {
public:
    TestShowAttrValueDlg(const HeroTable& hero, TestData::Side side);
};
