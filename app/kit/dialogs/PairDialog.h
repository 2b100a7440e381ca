#pragma once

#include "kit/dialogs/Dialog.h"

/// A dialog of two sheets of paper side by side: a choice, and what becomes of it. A press beside both closes
/// it.
class PairDialog : public Dialog {
public:
    /// Of each of the two.
    static constexpr Size Sheet = {440, 580};

protected:
    PairDialog();

    Node* left() const { return left_; }
    Node* right() const { return right_; }

private:
    Node* left_;
    Node* right_;
};
