#include "tests/support/Scratch.h"

#include <filesystem>
#include <unistd.h>

namespace {

struct Ground {
    std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("game-test-" + std::to_string(getpid()));
    ~Ground() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
};

} // namespace

std::string scratchFolder(const std::string& name) {
    static const Ground ground;
    std::filesystem::path folder = ground.path / name;
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    return folder.string() + "/";
}
