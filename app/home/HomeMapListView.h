#pragma once

#include "kit/lists/ListView.h"

class Sprite;

/// The town: its houses on the painted land, before a sky that moves more slowly. It fills the screen whatever
/// the shape of the window.
class HomeMapListView : public ListView {
public:
    HomeMapListView();

    /// Scrolls until a house stands before the player: a little left of the middle, clear of the buttons above.
    void showHouse(double x) { scrollTo(x - viewLength() * 0.4); }
    double getWidth() const { return getView()->size().width; }

protected:
    void onScrolled() override;

private:
    Sprite* sky_ = nullptr;
};
