#pragma once

#include "engine/services/Value.h"

#include <string>
#include <string_view>

/// Tells the phone's analytics service what the player does. Nothing comes back; on a desktop it does nothing.
namespace TKGame {

/// A custom event with its details: `onEvnt("useCoin", Value::record({{"type", label}, {"count", coins}}))`.
void onEvnt(std::string_view event, const Value& details = Value::record());

void setAccount(int64_t lordId, const Value& areaId);
void setAccountName(std::string_view name);
void setAccountType(std::string_view type);
void setLevel(int64_t level);

/// Ingots received.
void onReward(double amount, std::string_view origin);
/// Ingots spent.
void onPurchase(std::string_view item, int64_t count, double price);
void onUse(std::string_view item, int64_t count);
void onChargeSuccess(std::string_view orderId);

void onBegin(std::string_view stage);
void onCompleted(std::string_view stage);
void onFailed(std::string_view stage);

} // namespace TKGame
