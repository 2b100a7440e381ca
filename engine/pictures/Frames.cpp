#include "engine/pictures/Frames.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Value.h"

#include <cstdio>
#include <unordered_map>

namespace {

struct Atlases {
    /// Only the name of the picture, so that an atlas that nobody shows can go; it is read again when needed.
    struct Place {
        std::string picture;
        Rect part;
    };
    std::unordered_map<std::string, Place> frames;
    /// Names of the frames that each list brought.
    std::unordered_map<std::string, std::vector<std::string>> lists;

    Atlases() { Files::whenReplaced(Frames::forget); }

    static Atlases& get() {
        static Atlases atlases;
        return atlases;
    }
};

std::string pictureBeside(const std::string& listFile) {
    size_t dot = listFile.rfind('.');
    return (dot == std::string::npos ? listFile : listFile.substr(0, dot)) + ".png";
}

/// Fills a number into "loading%02d.png"; without a place for it, there is only one picture.
std::string numbered(std::string_view pattern, int number) {
    size_t percent = pattern.find('%');
    size_t end = pattern.find('d', percent);
    if (percent == std::string_view::npos || end == std::string_view::npos) return {};
    int width = 0;
    for (char c : pattern.substr(percent + 1, end - percent - 1))
        if (c >= '0' && c <= '9') width = width * 10 + (c - '0');
    std::string digits = std::to_string(number);
    while (static_cast<int>(digits.size()) < width && width < 10) digits.insert(0, 1, '0');
    return std::string(pattern.substr(0, percent)) + digits + std::string(pattern.substr(end + 1));
}

} // namespace

std::vector<std::pair<std::string, Rect>> Frames::readList(const std::string& listFile) {
    std::vector<std::pair<std::string, Rect>> frames;
    std::optional<std::string> text = Files::read(listFile);
    Value list = text ? Value::parse(*text)["frames"] : Value();
    if (!list.isRecord()) Log::error("Frame list " + std::string(text ? "broken: " : "missing: ") + listFile);
    for (const auto& [name, place] : list.fields())
        frames.emplace_back(name,
                            Rect{place[0].toReal(), place[1].toReal(), place[2].toReal(), place[3].toReal()});
    return frames;
}

bool Frames::load(const std::string& listFile, std::string pictureFile) {
    Atlases& atlases = Atlases::get();
    if (atlases.lists.contains(listFile)) return true;
    if (pictureFile.empty()) pictureFile = pictureBeside(listFile);
    if (!Textures::load(pictureFile)) return false;
    auto frames = readList(listFile);
    if (frames.empty()) return false;

    std::vector<std::string>& names = atlases.lists[listFile];
    for (auto& [name, part] : frames) {
        atlases.frames[name] = {pictureFile, part};
        names.push_back(std::move(name));
    }
    return true;
}

void Frames::unload(const std::string& listFile) {
    Atlases& atlases = Atlases::get();
    auto list = atlases.lists.find(listFile);
    if (list == atlases.lists.end()) return;
    for (const std::string& name : list->second) atlases.frames.erase(name);
    atlases.lists.erase(list);
}

void Frames::forget() {
    Atlases::get().frames.clear();
    Atlases::get().lists.clear();
}

Frame Frames::find(const std::string& name) {
    const auto& frames = Atlases::get().frames;
    if (auto found = frames.find(name); found != frames.end()) {
        TexturePtr texture = Textures::load(found->second.picture);
        return texture ? Frame{texture, found->second.part} : Frame();
    }
    TexturePtr texture = Textures::load(name);
    if (!texture) return {};
    return {texture, {0, 0, double(texture->width()), double(texture->height())}};
}

std::vector<Frame> Frames::series(std::string_view pattern) {
    std::vector<Frame> frames;
    for (int number = 1;; ++number) {
        std::string name = numbered(pattern, number);
        if (name.empty() || (!Atlases::get().frames.contains(name) && !Files::exists(name))) break;
        Frame frame = find(name);
        if (!frame) break;
        frames.push_back(std::move(frame));
    }
    if (frames.empty()) Log::error("No pictures for " + std::string(pattern));
    return frames;
}
