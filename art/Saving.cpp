#include "art/Saving.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

void saveWhole(const std::string& name, const std::function<void(const std::string&)>& write) {
    std::string part = name + "." + std::to_string(getpid()) + ".part";
    try {
        std::filesystem::create_directories(std::filesystem::path(name).parent_path());
        write(part);
        std::filesystem::rename(part, name);
    } catch (const std::exception&) {
        std::error_code ignored;
        std::filesystem::remove(part, ignored);
        throw Unwritable(name + " can't be written; is the disk full?");
    }
}

void saveWhole(const std::string& name, std::string_view content) {
    saveWhole(name, [content](const std::string& part) {
        std::ofstream file;
        file.exceptions(std::ios::failbit | std::ios::badbit);
        file.open(part, std::ios::binary);
        file.write(content.data(), long(content.size()));
        file.close();
    });
}
