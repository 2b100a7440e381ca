#pragma once

#include "protocol/Listener.h"

#include <string>

/// The way from the start of the program into the game: the server list, the account, the session, the role.
/// The scenes of the entry call it for each step; it leads on to the next scene by itself.
namespace AccountService {

/// Fetches the servers into `ServerDM`. Whatever goes wrong, the player is told and may try again; `done` hears
/// of a list that can be read, with the cover still over the screen.
void getServerList(Listener<> done);
/// Whether the servers of the list ask for a newer program than this one.
bool isOutdated();

/// Accepted, the account is saved, and a server can be chosen.
void accountLogin(const std::string& accountId, const std::string& password);
void registAccount(const std::string& accountId, const std::string& password);
/// Opens the phone's own login and sends what it answers to the account server.
void channelLogin();

/// Opens a session on the server in `GameConfig`, then the game, or role creation for a new player.
void beginGame();
void createRole(const std::string& nick, int portrait);

} // namespace AccountService
