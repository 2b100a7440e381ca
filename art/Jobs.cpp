#include "art/Jobs.h"
#include "art/Random.h"
#include "art/Saving.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fnmatch.h>
#include <fstream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <thread>
#include <unistd.h>
#include <utility>

namespace {
std::vector<const Family*>& families() {
    static std::vector<const Family*> list;
    return list;
}

using Manifest = std::map<std::string, std::string>; // path to the hash of what it was drawn from

Manifest readManifest(const std::string& name) {
    Manifest manifest;
    std::ifstream in(name);
    for (std::string line; std::getline(in, line);) {
        size_t blank = line.find(' ');
        if (blank != line.npos) manifest[line.substr(blank + 1)] = line.substr(0, blank);
    }
    return manifest;
}

bool matches(const std::vector<std::string>& paths, const std::string& only) {
    return only.empty() || std::any_of(paths.begin(), paths.end(),
                                       [&](auto& path) { return fnmatch(only.c_str(), path.c_str(), 0) == 0; });
}

// How far it is, for who waits at a terminal.
void tell(size_t done, size_t all) {
    static const bool watched = isatty(STDOUT_FILENO);
    if (watched) std::printf("\r[%zu/%zu] ", done, all), std::fflush(stdout);
}
} // namespace

void Jobs::picture(const std::string& path, int width, int height, std::function<void(Canvas&)> draw,
                   const std::string& inputs) {
    std::string name = path.ends_with(".png") || path.ends_with(".jpg") ? path : path + ".png";
    auto make = [=](const std::string& folder) {
        Canvas canvas(width, height);
        draw(canvas);
        canvas.save(folder + name);
    };
    jobs_.push_back({{name},
                     make,
                     inputs + "|" + std::to_string(width) + "x" + std::to_string(height),
                     long(width) * height,
                     width,
                     height});
}

void Jobs::files(std::vector<std::string> paths, std::function<void(const std::string&)> make,
                 const std::string& inputs) {
    jobs_.push_back({std::move(paths), std::move(make), inputs, 1000000, 0, 0});
}

std::vector<Jobs::Job> Jobs::take(const std::string& sourceHash) {
    for (Job& job : jobs_) {
        char hash[17];
        std::snprintf(hash, sizeof hash, "%016lx",
                      static_cast<unsigned long>(Random::hash(sourceHash + job.hash)));
        job.hash = hash;
    }
    return std::exchange(jobs_, {});
}

Family::Family(const char* file, void (*list)(Jobs&))
    : file_(file)
    , list_(list) {
    families().push_back(this);
}

const std::vector<const Family*>& Family::all() {
    std::sort(families().begin(), families().end(), [](auto* a, auto* b) { return a->file_ < b->file_; });
    return families();
}

void Family::list(Jobs& jobs) const {
    try {
        list_(jobs);
    } catch (const std::exception& error) {
        throw std::runtime_error(file_.substr(file_.rfind("art/")) + ": " + error.what());
    }
}

std::string Family::sourceHash() const {
    std::map<std::string, const SourceFile*> known;
    for (auto& file : sourceFiles()) known.emplace(file.name, &file);
    std::set<std::string> seen;
    std::vector<std::string> open{file_.substr(file_.rfind("art/"))};
    // The compiler may name this file by a path with folders above "art".
    for (auto& [name, file] : known)
        if (file_.ends_with("/" + name)) open[0] = name;
    while (!open.empty()) {
        std::string name = open.back();
        open.pop_back();
        auto found = known.find(name);
        if (found == known.end() || !seen.insert(name).second) continue;
        std::istringstream includes{std::string(found->second->includes)};
        for (std::string include; includes >> include;) {
            open.push_back(include);
            open.push_back(include.substr(0, include.rfind('.')) + ".cpp");
        }
    }
    std::string all;
    for (auto& name : seen) all += known[name]->hash;
    return all;
}

void listJobs(const std::string& resources) {
    Jobs list(resources);
    for (const Family* family : Family::all()) family->list(list);
    for (const Jobs::Job& job : list.take(""))
        for (auto& path : job.paths) std::printf("%s %d %d\n", path.c_str(), job.width, job.height);
}

bool runJobs(const std::string& resources, const std::string& out, const std::string& only) {
    std::string folder = out + "/", manifestName = folder + ".art";
    std::filesystem::create_directories(folder);
    const Manifest old = readManifest(manifestName);

    std::vector<Jobs::Job> changed;
    std::set<std::string> known;
    Jobs list(resources);
    for (const Family* family : Family::all()) {
        family->list(list);
        for (Jobs::Job& job : list.take(family->sourceHash())) {
            for (auto& path : job.paths)
                if (!known.insert(path).second)
                    std::fprintf(stderr, "art: two families draw %s\n", path.c_str());
            auto current = [&](const std::string& path) {
                auto entry = old.find(path);
                return entry != old.end() && entry->second == job.hash &&
                       std::filesystem::exists(folder + path);
            };
            if (matches(job.paths, only) && !std::all_of(job.paths.begin(), job.paths.end(), current))
                changed.push_back(std::move(job));
        }
    }
    // The largest first, so that no core is left with one at the end.
    std::stable_sort(changed.begin(), changed.end(), [](auto& a, auto& b) { return a.cost > b.cost; });

    std::atomic<size_t> next = 0;
    size_t done = 0, drawn = 0;
    std::mutex lock;
    bool good = true;
    // Whoever is interrupted goes on from there. Another run may be drawing into the same folder.
    std::ofstream manifest(manifestName, std::ios::app);
    auto work = [&] {
        for (size_t i; (i = next++) < changed.size();) {
            const Jobs::Job& job = changed[i];
            std::string failure;
            try {
                job.make(folder);
                for (auto& path : job.paths)
                    if (!std::filesystem::exists(folder + path)) failure = "was not written: " + path;
            } catch (const Unwritable& error) {
                failure = error.what();
                next = changed.size();
            } catch (const std::exception& error) {
                failure = error.what();
            }
            std::lock_guard guard(lock);
            if (failure.empty()) {
                drawn += job.paths.size();
                for (auto& path : job.paths) manifest << job.hash + " " + path + "\n" << std::flush;
            } else {
                std::fprintf(stderr, "art: %s: %s\n", job.paths[0].c_str(), failure.c_str());
                good = false;
            }
            tell(++done, changed.size());
        }
    };
    std::vector<std::thread> threads;
    size_t count = std::min<size_t>(std::max(1u, std::thread::hardware_concurrency()), changed.size());
    for (size_t i = 0; i < count; i++) threads.emplace_back(work);
    for (auto& thread : threads) thread.join();
    std::printf("art: %zu files, %zu drawn\n", known.size(), drawn);
    return good;
}
