#include "player/shops/Recharge.h"

#include "engine/world/Loop.h"
#include "gamedata/Lord.h"
#include "gamedata/TopUp.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "player/UserInfo.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/ShopRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/start/Channel.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cctype>

namespace {

/// Ends with the login.
struct Payment {
    ~Payment() { stopPoll(); }
    void stopPoll() { Loop::stop(std::exchange(poll, 0)); }
    Loop::TimerId poll = 0;
    Countdown monthCard;
};

/// The last second of the day on which a moment falls.
int64_t endOfDay(int64_t time) {
    Clock::Date date = Clock::date(time);
    return time + (23 - date.hour) * 3600 + (59 - date.minute) * 60 + 59 - date.second;
}

void endMonthCard() {
    session<TopUp>().monthEnd.reset();
    NotificationData::notify(CardEvent);
}

void readTopUp(Request& answer) {
    TopUp& topUp = session<TopUp>();
    topUp = {.paid = amountOf(answer.data["topup"]), .records = {}, .monthEnd = {}};
    for (const Value& offer : answer.data["records"].items()) topUp.records.push_back(offer.toInt());
    Countdown& monthCard = session<Payment>().monthCard;
    monthCard.stop();
    if (!answer.data["monthBegin"] || !answer.data["monthEnd"]) return;
    topUp.monthEnd = endOfDay(within<int64_t>(answer.data["monthEnd"], 0, INT32_MAX));
    monthCard.start(*topUp.monthEnd - ManagerTimer::getCurGameTIme(), endMonthCard);
}

void announce(const TopUp& old) {
    const TopUp& now = session<TopUp>();
    // Not every server counts a month card among what was paid.
    if (now.paid > old.paid || now.monthEnd != old.monthEnd) NotificationData::notify(RechargeEvent);
    if (now.paid <= old.paid) return;
    int before = session<Lord>().vip, vip = VipDM::getVipLevelByTopup(VipDM::getTotalTopup());
    std::string message = textItem("VipText", "payResult", 1);
    if (vip > before) {
        message = fill(textItem("VipText", "payResult", 2), {vip});
        UserInfo::setVIP(vip);
        NotificationData::notify(VIPLevelEvent, Value::record({{"oldVipLv", before}, {"newVipLv", vip}}));
    }
    Doors::openOverAll("AlertDialog", message);
}

/// The server tells in a mail that it has booked the payment.
void receiveRechargeMail() {
    constexpr double PollSeconds = 20;
    Loop::TimerId& poll = session<Payment>().poll;
    if (poll == 0) poll = Loop::every(PollSeconds, [] { ManagerRequest::requestGetMails({}, false); });
}

/// "APPSTORE" for the environment "appstore_ios": all but the last of its parts.
std::string channelCode() {
    std::string code = gameConfig().environment;
    size_t last = code.rfind('_');
    code.erase(last == code.npos ? 0 : last);
    std::erase(code, '_');
    for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return code;
}

GameService::Payment paymentFor(const RechargeOffer& offer) {
    double ingots = offer.ingot + (offer.monthCard ? 0 : offer.extraIngot);
    int words = offer.monthCard ? 2 : 1;
    return {.lordId = session<Lord>().lordId,
            .amount = offer.price(),
            .rechargeId = offer.rechargeId,
            .notifyUrl = Channel::getPayCallBackUrl(),
            .iapId = fill(textItem("VipText", "iapId", words), {ingots}),
            .currencyAmount = offer.price(),
            .currencyType = "CNY",
            .virtualCurrencyAmount = ingots,
            .paymentType = fill(text("VipText", "paymentType"), {channelCode()}),
            .productName = textItem("VipText", "productName", words),
            .goodsCount = offer.monthCard ? 1 : static_cast<int>(ingots),
            .productId = gameConfig().environment == "appstore_ios" ? offer.productId : ""};
}

} // namespace

void Recharge::connect() {
    Request::onAnswer("getRecharge", readTopUp);
}

void Recharge::pay(const RechargeOffer& offer) {
    auto refuse = [](const std::string& why) { Doors::open("Toast", why); };
    if (ManagerData::getCacheData("getTime").data["openPay"] == false)
        return refuse(text("VipText", "notOpenPay"));
    // Nobody takes money for a client that runs without a channel.
    if (gameConfig().environment == "self_client") return;
    if (offer.monthCard && !VipDM::canBuyMonthCard())
        return refuse(textEntry("VipText", "monthCard")["cannotBuy"].toText());
    GameService::pay(paymentFor(offer), [login = Session::number()](const std::string& answer) {
        bool paid = answer.substr(0, answer.find(',')) == "1";
        if (paid && login == Session::number()) receiveRechargeMail();
    });
}

void Recharge::handleRechargeMails() {
    // The server books the payment a moment after it has sent the mail.
    constexpr double BookingSeconds = 2;
    session<Payment>().stopPoll();
    Loop::after(BookingSeconds, [old = session<TopUp>(), login = Session::number()] {
        if (login == Session::number()) ManagerRequest::requestGetRecharge([old] { announce(old); }, false);
    });
}
