#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

class MergeInfoView;

/// Tells about an item of the bag: what it is for, where it is found, or what it is merged from. Pieces are
/// merged here.
class BagInfoDlg : public BaseDialog {
public:
    BagInfoDlg(BagKind kind, int64_t id);

private:
    void addDescription();
    void addPieceMerge(int64_t metaId);
    void addWay();

    BagKind kind_;
    int64_t id_;
    MergeInfoView* recipe_ = nullptr;
};
