#pragma once

#include "kit/UIView.h"
#include "player/tasks/SignInHelper.h"

class Label;
template<class T>
class CardList;

/// The month's sign-in board: a reward for each day on which the player comes, in the order of the board.
class SignInView : public UIView {
public:
    SignInView();

private:
    void addHeader();
    void drawSlot(Node* card, const SignInSlot& slot);
    void sign(const SignInSlot& slot);
    void showMonth(int month);

    CardList<SignInSlot>* list_;
    Label* count_;
    /// The slot that was the next when the board was opened or the day began, which lies in the light.
    int next_ = 0;
    /// The slot that was signed just now.
    int stamped_ = 0;
};
