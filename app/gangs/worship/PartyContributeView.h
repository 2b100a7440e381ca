#pragma once

#include "kit/UIView.h"

/// Offerings to the gang, one a day: it gains experience, the player its coins and power.
class PartyContributeView : public UIView {
public:
    PartyContributeView();

private:
    void addOffering(int type, double x);
    void contribute(int type);
};
