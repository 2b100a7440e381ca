#pragma once

#include <string>

/// The file at which the clients that play from a folder and their server meet. Nobody but the folder's owner
/// can come there.
namespace MeetingPlace {

/// It lies in the folder or, since such a path must be short, where a link in the folder leads.
std::string in(const std::string& folder);
/// Leaves nothing behind.
void clear(const std::string& file);

} // namespace MeetingPlace
