#include "shell/phone/GameService.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/world/Loop.h"
#include "engine/world/Screen.h"
#include "shell/Doors.h"
#include "shell/start/GameConfig.h"
#include "shell/start/MyApp.h"

#include <algorithm>

namespace {

constexpr const char* SdkHelper = "com.mendrel.zathe.SDKHelper";
constexpr const char* Zathe = "com.mendrel.zathe.Zathe";
constexpr const char* PushHelper = "com.mendrel.zathe.PushHelper";

constexpr const char* Nothing = "()V";
constexpr const char* OneAnswer = "(I)V";
constexpr const char* OneText = "(Ljava/lang/String;)V";
constexpr const char* TextAndAnswer = "(Ljava/lang/String;I)V";

std::function<void(const GameService::Call&)> nativeSide;

bool isAndroid() {
    return GameService::platform() == "android";
}

bool isApple() {
    std::string platform = GameService::platform();
    return platform == "ios" || platform == "mac";
}

/// Lets an answer arrive between two steps, whatever thread it comes from.
GameService::Answer onGameThread(GameService::Answer answer) {
    if (!answer) return {};
    return
        [answer = std::move(answer)](const std::string& text) { Loop::post([answer, text] { answer(text); }); };
}

/// Arguments may hold a device's id or a payment: only the names reach the log.
void call(const char* className, const char* method, const char* signature, Value arguments,
          GameService::Answer answer = {}) {
    Log::info(std::string("native call ") + className + " " + method);
    GameService::callSilently(
        {className, method, signature, std::move(arguments), onGameThread(std::move(answer))});
}

void callAndroid(const char* className, const char* method, const char* signature, Value::List arguments = {},
                 GameService::Answer answer = {}) {
    if (isAndroid()) call(className, method, signature, Value::list(std::move(arguments)), std::move(answer));
}

void callApple(const char* method, Value arguments = {}, GameService::Answer answer = {}) {
    if (isApple()) call("CSDKHelper", method, "", std::move(arguments), std::move(answer));
}

} // namespace

std::string GameService::platform() {
    return Settings::text("platform");
}

void GameService::getRunParam(Answer answer) {
    callAndroid(SdkHelper, "getType", OneAnswer, {}, answer);
    callApple("getType", {}, answer);
}

void GameService::getUUID(Answer answer) {
    if (!isAndroid() && !isApple()) return answer(gameConfig().uuid);
    callAndroid(Zathe, "getUUID", OneAnswer, {}, answer);
    callApple("getOpenUDID", {}, answer);
}

void GameService::showNotice(const std::string& url) {
    callAndroid(Zathe, "showNotice", OneText, {url});
    callApple("showNotice", Value::record({{"url", url}}));
}

void GameService::sdkLogin(Answer answer) {
    if (!isAndroid() && !isApple()) return answer(Settings::text("channelToken"));
    callAndroid(SdkHelper, "login", OneAnswer, {}, answer);
    callApple("login", {}, answer);
}

void GameService::switchAccount(Answer answer) {
    callAndroid(SdkHelper, "switchAccount", answer ? OneAnswer : Nothing, {}, answer);
    callApple("switchAccount", Value::record({{"unuse", "unuse"}}), answer);
}

void GameService::switchUserCenter() {
    callApple("switchUserCenter");
}

void GameService::pay(const Payment& payment, Answer answer) {
    if (!isAndroid() && !isApple()) return answer("");
    Value record = Value::record({
        {"uid", payment.lordId},
        {"serverid", gameConfig().areaId},
        {"amount", payment.amount},
        {"rechargeId", payment.rechargeId},
        {"notifyUrl", payment.notifyUrl},
        {"iapId", payment.iapId},
        {"currencyAmount", payment.currencyAmount},
        {"currencyType", payment.currencyType},
        {"virtualCurrencyAmount", payment.virtualCurrencyAmount},
        {"paymentType", payment.paymentType},
        {"productName", payment.productName},
        {"goodsCount", payment.goodsCount},
    });
    if (isAndroid()) return callAndroid(SdkHelper, "pay", TextAndAnswer, {record.json()}, answer);
    if (!payment.productId.empty()) record.set("productId", payment.productId);
    callApple("pay", record, answer);
}

void GameService::setUserInfo(const Value& role) {
    callAndroid(SdkHelper, "setUserInfo", OneText, {role.json()});
}

void GameService::createRole(const Value& zoneId) {
    callAndroid(SdkHelper, "createRole", OneText, {Value::record({{"zoneId", zoneId}}).json()});
}

void GameService::getAllPushSettings(Answer answer) {
    callAndroid(PushHelper, "getAllPushSettings", OneAnswer, {}, answer);
}

void GameService::setPushSetting(const std::string& key, bool on) {
    Value setting = Value::record({{"key", key}, {"value", on}});
    callAndroid(PushHelper, "setPushSetting", OneText, {setting.json()});
    callApple("setPushSetting", setting);
}

void GameService::setLocalPushStatus(const Value& reminders) {
    callApple("setLocalPushStatus", reminders);
}

void GameService::onPush(int64_t power, int64_t skill) {
    Value android = Value::record({{"powerRecoveredTime", power}, {"skillRecoveredTime", skill}});
    callAndroid(PushHelper, "getAllPushData", OneText, {android.json()});
    callApple("setRecoveredPushData", Value::record({{"powerRecovered", power}, {"skillRecovered", skill}}));
}

void GameService::playVideo() {
    const std::string film = "movie/g4.mp4";
    auto record = [](const std::string& name, Size screen) {
        return Value::record(
            {{"name", name}, {"x", 0}, {"y", 0}, {"width", screen.width}, {"height", screen.height}});
    };
    if (isApple()) return callApple("playVideo", record(film, Screen::pixels()));
    std::optional<std::string> path = isAndroid() ? Files::fullPath(film) : std::nullopt;
    if (!path) return receive("playVideoCallback", "111");
    callAndroid("com.mendrel.zathe.VideoHelper", "showVideo", OneText, {record(*path, Screen::size()).json()});
}

void GameService::setNativeSide(std::function<void(const Call&)> side) {
    nativeSide = std::move(side);
}

void GameService::callSilently(const Call& call) {
    if (nativeSide) nativeSide(call);
}

void GameService::receive(const std::string& function, const std::string& text) {
    static const std::vector<std::string> doors = {"returnLogin", "returnLogout", "onPush",
                                                   "setLocalPushStatus"};
    if (function == "playVideoCallback") return Loop::post(MyApp::enterLogin);
    if (std::find(doors.begin(), doors.end(), function) == doors.end()) return;
    Loop::post([function, text] { Doors::open(function, text); });
}
