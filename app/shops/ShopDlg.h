#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/ShopBO.h"

/// Tells about something on sale, and sells it.
class ShopDlg : public BaseDialog {
public:
    /// `sold` is told when the player has bought it.
    ShopDlg(ShopType type, const ShopSlot& slot, Listener<> sold);

private:
    void addItem();
    void addPrice();
    void buyBtnClicked();

    ShopType type_;
    ShopSlot slot_;
    Listener<> sold_;
};
