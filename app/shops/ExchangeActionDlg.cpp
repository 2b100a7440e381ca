#include "shops/ExchangeActionDlg.h"

#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "kit/dialogs/Toast.h"
#include "player/shops/IngotBuy.h"
#include "protocol/requests/ShopRequests.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr int Points = 120;

IngotBuy::Info next() {
    return IngotBuy::getInfo(IngotBuy::INFO_TYPE_ACTION);
}

std::string question(const IngotBuy::Info& info) {
    auto words = [](int key) { return text("ExchangeText", key); };
    return words(4) + fill("%d", {info.cost}) + words(5) + std::to_string(Points) + words(6) + "\n" + words(7) +
           std::to_string(info.times) + ")";
}

} // namespace

ExchangeActionDlg::ExchangeActionDlg()
    : ConfirmDialog("") {
    follow(this, next, [this](const IngotBuy::Info& info) { setDesc(question(info)); });
}

void ExchangeActionDlg::onOk() {
    IngotBuy::Info info = next();
    if (info.times <= 0) return Toast::show(text("ExchangeText", 8));
    if (info.cost > session<Lord>().ingot) return Toast::show(text("ExchangeText", 9));
    ManagerRequest::requestIngotBuy({this, [this] { startCloseDialog(); }}, IngotBuy::INFO_TYPE_ACTION);
}
