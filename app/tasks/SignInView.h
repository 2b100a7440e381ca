#pragma once

#include "kit/UIView.h"
#include "player/tasks/SignInHelper.h"

class GridList;
class Label;

/// The month's sign-in board: a reward for each day on which the player comes, in the order of the board.
class SignInView : public UIView {
public:
    SignInView();

private:
    void addHeader();
    void drawSlot(Node* card, const SignInSlot& slot);
    void sign(size_t index);
    void showSigned(size_t index);
    void showCount();

    std::vector<SignInSlot> slots_;
    GridList* list_;
    Label* count_;
};
