#pragma once

#include "gamedata/CostDM.h"
#include "kit/dialogs/BaseDialog.h"
#include "player/shops/IngotBuy.h"

class Label;

/// Turns a few ingots into many coins, again and again; now and then it brings several times as many.
class ExchangeCoinDlg : public BaseDialog {
public:
    ExchangeCoinDlg();

private:
    void show(const IngotBuy::Info& next);
    void buy();
    void showGain(double coins, double expected);
    void showCritical(int multiple);

    /// The last one stays when there is no next.
    CostDM::CoinOffer offer_;
    Label* times_;
    Label* price_;
    Label* coins_;
    bool celebrating_ = false;
};
