#pragma once

class Client;

/// What the game's pages give for nothing.
namespace Gifts {

/// Signs in, reads the mails, and claims whatever tasks, goals, achievements and events have ready.
void takeAll(Client& client);

} // namespace Gifts
