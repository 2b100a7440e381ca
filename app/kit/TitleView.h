#pragma once

#include "engine/world/Node.h"

class BitmapLabel;

/// The bar with the lord's coins, ingots and power, each with a way to more. Screens get it by
/// `addTitleView()`. Holding the power shows when it grows back.
class TitleView : public Node {
public:
    TitleView();

private:
    void showPower(int64_t power, int64_t most);

    BitmapLabel* coin_;
    BitmapLabel* ingot_;
    BitmapLabel* power_;
    BitmapLabel* maxPower_;
};
