#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

class CountBox;
class Node;

/// Asks how many of an item to sell or to use, then does it.
class BagSellDlg : public BaseDialog {
public:
    enum Purpose { Sell, Use };
    BagSellDlg(BagKind kind, int64_t id, Purpose purpose);

private:
    void addTotal();
    void showTotal(int count);
    void addLimitHint();
    void confirm();

    BagKind kind_;
    int64_t id_;
    Purpose purpose_;
    CountBox* counter_;
    Node* total_ = nullptr;
};
