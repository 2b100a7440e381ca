#pragma once

#include "kit/UIView.h"

#include <vector>

/// The formation of the five elements. Some are open each day; a tap on one leads to its difficulties.
class BaGuaView : public UIView {
public:
    BaGuaView();

private:
    void creatBaguaButton();

    int weekday_ = 0; ///< whose elements are lit
    std::vector<Node*> elements_;
};
