#include "art/Film.h"
#include "art/Canvas.h"
#include "engine/Value.h"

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
        Canvas atlas = Canvas::load(strip.base + ".pvr.ccz");
        Value frames = read(strip.base + ".plist")["frames"],
              figure = read(strip.base + ".xml")["armatures"][strip.figure];
        const Value &bones = figure["bones"], &movement = figure["movements"][strip.movement];
        for (int i = 0; i < pictures; i++) {
            double t = movement["length"].toReal() * i / (pictures - 1);
            std::map<std::string, cairo_matrix_t> places;
            std::map<std::string, double> opacities;
            for (size_t pass = 0; pass < bones.size() && places.size() < bones.size(); pass++)
                for (const Value& bone : bones.items()) {
                    std::string own = bone["name"].text(), parent = bone["parent"].text();
                    if (places.count(own) || (!parent.empty() && !places.count(parent))) continue;
                    std::vector<double> key = keyAt(movement["tracks"][own], t);
                    cairo_matrix_t m;
                    if (parent.empty())
                        cairo_matrix_init_translate(&m, Width * (i + 0.5), Height * (double(row) + 0.9));
                    else
                        m = places[parent];
                    cairo_matrix_translate(&m, key[0], -key[1]);
                    cairo_matrix_rotate(&m, key[2] * Pi / 180);
                    cairo_matrix_scale(&m, key[3], key[4]);
                    places[own] = m, opacities[own] = key[5];
                }
            sheet.push();
            sheet.clip(Path().rect(Width * i, Height * double(row), Width, Height));
            for (const Value& bone : bones.items()) {
                const Value& frame = frames[bone["frame"].text()];
                double opacity = opacities[bone["name"].text()];
                if (!frame.isList() || opacity <= 0) continue;
                double w = frame[2].toReal(), h = frame[3].toReal();
                sheet.push();
                cairo_set_matrix(sheet.cairo(), &places[bone["name"].text()]);
                sheet.move(-bone["pivot"][0].toReal(), bone["pivot"][1].toReal() - h);
                sheet.clip(Path().rect(0, 0, w, h));
                if (bone["blend"].text() == "add")
                    sheet.addLight(atlas, -frame[0].toReal(), -frame[1].toReal(), 1, opacity);
                else
                    sheet.draw(atlas, -frame[0].toReal(), -frame[1].toReal(), 1, opacity);
                sheet.pop();
            }
            sheet.pop();
        }
        Path label = Path::text(strip.figure + " " + strip.movement, 15, false);
        sheet.fill(label.moved(label.bounds().w / 2 + 6, Height * double(row) + 14), palette::ink);
    }
    sheet.save(target);
}
