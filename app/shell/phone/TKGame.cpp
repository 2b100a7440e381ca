#include "shell/phone/TKGame.h"

#include "shell/phone/GameService.h"

namespace {

void tkCall(const char* method, const Value& record) {
    std::string platform = GameService::platform();
    if (platform == "android")
        GameService::callSilently(
            {"com.mendrel.zathe.TKGame", method, "(Ljava/lang/String;)V", Value::list({record.json()}), {}});
    if (platform == "ios" || platform == "mac") GameService::callSilently({"TKGame", method, "", record, {}});
}

} // namespace

void TKGame::onEvnt(std::string_view event, const Value& details) {
    tkCall("onEvent", Value::record({{"event", event}, {"map", details}}));
}

void TKGame::setAccount(int64_t lordId, const Value& areaId) {
    std::string area = areaId.toText();
    tkCall("setAccount", Value::record({{"account", std::to_string(lordId) + "_" + area}, {"area", area}}));
}

void TKGame::setAccountName(std::string_view name) {
    tkCall("setAccountName", Value::record({{"accountName", name}}));
}

void TKGame::setAccountType(std::string_view type) {
    tkCall("setAccountType", Value::record({{"accountType", type}}));
}

void TKGame::setLevel(int64_t level) {
    tkCall("setLevel", Value::record({{"level", level}}));
}

void TKGame::onReward(double amount, std::string_view origin) {
    tkCall("onReward", Value::record({{"amount", amount}, {"origin", origin}}));
}

void TKGame::onPurchase(std::string_view item, int64_t count, double price) {
    tkCall("onPurchase", Value::record({{"item", item}, {"price", price}, {"count", count}}));
}

void TKGame::onUse(std::string_view item, int64_t count) {
    tkCall("onUse", Value::record({{"item", item}, {"count", count}}));
}

void TKGame::onChargeSuccess(std::string_view orderId) {
    tkCall("onChargeSuccess", Value::record({{"orderId", orderId}}));
}

void TKGame::onBegin(std::string_view stage) {
    tkCall("onBegin", Value::record({{"stage", stage}}));
}

void TKGame::onCompleted(std::string_view stage) {
    tkCall("onCompleted", Value::record({{"stage", stage}}));
}

void TKGame::onFailed(std::string_view stage) {
    tkCall("onFailed", Value::record({{"stage", stage}}));
}
