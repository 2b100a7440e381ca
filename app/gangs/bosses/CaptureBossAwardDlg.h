#pragma once

#include "kit/dialogs/BaseDialog.h"

template<class T>
class CardList;
struct BossPrize;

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
    static void openBox(const BossPrize& box);
    void updateAwards();

    CardList<BossPrize>* boxes_ = nullptr;
    CardList<BossPrize>* history_ = nullptr;
};
