#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

/// Shows what the player has just received. It changes nothing: the rewards are booked before.
///
///     make<TaskActivityReceiveDlg>(granted.items, [this] { showNext(); })->open();
class TaskActivityReceiveDlg : public BaseDialog {
public:
    explicit TaskActivityReceiveDlg(const std::vector<Award>& prizes, std::function<void()> closed = {});
};
