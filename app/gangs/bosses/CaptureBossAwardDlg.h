#pragma once

#include "kit/dialogs/BaseDialog.h"

class GridList;

/// The spoils of a boss. Before it has fallen they lie there to be looked at; then they are shuffled and hidden
/// in boxes, of which each member opens one.
class CaptureBossAwardDlg : public BaseDialog {
public:
    enum Mode { Promised, Boxes };
    explicit CaptureBossAwardDlg(Mode mode);

private:
    void addPromised();
    void addBoxes();
    void addHistory();
    void shuffle();
    void openBox(size_t index);
    void updateAwards();

    GridList* boxes_ = nullptr;
    GridList* history_ = nullptr;
};
