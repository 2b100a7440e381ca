#include "art/Atlas.h"
#include "art/Saving.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <sstream>

namespace {
std::string number(double v) {
    std::ostringstream out;
    out.precision(5);
    out << (v == 0 ? 0 : v);
    return out.str();
}

// One entry a line, commas between them.
std::string lines(const std::vector<std::string>& entries) {
    std::string text;
    for (size_t i = 0; i < entries.size(); i++) text += entries[i] + (i + 1 < entries.size() ? ",\n" : "\n");
    return text;
}

void thin(const std::vector<Key>& all, size_t from, size_t to, std::vector<Key>& kept) {
    double worst = 1;
    size_t place = 0;
    const Key &a = all[from], &b = all[to];
    for (size_t i = from + 1; i < to; i++) {
        double t = (all[i].t - a.t) / (b.t - a.t);
        auto off = [&](double Key::*value, double allowed) {
            return std::abs(all[i].*value - (a.*value + (b.*value - a.*value) * t)) / allowed;
        };
        double error = std::max({off(&Key::x, 0.35), off(&Key::y, 0.35), off(&Key::rotation, 0.5),
                                 off(&Key::scaleX, 0.01), off(&Key::scaleY, 0.01), off(&Key::opacity, 0.03)});
        if (error > worst) worst = error, place = i;
    }
    if (place == 0) return kept.push_back(b);
    thin(all, from, place, kept);
    thin(all, place, to, kept);
}
} // namespace

std::vector<Key> thinned(const std::vector<Key>& keys) {
    if (keys.size() < 2) return keys;
    std::vector<Key> kept{keys[0]};
    thin(keys, 0, keys.size() - 1, kept);
    const Key &a = kept[0], &b = kept.back();
    bool still = a.x == b.x && a.y == b.y && a.rotation == b.rotation && a.scaleX == b.scaleX &&
                 a.scaleY == b.scaleY && a.opacity == b.opacity;
    if (kept.size() == 2 && still) kept.pop_back();
    return kept;
}

void Atlas::add(const std::string& name, Canvas frame) {
    frames_.emplace_back(name, std::move(frame));
}

void Atlas::saveSet(const std::string& base) const {
    save(base + ".pvr.ccz", base + ".plist");
}
void Atlas::saveSheet(const std::string& base) const {
    save(base + ".png", base + ".plist");
}

void Atlas::save(const std::string& picture, const std::string& list) const {
    constexpr int Gap = 2; // so that no neighbour shines in when a frame is drawn turned or scaled
    std::vector<size_t> order(frames_.size());
    std::iota(order.begin(), order.end(), size_t(0));
    std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
        return frames_[a].second.height() > frames_[b].second.height();
    });
    long area = 0;
    int width = 64;
    for (auto& [name, frame] : frames_) {
        area += long(frame.width() + Gap) * (frame.height() + Gap);
        width = std::max(width, frame.width() + Gap);
    }
    while (long(width) * width < area) width += 32;

    std::vector<Point> places(frames_.size());
    int x = 0, y = 0, row = 0;
    for (size_t i : order) {
        const Canvas& frame = frames_[i].second;
        if (x + frame.width() + Gap > width) x = 0, y += row, row = 0;
        places[i] = {double(x), double(y)};
        x += frame.width() + Gap;
        row = std::max(row, frame.height() + Gap);
    }
    Canvas sheet(width, std::max(1, y + row));
    std::vector<std::string> entries;
    for (size_t i = 0; i < frames_.size(); i++) {
        auto& [name, frame] = frames_[i];
        sheet.draw(frame, places[i].x, places[i].y);
        entries.push_back("\"" + name + "\":[" + number(places[i].x) + "," + number(places[i].y) + "," +
                          std::to_string(frame.width()) + "," + std::to_string(frame.height()) + "]");
    }
    sheet.save(picture);
    saveWhole(list, "{\"frames\":{\n" + lines(entries) + "}}\n");
}

void saveSkeleton(const std::string& base, const std::vector<Armature>& armatures) {
    std::vector<std::string> figures;
    for (const Armature& a : armatures) {
        std::vector<std::string> bones, movements;
        for (const Bone& b : a.bones) {
            std::string text = "{\"name\":\"" + b.name + "\"";
            if (!b.parent.empty()) text += ",\"parent\":\"" + b.parent + "\"";
            if (!b.frame.empty())
                text += ",\"frame\":\"" + b.frame + "\",\"pivot\":[" + number(b.pivot.x) + "," +
                        number(b.pivot.y) + "]";
            if (b.added) text += ",\"blend\":\"add\"";
            bones.push_back(text + "}");
        }
        for (const Movement& m : a.movements) {
            std::vector<std::string> tracks;
            for (auto& [bone, keys] : m.tracks) {
                std::string text;
                for (const Key& k : keys) {
                    double values[] = {k.t, k.x, k.y, k.rotation, k.scaleX, k.scaleY, k.opacity};
                    const double absent[] = {-1, 0, 0, 0, 1, 1, 1};
                    int count = 7;
                    while (count > 1 && values[count - 1] == absent[count - 1]) count--;
                    text += text.empty() ? "[" : ",[";
                    for (int i = 0; i < count; i++) text += (i ? "," : "") + number(values[i]);
                    text += "]";
                }
                tracks.push_back("\"" + bone + "\":[" + text + "]");
            }
            movements.push_back("\"" + m.name + "\":{\"length\":" + std::to_string(m.length) +
                                ",\"tracks\":{\n" + lines(tracks) + "}}");
        }
        figures.push_back("\"" + a.name + "\":{\"size\":[" + number(a.width) + "," + number(a.height) +
                          "],\"first\":\"" + (a.movements.empty() ? "" : a.movements[0].name) +
                          "\",\"bones\":[\n" + lines(bones) + "],\"movements\":{\n" + lines(movements) + "}}");
    }
    saveWhole(base + ".xml", "{\"armatures\":{\n" + lines(figures) + "}}\n");
}
