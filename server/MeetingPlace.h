#pragma once

#include <string>

/// The file at which the clients that play from a folder and their server meet. Nobody but the folder's owner
/// can come there.
///
/// It lies in the folder. Where its path would be too long, or the disk knows no such files, as sticks that
/// every computer reads, it lies in a folder of its own that a note names.
namespace MeetingPlace {

/// Listens there, for the server.
int open(const std::string& folder);
/// Where the server of this folder listens.
std::string in(const std::string& folder);
/// Leaves nothing behind.
void clear(const std::string& file);

} // namespace MeetingPlace
