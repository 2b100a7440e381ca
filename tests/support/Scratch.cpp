#include "tests/support/Scratch.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <thread>

namespace {

struct Ground {
    std::filesystem::path path = made();
    /// A program that a test has started may still write there at its own end.
    ~Ground() {
        std::error_code error;
        for (int tries = 0; tries < 100; ++tries) {
            std::filesystem::remove_all(path, error);
            if (!error) return;
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
        }
    }

    /// Nobody has it already: a run that was killed may have left its own, and not to this user.
    static std::filesystem::path made() {
        std::string path = std::filesystem::temp_directory_path() / "game-test-XXXXXX";
        if (!mkdtemp(path.data())) throw std::runtime_error("No folder can be made like " + path);
        return path;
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
