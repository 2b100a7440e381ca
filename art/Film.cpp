#include "art/Film.h"
#include "art/Canvas.h"
#include "engine/services/Value.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <filesystem>
#include <fnmatch.h>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <tuple>
#include <vector>

namespace {
constexpr double Pi = 3.14159265358979323846;

Value read(const std::string& file) {
    std::ifstream in(file);
    std::stringstream text;
    text << in.rdbuf();
    Value value = Value::parse(text.str());
    if (!value.isRecord()) throw std::runtime_error("cannot read " + file);
    return value;
}

// x, y, rotation, scales, opacity at a moment.
std::vector<double> keyAt(const Value& track, double t) {
    std::vector<double> values{0, 0, 0, 1, 1, 1};
    if (track.size() == 0) return values;
    size_t next = 0;
    while (next < track.size() && track[next][0].toReal() <= t) next++;
    const Value &a = track[next ? next - 1 : 0], &b = track[std::min(next, track.size() - 1)];
    double from = a[0].toReal(), to = b[0].toReal(), part = to > from ? (t - from) / (to - from) : 0;
    for (size_t i = 0; i < 6; i++) {
        double u = a[i + 1].toReal(values[i]), v = b[i + 1].toReal(values[i]);
        values[i] = u + (v - u) * std::clamp(part, 0.0, 1.0);
    }
    return values;
}

// A picture of the figure as it stands at a moment, seen from the figure's origin.
struct Shown {
    Box frame; // in the atlas
    Point pivot;
    cairo_matrix_t place;
    double opacity = 0;
    bool light = false;
    Box reach() const {
        double x1 = 1e9, y1 = 1e9, x2 = -1e9, y2 = -1e9;
        for (double dx : {0.0, frame.w})
            for (double dy : {0.0, frame.h}) {
                double x = dx - pivot.x, y = dy + pivot.y - frame.h;
                cairo_matrix_transform_point(&place, &x, &y);
                x1 = std::min(x1, x), x2 = std::max(x2, x), y1 = std::min(y1, y), y2 = std::max(y2, y);
            }
        return {x1, y1, x2 - x1, y2 - y1};
    }
};

std::vector<Shown> pose(const Value& bones, const Value& frames, const Value& tracks, double t) {
    std::map<std::string, cairo_matrix_t> places;
    std::map<std::string, double> opacities;
    for (size_t pass = 0; pass < bones.size() && places.size() < bones.size(); pass++)
        for (const Value& bone : bones.items()) {
            std::string own = bone["name"].text(), parent = bone["parent"].text();
            if (places.count(own) || (!parent.empty() && !places.count(parent))) continue;
            std::vector<double> key = keyAt(tracks[own], t);
            cairo_matrix_t m;
            if (parent.empty())
                cairo_matrix_init_identity(&m);
            else
                m = places[parent];
            cairo_matrix_translate(&m, key[0], -key[1]);
            cairo_matrix_rotate(&m, key[2] * Pi / 180);
            cairo_matrix_scale(&m, key[3], key[4]);
            places[own] = m, opacities[own] = key[5];
        }
    std::vector<Shown> shown;
    for (const Value& bone : bones.items()) {
        const Value& frame = frames[bone["frame"].text()];
        std::string name = bone["name"].text();
        const cairo_matrix_t& m = places[name];
        bool flat = std::fabs(m.xx * m.yy - m.xy * m.yx) < 1e-6;
        if (!frame.isList() || opacities[name] <= 0 || flat) continue;
        shown.push_back({{frame[0].toReal(), frame[1].toReal(), frame[2].toReal(), frame[3].toReal()},
                         {bone["pivot"][0].toReal(), bone["pivot"][1].toReal()},
                         places[name],
                         opacities[name],
                         bone["blend"].text() == "add"});
    }
    return shown;
}

// Several skeletons may share an atlas: it is the one that has all their frames.
std::string atlasOf(const std::string& base, const Value& bones) {
    if (std::filesystem::exists(base + ".pvr.ccz")) return base;
    std::vector<std::string> lists;
    for (auto& entry : std::filesystem::directory_iterator(std::filesystem::path(base).parent_path()))
        if (entry.path().extension() == ".plist") lists.push_back(entry.path().string());
    std::sort(lists.begin(), lists.end());
    for (auto& list : lists) {
        Value frames = read(list)["frames"];
        if (std::all_of(bones.items().begin(), bones.items().end(), [&](const Value& bone) {
                return bone["frame"].text().empty() || frames[bone["frame"].text()].isList();
            }))
            return list.substr(0, list.size() - 6);
    }
    throw std::runtime_error("no atlas for " + base);
}
} // namespace

