#pragma once

#include "kit/UIView.h"

/// Where gems begin: the way to the star platform, and the way to the collection.
class GemEnterView : public UIView {
public:
    GemEnterView();

private:
    void addWay(double aside, const char* picture, int about, const char* screen);
};
