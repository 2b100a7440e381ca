#pragma once

#include <string>

/// One server for all clients that play with the same folder, however many were started.
namespace SharedServer {

/// Joins the one that runs, or starts it. It stays until the last program that joined has ended, in whatever
/// way; a program that takes this one's place by `exec` has joined in its stead. Gives the port, or 0 when
/// there is no server to be had.
int join(const std::string& folder);

} // namespace SharedServer
