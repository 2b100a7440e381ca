#pragma once

#include "kit/UIView.h"

/// The formation of the five elements. Some are open each day; a tap on one leads to its difficulties.
class BaGuaView : public UIView {
public:
    BaGuaView();
};
