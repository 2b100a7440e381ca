#include "engine/services/Files.h"

#include "engine/services/Integrity.h"
#include "engine/services/Log.h"

#include <SDL.h>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

struct Places {
    std::string writable;
    bool lasting = true;
    std::string cache;
    std::vector<std::string> search;
    std::vector<std::string> shipped;
    std::vector<std::function<void()>> forgetters;
    std::function<void(const std::string&)> damaged = [](const std::string&) {};
};

/// The folder that holds `res/`: one above the program, wherever it is started from, or the present one.
std::string findRoot() {
    std::error_code error;
    std::unique_ptr<char, void (*)(void*)> base(SDL_GetBasePath(), SDL_free);
    for (fs::path folder = base ? base.get() : "/"; folder.has_relative_path(); folder = folder.parent_path())
        if (fs::exists(folder / "res/settings.json", error)) return (folder / "").string();
    return fs::current_path(error).string() + "/";
}

/// Lasts as long as the program. Where there is no place at all, nothing can be written.
std::string passingFolder() {
    static struct Folder {
        std::error_code missing;
        std::string path = (fs::temp_directory_path(missing) / "three-kingdoms-XXXXXX").string();
        bool made = !missing && mkdtemp(path.data());
        ~Folder() {
            std::error_code error;
            if (made) fs::remove_all(path, error);
        }
    } folder;
    return folder.made ? folder.path + "/" : "/dev/null/";
}

std::string updatedFolder(const std::string& cache) {
    return cache + "cache/res/";
}

void place(Places& places, const std::string& folder) {
    // Any other path would be taken for a name to look up.
    places.writable = places.cache = fs::absolute(folder).string();
    places.search = places.shipped;
    places.search.insert(places.search.begin(), updatedFolder(places.cache));
}

Places& places() {
    static Places all = [] {
        Places first;
        std::string root = findRoot();
        first.shipped = {root + "res/", root + "build/res/"};
        std::unique_ptr<char, void (*)(void*)> own(SDL_GetPrefPath("", "three-kingdoms"), SDL_free);
        first.lasting = own != nullptr;
        if (!own) Log::info("There is no home folder to write to: nothing will be kept for the next time");
        place(first, own ? own.get() : passingFolder());
        return first;
    }();
    return all;
}

bool isFile(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool isUpdated(const std::string& folder) {
    return folder == updatedFolder(places().cache);
}

using Stream = std::unique_ptr<FILE, int (*)(FILE*)>;

std::optional<std::string> readPath(const std::string& path) {
    if (!isFile(path)) return {};
    Stream file(fopen(path.c_str(), "rb"), fclose);
    if (!file) return {};
    std::error_code error;
    std::string content(static_cast<size_t>(fs::file_size(path, error)), '\0');
    if (error || fread(content.data(), 1, content.size(), file.get()) != content.size()) return {};
    return content;
}

/// An updated file that was damaged isn't there.
std::optional<std::string> readUpdated(const std::string& path) {
    std::optional<std::string> content = readPath(path);
    if (!content || isIntact(*content, path)) return content;
    places().damaged(path);
    return {};
}

} // namespace

std::optional<std::string> Files::read(std::string_view name) {
    if (name.starts_with('/')) return readPath(std::string(name));
    for (const std::string& folder : places().search) {
        std::string path = folder + std::string(name);
        if (auto content = isUpdated(folder) ? readUpdated(path) : readPath(path)) return content;
    }
    return {};
}

std::optional<std::string> Files::readShipped(std::string_view name) {
    for (const std::string& folder : places().shipped)
        if (auto content = readPath(folder + std::string(name))) return content;
    return {};
}

void Files::useShipped() {
    places().search = places().shipped;
}

std::optional<std::string> Files::fullPath(std::string_view name) {
    if (name.starts_with('/')) {
        std::string path(name);
        return isFile(path) ? std::optional(path) : std::nullopt;
    }
    for (const std::string& folder : places().search) {
        std::string path = folder + std::string(name);
        if (isUpdated(folder) ? readUpdated(path).has_value() : isFile(path)) return path;
    }
    return {};
}

bool Files::exists(std::string_view name) {
    return fullPath(name).has_value();
}

const std::string& Files::writableFolder() {
    return places().writable;
}

const std::string& Files::cacheFolder() {
    return places().cache;
}

bool Files::areLasting() {
    return places().lasting;
}

bool Files::write(const std::string& path, std::string_view content) {
    std::string aside = path + ".part";
    Stream file(fopen(aside.c_str(), "wb"), fclose);
    if (!file) return false;
    bool written = fwrite(content.data(), 1, content.size(), file.get()) == content.size() &&
                   fflush(file.get()) == 0 && fsync(fileno(file.get())) == 0;
    written = fclose(file.release()) == 0 && written;
    if (written && rename(aside, path)) return true;
    remove(aside);
    return false;
}

bool Files::rename(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::rename(from, to, error);
    return !error;
}

bool Files::remove(const std::string& path) {
    std::error_code error;
    return fs::remove(path, error);
}

bool Files::removeFolder(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error) && fs::remove_all(path, error) > 0 && !error;
}

bool Files::makeFolders(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    return fs::is_directory(path, error);
}

void Files::whenDamaged(std::function<void(const std::string& path)> hear) {
    places().damaged = std::move(hear);
}

void Files::whenReplaced(std::function<void()> forget) {
    places().forgetters.push_back(std::move(forget));
}

void Files::replaced() {
    for (const auto& forget : places().forgetters) forget();
}

void Files::useFolder(const std::string& folder) {
    makeFolders(folder);
    places().lasting = true;
    place(places(), folder.ends_with('/') ? folder : folder + "/");
}

const std::vector<std::string>& Files::searchPaths() {
    return places().search;
}

void Files::setSearchPaths(std::vector<std::string> paths) {
    places().search = std::move(paths);
}
