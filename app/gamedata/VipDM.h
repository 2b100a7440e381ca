#pragma once

#include "tables/Table.h"

#include <optional>
#include <vector>

/// One offer of the recharge screen.
struct RechargeOffer {
    int rechargeId = 0;
    double money = 0; ///< in yuan
    double ingot = 0;
    double extraIngot = 0;
    bool limited = false; ///< can be bought once; then another at the same price takes its place
    bool monthCard = false;
    bool hot = false;
    int discount = 0; ///< percent of the price to pay; 0: all of it
    std::string asset = {};
    std::string productId = {};
    /// What the player pays.
    double price() const;
};

/// VIP levels with their privileges, and what money buys.
namespace VipDM {

int getMaxVipLevel();
/// A level as a server tells it, held within those that exist.
int readLevel(const Value& level);
int getVipLevelByTopup(double total);
/// All that the player has paid, with what a VIP level given for nothing is worth.
double getTotalTopup();
double getVipTopupByVipLevel(int vip);
/// The privileges of a VIP level: `getVipRecordByVipLevel(vip)["unlockWipe"]`.
Table::Row getVipRecordByVipLevel(int vip);
/// One privilege of the player's own VIP level, as a number: `privilege("rentLimit")`.
int privilege(const char* name);
/// The first VIP level that has a privilege.
int firstWith(const char* privilege);

/// What the recharge screen offers now, the month card first, then by price.
std::vector<RechargeOffer> getRechargeListData();
std::optional<RechargeOffer> getRechargeRecordByRechargeId(int64_t rechargeId);

bool isBoughtMonthCard();
int64_t getMonthCardRemainDays();
/// Within three days of its end it can be bought again.
bool canBuyMonthCard();

} // namespace VipDM
