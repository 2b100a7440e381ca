/*
 * Builds animations from drawn pictures and curves over time, and writes them as one atlas with
 * its skeleton files. An effect() call works out paths and movement lengths and hands over a job;
 * when that runs, it makes a Stage, lets the caller fill it and saves it. Filling has an order:
 * pictures first, then a movement, then what is shown in it, because a placement looks its picture
 * up and ties its keys to the movement begun last. The chosen figure and the current length are
 * state that later calls read without being told.
 */
#include "art/effects/Stage.h"
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {
constexpr double Blink = 0.01; // frames between one page and the next

double rounded(double v, double step) {
    return std::round(v / step) * step;
}

// The movements of figures that have no lines of their own.
std::string kindOf(const std::string& folder) {
    return folder.starts_with("skill/") ? "strike" : folder.starts_with("buff/") ? "buff" : "gleam";
}
} // namespace

// One size serves both axes. The leading 0 is the time, which add and leaf overwrite.
Key put(double x, double y, double size, double opacity, double rotation) {
    return {0, x, y, rotation, size, size, opacity};
}

// The bounds must differ, since their distance is the divisor. They may run backwards: part(y, 6,
// 0) is 0 at y = 6, 0.5 at 3 and 1 at 0.
double part(double f, double from, double to) {
    return std::clamp((f - from) / (to - from), 0.0, 1.0);
}
double soft(double f, double from, double to) {
    double t = part(f, from, to);
    return t * t * (3 - 2 * t);
}
double rush(double f, double from, double to) {
    return std::pow(part(f, from, to), 3);
}
double ease(double f, double from, double to) {
    return 1 - std::pow(1 - part(f, from, to), 3);
}
// Here t runs from -1 to 0, so the curve begins at 1 - 2.7 + 1.7 = 0 and ends at 1. It tops out
// near 1.1, about 0.58 of the way along.
double over(double f, double from, double to) {
    double t = part(f, from, to) - 1;
    return 1 + 2.7 * t * t * t + 1.7 * t * t;
}
double swell(double u) {
    return u <= 0 || u >= 1 ? 0 : std::sin(u * pi);
}
double wave(double u) {
    return std::sin(u * 2 * pi);
}
double cycle(double u) {
    return u - std::floor(u);
}

// The canvas is rounded up to whole pixels, and the pivot, where 0,0 lies, is counted from its
// left and bottom edges. The box {-62, -40, 124, 66} at detail 1.2 gives 149 by 80 pixels, with
// the pivot at 74.4 and 80 - 48 = 32.
void Stage::picture(const std::string& name, const Box& box, double detail,
                    const std::function<void(Canvas&)>& draw) {
    Canvas c(std::max(1, int(std::ceil(box.w * detail))), std::max(1, int(std::ceil(box.h * detail))));
    c.scale(detail, detail);
    c.move(-box.x, -box.y);
    draw(c);
    // The height has to be read before the canvas is moved into the atlas.
    pictures_[name] = {{-box.x * detail, c.height() + box.y * detail}, detail};
    atlas_.add(name, std::move(c));
}

void Stage::emblem(const std::string& name, double size, const std::function<void(Canvas&)>& draw) {
    double r = size * 0.62;
    picture(name, {-r, -r, 2 * r, 2 * r}, 1.6, [&](Canvas& c) { look::emblem(c, 0, 0, size, draw); });
}

void Stage::pages(const std::string& name, int count, const Box& box, double detail,
                  const std::function<void(Canvas&, double)>& draw) {
    pages_[name] = count;
    for (int i = 0; i < count; i++)
        picture(name + std::to_string(i), box, detail, [&](Canvas& c) { draw(c, double(i) / count); });
}

// now_ is itself the loop counter, so returning early leaves it on the figure found.
void Stage::figure(const std::string& name) {
    for (now_ = 0; now_ < figures_.size(); now_++)
        if (figures_[now_].name == name) return;
    throw std::runtime_error("no figure " + name + " was announced");
}

void Stage::size(double width, double height) {
    Cast& cast = casts_[figures_[now_].name];
    cast.width = width, cast.height = height;
}

double Stage::movement(const std::string& name) {
    for (const Length& l : figures_[now_].lengths)
        if (l.movement == name) {
            length_ = l.frames;
            casts_[figures_[now_].name].movements.push_back({name, l.frames, {}});
            return length_;
        }
    throw std::runtime_error("movements.txt has no " + name + " for " + figures_[now_].name);
}

