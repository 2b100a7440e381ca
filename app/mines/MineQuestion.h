#pragma once

#include "kit/dialogs/ConfirmDialog.h"

struct Mine;

/// A question about a mine that is held. It closes when the mine is over.
class MineQuestion : public ConfirmDialog {
protected:
    MineQuestion(const Mine& mine, Answered ok);
};
