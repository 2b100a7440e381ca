#pragma once

#include "kit/UIView.h"

/// What a gang does together, on three cards. Behind the first one waits the southern king; the others aren't
/// open yet.
class PartyActiveView : public UIView {
public:
    PartyActiveView();
};
