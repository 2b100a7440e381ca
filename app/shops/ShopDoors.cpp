#include "shops/ShopDoors.h"

#include "shell/Doors.h"
#include "shops/ExchangeActionDlg.h"
#include "shops/ExchangeCoinDlg.h"

using Doors::maker;

void setShopDoors() {
    Doors::set("ExchangeCoinDlg", maker<ExchangeCoinDlg>());
    Doors::set("ExchangeActionDlg", maker<ExchangeActionDlg>());
}