// Needs a movement begun beforehand, as the track takes the index of the last one.
void Stage::place(const std::string& picture, std::vector<Key> keys, bool light) {
    auto found = pictures_.find(picture);
    if (found == pictures_.end()) throw std::runtime_error("no picture " + picture);
    for (Key& k : keys) {
        // A picture holds `detail` pixels for a length of 1, so the scale is divided by it: size 1
        // at detail 1.5 becomes 0.667.
        k.scaleX = rounded(k.scaleX / found->second.detail, 0.001);
        k.scaleY = rounded(k.scaleY / found->second.detail, 0.001);
        k.x = rounded(k.x, 0.1), k.y = rounded(k.y, 0.1), k.rotation = rounded(k.rotation, 0.1);
        k.opacity = rounded(std::clamp(k.opacity, 0.0, 1.0), 0.01);
    }
    Cast& cast = casts_[figures_[now_].name];
    // The running number keeps bone names apart when one picture is shown more than once.
    std::string bone = picture + "_" + std::to_string(cast.bones.size());
    cast.bones.push_back({bone, "", picture, found->second.pivot, light});
    cast.tracks.push_back({cast.movements.size() - 1, thinned(keys)});
}

void Stage::add(const std::string& picture, const Motion& motion, bool light) {
    std::vector<Key> keys;
    for (int f = 0; f <= length_; f++) {
        keys.push_back(motion(f));
        keys.back().t = f;
    }
    place(picture, std::move(keys), light);
}

// Each page is a bone of its own, switched by opacity. With 16 pages over 24 frames in one round,
// a page lasts 1.5 frames: page 1 has keys at 1.49 (unseen), 1.5, 2 and 2.99 (seen) and 3
// (unseen).
void Stage::leaf(const std::string& pages, double from, double to, double rounds, const Motion& motion,
                 bool light) {
    int count = pages_.at(pages);
    double each = (to - from) / (count * rounds);
    for (int i = 0; i < count; i++) {
        std::vector<Key> keys;
        auto key = [&](double t, double shown) {
            Key k = motion(t);
            k.t = t, k.opacity *= shown;
            keys.push_back(k);
        };
        for (double start = from + i * each; start < to - Blink; start += count * each) {
            double end = std::min(to, start + each);
            if (start > Blink) key(start - Blink, 0);
            key(start, 1);
            for (int f = int(std::floor(start)) + 1; f < end - Blink; f++) key(f, 1);
            key(end - Blink, 1);
            // A page that lasts to the very end of the movement gets no closing key, so the final
            // picture isn't blanked there.
            if (end < length_ - Blink || to < length_) key(end, 0);
        }
        if (!keys.empty()) place(pages + std::to_string(i), std::move(keys), light);
    }
}

void Stage::save(const std::string& folder, const std::string& base) const {
    atlas_.saveSet(folder + base);
    std::map<std::string, std::vector<Armature>> skeletons;
    for (const Figure& figure : figures_) {
        auto found = casts_.find(figure.name);
        size_t made = found == casts_.end() ? 0 : found->second.movements.size();
        // A figure must have begun as many movements as its table lists, or this throws before any
        // skeleton is written.
        if (made != figure.lengths.size()) throw std::runtime_error(figure.name + " lacks a movement");
        const Cast& cast = found->second;
        Armature a{figure.name, cast.width, cast.height, cast.bones, cast.movements};
        for (size_t m = 0; m < a.movements.size(); m++)
            for (size_t b = 0; b < cast.bones.size(); b++) {
                // place adds a bone and its track together, so one index serves both lists.
                const Track& track = cast.tracks[b];
                // What belongs to another movement stays unseen.
                a.movements[m].tracks.emplace_back(
                    cast.bones[b].name,
                    track.movement == m ? track.keys : std::vector<Key>{{0, 0, 0, 0, 1, 1, 0}});
            }
        skeletons[figure.skeleton].push_back(std::move(a));
    }
    for (auto& [file, armatures] : skeletons) saveSkeleton(folder + "image/animation/" + file, armatures);
}

void effect(Jobs& jobs, const std::string& atlas, const std::vector<SkeletonOf>& figures,
            const std::function<void(Stage&)>& make, const std::string& inputs) {
    static const auto lengths = readMovements(jobs.resources());
    std::string base = "image/animation/" + atlas, folder = atlas.substr(0, atlas.find('/') + 1), text = inputs;
    std::vector<std::string> paths{base + ".pvr.ccz", base + ".plist"};
    std::vector<Stage::Figure> cast;
    for (auto& [file, figure] : figures) {
        // A figure without lines of its own takes those of its kind, which for an atlas under
        // skill/ is "strike".
        auto own = lengths.find(figure);
        cast.push_back(
            {folder + file, figure, (own == lengths.end() ? lengths.at(kindOf(atlas)) : own->second)});
        for (const Length& l : cast.back().lengths) text += " " + l.movement + std::to_string(l.frames);
        std::string skeleton = "image/animation/" + folder + file + ".xml";
        // Figures may share a skeleton file, whose path is then listed once.
        if (std::find(paths.begin(), paths.end(), skeleton) == paths.end()) paths.push_back(skeleton);
    }
    jobs.files(
        paths,
        [=](const std::string& out) {
            Stage stage(cast);
            make(stage);
            stage.save(out, base);
        },
        text);
}

void effect(Jobs& jobs, const std::string& atlas, const std::string& figure,
            const std::function<void(Stage&)>& make, const std::string& inputs) {
    effect(jobs, atlas, {{atlas.substr(atlas.find('/') + 1), figure}}, make, inputs);
}
