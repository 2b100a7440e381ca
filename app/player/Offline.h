#pragma once

/// The game without a server: chances that nobody throws and results that nobody reckons. Canned answers leave
/// them out; here they become what the game's screens have promised.
namespace Offline {

/// Once, at the start of the program.
void connect();

} // namespace Offline
