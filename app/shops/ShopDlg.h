#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/shops/ShopBO.h"

#include <optional>

/// Tells about something on sale, and sells it.
class ShopDlg : public BaseDialog {
public:
    /// In place of a shop: there it is only played that something is bought.
    static constexpr std::nullopt_t Practice = std::nullopt;

    /// `sold` is told when the player has bought it.
    ShopDlg(std::optional<ShopType> type, const ShopSlot& slot, Listener<> sold);

private:
    void addItem();
    void addPrice();
    void buyBtnClicked();

    std::optional<ShopType> type_;
    ShopSlot slot_;
    Listener<> sold_;
};
