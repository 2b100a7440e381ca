#include "server/LocalSocket.h"

#include "engine/services/Files.h"
#include "engine/services/HttpServer.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr const char* Name = "server.socket";
constexpr const char* Note = "socket.folder";

/// Once the temporary folder was emptied, anybody may put something of the same name there.
bool isOurs(const std::string& folder) {
    struct stat entry {};
    return lstat(folder.c_str(), &entry) == 0 && S_ISDIR(entry.st_mode) && entry.st_uid == geteuid() &&
           (entry.st_mode & (S_IRWXG | S_IRWXO)) == 0;
}

/// Empty when there is none.
std::string otherFolder(const std::string& folder) {
    std::string other = Files::read(folder + Note).value_or("");
    return isOurs(other) ? other : "";
}

std::string makeOtherFolder(const std::string& folder) {
    std::error_code error;
    std::string other = fs::temp_directory_path(error) / "three-kingdoms-XXXXXX";
    if (!mkdtemp(other.data())) throw std::runtime_error(other + " can't be made");
    if (Files::write(folder + Note, other)) return other;
    Files::remove(other);
    throw std::runtime_error(folder + Note + " can't be written");
}

} // namespace

int LocalSocket::listen(const std::string& folder) {
    try {
        int place = HttpServer::atFile(folder + Name);
        Files::remove(folder + Note);
        return place;
    } catch (const std::runtime_error&) {
        std::string other = otherFolder(folder);
        return HttpServer::atFile((other.empty() ? makeOtherFolder(folder) : other) + "/" + Name);
    }
}

std::string LocalSocket::pathIn(const std::string& folder) {
    std::string other = otherFolder(folder);
    return (other.empty() ? folder : other + "/") + Name;
}

void LocalSocket::remove(const std::string& file) {
    Files::remove(file);
    // Only one of its own can be empty.
    Files::remove(fs::path(file).parent_path());
}
