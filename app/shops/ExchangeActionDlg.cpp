#include "shops/ExchangeActionDlg.h"

#include "gamedata/Lord.h"
#include "kit/dialogs/Toast.h"
#include "player/shops/IngotBuy.h"
#include "protocol/requests/ShopRequests.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr int Points = 120;

std::string question() {
    IngotBuy::Info info = IngotBuy::getInfo(IngotBuy::INFO_TYPE_ACTION);
    auto words = [](int key) { return text("ExchangeText", key); };
    return words(4) + fill("%d", {info.cost}) + words(5) + std::to_string(Points) + words(6) + "\n" + words(7) +
           std::to_string(info.times) + ")";
}

} // namespace

ExchangeActionDlg::ExchangeActionDlg()
    : ConfirmDialog(question()) {
    NotificationData::bindUpdate(this, NewDayEvent, [this] { setDesc(question()); });
}

void ExchangeActionDlg::onOk() {
    IngotBuy::Info info = IngotBuy::getInfo(IngotBuy::INFO_TYPE_ACTION);
    if (info.times <= 0) return Toast::show(text("ExchangeText", 8));
    if (info.cost > session<Lord>().ingot) return Toast::show(text("ExchangeText", 9));
    ManagerRequest::requestIngotBuy({this, [this] { startCloseDialog(); }}, IngotBuy::INFO_TYPE_ACTION);
}
