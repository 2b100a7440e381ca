#pragma once

/// Payments. The phone takes the money; the server tells of it in a letter; then the account shows it.
namespace Recharge {

/// Applies answers; once, at the start of the program.
void connect();

/// The phone has taken the money: asks for the mail until the server's letter is there.
void receiveRechargeMail();
/// That letter is there: asks for the new total, raises the VIP level and tells the player.
void handleRechargeMails();

} // namespace Recharge
