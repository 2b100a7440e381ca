#pragma once

#include "kit/UIView.h"

class MinePage;

/// A companion's mine, to which an invitation led: the player can send heroes to a free post.
class TreasureView : public UIView {
public:
    TreasureView();

private:
    void resetView();
    void onPostClick(size_t post);
    void garrison();
    void leaveSoon();

    MinePage* page_ = nullptr;
};
