#pragma once

#include <string>

/// The Unix socket at which the clients that play from a folder reach their server. Nobody but the folder's
/// owner can come there.
///
/// It lies in the folder. Where its path would be too long, or the disk knows no such files, as sticks that
/// every computer reads, it lies in a folder of its own that a note names.
namespace LocalSocket {

/// Listens there, for the server.
int listen(const std::string& folder);
/// Where the server of this folder listens.
std::string pathIn(const std::string& folder);
/// Leaves nothing behind.
void remove(const std::string& file);

} // namespace LocalSocket
