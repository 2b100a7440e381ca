#pragma once

#include <string>

/// One server for all clients that play from the same folder, however many were started.
///
/// It listens at a file in that folder, which nobody but the player can enter, and nowhere else. Each client
/// holds a lock, which goes with it in whatever way it ends. A keeper starts the server, starts it again should
/// it fall, and ends with it when no client is left.
namespace SharedServer {

/// Joins the server that runs, or starts it; a program that takes this one's place by `exec` has joined in its
/// stead. Gives the file, or an empty path when there is no server to be had.
std::string join(const std::string& folder);

} // namespace SharedServer
