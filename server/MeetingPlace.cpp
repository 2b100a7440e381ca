#include "server/MeetingPlace.h"

#include "engine/services/Files.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr std::string_view Name = "server.socket";

/// Once the temporary folder was emptied, anybody may put something of the same name there.
bool isOurs(const std::string& folder) {
    struct stat entry {};
    return lstat(folder.c_str(), &entry) == 0 && S_ISDIR(entry.st_mode) && entry.st_uid == geteuid() &&
           (entry.st_mode & (S_IRWXG | S_IRWXO)) == 0;
}

std::string makeShortFolder(const std::string& link) {
    std::error_code error;
    std::string folder = fs::temp_directory_path(error) / "three-kingdoms-XXXXXX";
    fs::remove(link, error);
    if (!mkdtemp(folder.data())) throw std::runtime_error(folder + " can't be made");
    fs::create_symlink(folder, link);
    return folder;
}

} // namespace

std::string MeetingPlace::in(const std::string& folder) {
    if (folder.size() + Name.size() < sizeof sockaddr_un::sun_path) return folder + std::string(Name);
    std::error_code error;
    std::string link = folder + "socket.folder", other = fs::read_symlink(link, error);
    return (isOurs(other) ? other : makeShortFolder(link)) + "/" + std::string(Name);
}

void MeetingPlace::clear(const std::string& file) {
    Files::remove(file);
    // Only the short one can be empty.
    Files::remove(fs::path(file).parent_path());
}
