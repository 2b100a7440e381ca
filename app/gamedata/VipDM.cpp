#include "gamedata/VipDM.h"

#include "gamedata/Lord.h"
#include "gamedata/TopUp.h"
#include "gamedata/Within.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <set>

namespace {

const Table& vips() {
    return DataBase::table("s_vip");
}

RechargeOffer offer(const Table::Row& row) {
    return {.rechargeId = row["rechargeId"].toInt32(),
            .money = row["money"].toReal(),
            .ingot = row["ingot"].toReal(),
            .extraIngot = row["extraIngot"].toReal(),
            .limited = row["buyCnt"].toInt() > 0,
            .monthCard = row["monthCard"].toInt() > 0,
            .hot = row["hot"].toInt() > 0,
            .discount = row["discount"].toInt32(),
            .asset = row["asset"].text(),
            .productId = row["productId"].text()};
}

bool isBought(const RechargeOffer& offer) {
    const auto& bought = session<TopUp>().records;
    return std::find(bought.begin(), bought.end(), offer.rechargeId) != bought.end();
}

/// Days since some fixed day, in the device's calendar.
int64_t dayNumber(int64_t time) {
    Clock::Date date = Clock::date(time);
    std::chrono::sys_days day = std::chrono::year(date.year) / date.month / date.day;
    return day.time_since_epoch().count();
}

} // namespace

double RechargeOffer::price() const {
    return discount == 0 ? money : std::floor(money * discount / 100 + 0.5);
}

int VipDM::getMaxVipLevel() {
    return static_cast<int>(vips().size()) - 1;
}

int VipDM::readLevel(const Value& level) {
    return within(level, 0, getMaxVipLevel());
}

int VipDM::getVipLevelByTopup(double total) {
    int vip = 0;
    while (vip < getMaxVipLevel() && getVipTopupByVipLevel(vip + 1) <= total) ++vip;
    return vip;
}

double VipDM::getTotalTopup() {
    double paid = session<TopUp>().paid, given = getVipTopupByVipLevel(session<Lord>().vip);
    return paid < given ? paid + given : paid;
}

double VipDM::getVipTopupByVipLevel(int vip) {
    return getVipRecordByVipLevel(vip)["topup"].toReal();
}

Table::Row VipDM::getVipRecordByVipLevel(int vip) {
    return vips().byId(vip + 1);
}

int VipDM::privilege(const char* name) {
    return getVipRecordByVipLevel(session<Lord>().vip)[name].toInt32();
}

int VipDM::firstWith(const char* privilege) {
    return vips().first(privilege, 1)["vip"].toInt32();
}

std::vector<RechargeOffer> VipDM::getRechargeListData() {
    std::vector<RechargeOffer> offers;
    std::set<double> limitedPrices;
    for (const Table::Row& row : DataBase::table("s_recharge").all()) {
        RechargeOffer each = offer(row);
        if (each.limited && isBought(each)) continue;
        if (each.limited) limitedPrices.insert(each.money);
        offers.push_back(each);
    }
    // A limited offer stands in the place of the lasting one at its price. What else costs as much stays.
    std::erase_if(offers, [&limitedPrices](const RechargeOffer& each) {
        return !each.limited && !each.monthCard && limitedPrices.erase(each.money) > 0;
    });
    std::stable_sort(offers.begin(), offers.end(), [](const RechargeOffer& a, const RechargeOffer& b) {
        return a.monthCard != b.monthCard ? a.monthCard : a.money > b.money;
    });
    return offers;
}

std::optional<RechargeOffer> VipDM::getRechargeRecordByRechargeId(int64_t rechargeId) {
    Table::Row row = DataBase::table("s_recharge").byId(rechargeId);
    if (!row) return {};
    return offer(row);
}

bool VipDM::isBoughtMonthCard() {
    return session<TopUp>().monthEnd.has_value();
}

int64_t VipDM::getMonthCardRemainDays() {
    constexpr int64_t Day = 86400;
    return std::max<int64_t>(0, session<TopUp>().monthEnd.value_or(0) - ManagerTimer::getCurGameTIme()) / Day;
}

bool VipDM::canBuyMonthCard() {
    if (!isBoughtMonthCard()) return true;
    return dayNumber(session<TopUp>().monthEnd.value_or(0)) - dayNumber(ManagerTimer::getCurGameTIme()) < 3;
}
