#pragma once

struct RechargeOffer;

/// Payments. The phone takes the money; the server tells of it in a mail; then the account shows it.
namespace Recharge {

/// Applies answers; once, at the start of the program.
void connect();

/// Hands an offer to the phone's payment service, or tells the player why that can't be. Once that has taken
/// the money, new mails are asked for until the server's is there.
void pay(const RechargeOffer& offer);
/// That mail is there: asks for the new total, raises the VIP level and tells the player.
void handleRechargeMails();

} // namespace Recharge