void film(const std::string& folder, const std::string& pattern, const std::string& target, int pictures) {
    constexpr int Width = 190, Height = 230;
    size_t colon = pattern.find(':');
    std::string sets = pattern.substr(0, colon) + ".xml",
                chosen = colon == std::string::npos ? "*" : pattern.substr(colon + 1);
    struct Strip {
        std::string base, figure, movement;
    };
    std::vector<Strip> strips;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        std::string name = std::filesystem::relative(entry.path(), folder).string();
        if (fnmatch(sets.c_str(), name.c_str(), 0) != 0) continue;
        std::string base = folder + "/" + name.substr(0, name.size() - 4);
        Value figures = read(base + ".xml")["armatures"];
        for (auto& [figure, data] : figures.fields())
            for (auto& [movement, moving] : data["movements"].fields())
                if (fnmatch(chosen.c_str(), movement.c_str(), 0) == 0)
                    strips.push_back({base, figure, movement});
    }
    if (strips.empty()) throw std::runtime_error("no such animation: " + pattern);
    std::sort(strips.begin(), strips.end(), [](auto& a, auto& b) {
        return std::tie(a.base, a.figure, a.movement) < std::tie(b.base, b.figure, b.movement);
    });

    Canvas sheet(Width * pictures, Height * int(strips.size()));
    sheet.fill(sheet.whole(), Paint::vertical(0, sheet.height(), rgb(0xb8b09a), rgb(0x8f8a78)));
    for (size_t row = 0; row < strips.size(); row++) {
        const Strip& strip = strips[row];
        Value figure = read(strip.base + ".xml")["armatures"][strip.figure];
        std::string from = atlasOf(strip.base, figure["bones"]);
        Canvas atlas = Canvas::load(from + ".pvr.ccz");
        Value frames = read(from + ".plist")["frames"];
        const Value& movement = figure["movements"][strip.movement];
        std::vector<std::vector<Shown>> poses;
        for (int i = 0; i < pictures; i++)
            poses.push_back(pose(figure["bones"], frames, movement["tracks"],
                                 movement["length"].toReal() * i / (pictures - 1)));
        // Heroes are compared at one size; what else moves is shown whole.
        double x1 = -Width / 2.0, y1 = -Height * 0.9, x2 = Width / 2.0, y2 = Height * 0.1;
        if (strip.base.find("/hero/") == std::string::npos) {
            x1 = y1 = -20, x2 = y2 = 20;
            for (auto& shown : poses)
                for (const Shown& s : shown) {
                    Box b = s.reach();
                    x1 = std::min(x1, b.x), y1 = std::min(y1, b.y);
                    x2 = std::max(x2, b.right()), y2 = std::max(y2, b.bottom());
                }
        }
        double scale = std::min({1.0, Width / (x2 - x1), Height / (y2 - y1)});
        if (strip.base.find("/effect/") != std::string::npos)
            sheet.fill(Path().rect(0, Height * double(row), sheet.width(), Height), rgb(0x4a3a34));
        for (int i = 0; i < pictures; i++) {
            sheet.push();
            sheet.clip(Path().rect(Width * i, Height * double(row), Width, Height));
            sheet.move(Width * (i + 0.5) - (x1 + x2) / 2 * scale,
                       Height * (double(row) + 0.5) - (y1 + y2) / 2 * scale);
            sheet.scale(scale, scale);
            for (const Shown& s : poses[i]) {
                sheet.push();
                cairo_transform(sheet.cairo(), &s.place);
                sheet.move(-s.pivot.x, s.pivot.y - s.frame.h);
                sheet.clip(Path().rect(0, 0, s.frame.w, s.frame.h));
                if (s.light)
                    sheet.addLight(atlas, -s.frame.x, -s.frame.y, 1, s.opacity);
                else
                    sheet.draw(atlas, -s.frame.x, -s.frame.y, 1, s.opacity);
                sheet.pop();
            }
            sheet.pop();
        }
        Path label = Path::text(strip.figure + " " + strip.movement, 15, false);
        sheet.fill(label.moved(label.bounds().w / 2 + 6, Height * double(row) + 14), palette::paper);
    }
    sheet.save(target);
}
