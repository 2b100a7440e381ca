#pragma once

#include "engine/services/Value.h"

#include <functional>
#include <string>

/// The phone's native side: channel login, payment, reminders, notice pages. Elsewhere it isn't there:
/// questions are answered at once, the rest does nothing.
namespace GameService {

/// "android", "ios", "mac" or "windows": a setting. "windows" is the development platform, on any desktop.
std::string platform();

using Answer = std::function<void(const std::string& answer)>;

void getRunParam(Answer answer);
void getUUID(Answer answer);
void showNotice(const std::string& url);
/// Answers with the channel's login token.
void sdkLogin(Answer answer);
void switchAccount(Answer answer = {});
void switchUserCenter();
/// True while a channel login is on its way to the account server.
inline bool sdkLogining = false;

struct Payment {
    int64_t lordId;
    /// In yuan.
    double amount;
    int64_t rechargeId;
    std::string notifyUrl;
    std::string iapId;
    double currencyAmount;
    std::string currencyType;
    double virtualCurrencyAmount;
    Value paymentType;
    std::string productName;
    int goodsCount = 1;
    std::string productId;
};
/// Answers "code,order id"; the code 1 means paid. Without a native side the answer is empty.
void pay(const Payment& payment, Answer answer);

/// Role id, name, level and so on, each as text, under the names that the channels know.
void setUserInfo(const Value& role);
void createRole(const Value& zoneId);

/// Answers with a JSON record from reminder to on or off.
void getAllPushSettings(Answer answer);
void setPushSetting(const std::string& key, bool on);
void setLocalPushStatus(const Value& reminders);
/// Seconds until power and skill points are full, -1 for none.
void onPush(int64_t power, int64_t skill);

/// Shows the opening film, then `playVideoCallback` leads to the login; at once where there is none to show.
void playVideo();

/// A call to a static method of a native class. Android takes the arguments in order by the signature, iOS a
/// record.
struct Call {
    std::string className;
    std::string method;
    std::string signature;
    Value arguments;
    Answer answer;
};
/// The port to a phone puts its native side here. It may answer from any thread.
void setNativeSide(std::function<void(const Call&)> side);
/// For `TKGame`, which leaves no line in the log.
void callSilently(const Call& call);

/// A call from the native side, from any thread, by the function's name: "returnLogin", "returnLogout",
/// "onPush", "setLocalPushStatus", "playVideoCallback". Others are ignored.
void receive(const std::string& function, const std::string& text = {});

} // namespace GameService
