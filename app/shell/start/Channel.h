#pragma once

#include <string>

/// The distribution channels: `res/config/channels.json` says how they differ, the settings under "servers"
/// give the hosts, or the file at which a server on this machine listens for all of them.
namespace Channel {

/// Puts the channel's addresses into `gameConfig()`. Throws for an unknown environment: without addresses the
/// client can't go on.
void load(const std::string& environment);

/// The channel's code, sent to the account server as "plat".
std::string getAPIParam();
/// Where the channel reports a purchase.
std::string getPayCallBackUrl();

} // namespace Channel
