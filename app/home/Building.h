#pragma once

#include "kit/buttons/Button.h"
#include "player/HomeBO.h"

class Sprite;

/// A house of the town with its name on a board. It gives way under the finger, and leads to its feature or
/// says when that opens.
class Building : public Button {
public:
    explicit Building(const HomeBO::Building& kind);

protected:
    void onPressed(Vec2 point) override;
    void onReleased(Vec2 point) override;

private:
    void showBoard(bool pressed);

    std::string name_;
    bool open_ = false;
    Sprite* board_;
};
