#pragma once

#include "protocol/Listener.h"

struct RechargeOffer;

/// Payments. The phone takes the money; the server tells of it in a mail; then the account shows it.
namespace Recharge {

/// Applies answers; once, at the start of the program.
void connect();

/// Hands an offer to the phone's payment service, which calls `paid` when it has taken the money, or tells the
/// player why that can't be.
void pay(const RechargeOffer& offer, Listener<> paid);
/// The phone has taken the money: asks for new mails until the server's is there.
void receiveRechargeMail();
/// That mail is there: asks for the new total, raises the VIP level and tells the player.
void handleRechargeMails();

} // namespace Recharge
