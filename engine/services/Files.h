#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The files that ship with the program, those that an update brought and those that the player's device keeps.
///
/// A name such as "image/common/btn.png" is looked up in the search paths; a path that begins with "/" is taken
/// as it is. Names keep their case.
namespace Files {

// An updated file that was damaged gives way to the shipped one, as if it weren't there.

/// The whole content, or nothing when the file is missing or unreadable.
std::optional<std::string> read(std::string_view name);
/// As if there had never been an update.
std::optional<std::string> readShipped(std::string_view name);
/// From now on all reads do the same.
void useShipped();
/// The path under which a name is found: an updated file before the shipped one before a generated one.
std::optional<std::string> fullPath(std::string_view name);
bool exists(std::string_view name);

/// Where the program may write. Both end in "/". On a device that offers no such place, what is written there
/// goes with the program.
const std::string& writableFolder();
const std::string& cacheFolder();
/// Whether the device offers one.
bool areLasting();
/// Writes aside and then renames, so that the file is always the whole old one or the whole new one. Takes
/// paths, as all that follow.
bool write(const std::string& path, std::string_view content);
bool rename(const std::string& from, const std::string& to);
bool remove(const std::string& path);
/// With all that is in it; touches nothing but a folder.
bool removeFolder(const std::string& path);
bool makeFolders(const std::string& path);

/// `hear` gets the path of an updated file each time that it is found damaged.
void whenDamaged(std::function<void(const std::string& path)> hear);
/// For whoever keeps what it has read: `forget` runs when an update has replaced files.
void whenReplaced(std::function<void()> forget);
void replaced();

/// Puts both folders beneath another one; the search paths follow. For tests and for a second player.
void useFolder(const std::string& folder);
const std::vector<std::string>& searchPaths();
void setSearchPaths(std::vector<std::string> paths);

} // namespace Files
