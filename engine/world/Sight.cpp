#include "engine/world/Sight.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/pictures/TextBox.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

struct Thing {
    Node* node;
    /// Without blanks: captions are spaced to look well.
    std::string words;
    bool isText;
};

std::string withoutBlanks(std::string_view text) {
    std::string rest;
    std::copy_if(text.begin(), text.end(), std::back_inserter(rest), [](char each) { return each != ' '; });
    return rest;
}

std::string fileName(const Sprite& sprite) {
    if (sprite.empty()) return {};
    const std::string& path = sprite.frame().texture->name();
    return path.substr(path.rfind('/') + 1);
}

void collect(Node* node, std::vector<Thing>& things) {
    if (!node->visible() || node->opacity() == 0) return;
    if (auto* label = dynamic_cast<Label*>(node))
        things.push_back({node, withoutBlanks(label->text()), true});
    else if (auto* sprite = dynamic_cast<Sprite*>(node))
        things.push_back({node, fileName(*sprite), false});
    for (const Ref<Node>& child : node->children()) collect(child.get(), things);
}

std::vector<Thing> things() {
    std::vector<Thing> all;
    if (Scene* scene = Scene::running()) collect(scene, all);
    return all;
}

/// How far a point of the screen lies from a node that stands upright.
double distance(Vec2 point, const Node* node) {
    Vec2 low = node->toScreen({0, 0}), high = node->toScreen({node->size().width, node->size().height});
    return std::hypot(point.x - std::clamp(point.x, low.x, high.x),
                      point.y - std::clamp(point.y, low.y, high.y));
}

/// "btn_close.png#2" is the second one. 0 without a number.
size_t takeNumber(std::string& words) {
    size_t mark = words.rfind('#'), number = 0;
    if (mark == words.npos) return 0;
    const char* end = words.data() + words.size();
    auto read = std::from_chars(words.data() + mark + 1, end, number);
    if (read.ec != std::errc() || read.ptr != end) return 0;
    words.resize(mark);
    return number;
}

/// From the top row to the lowest, each from the left.
std::vector<Vec2> asRead(std::vector<Vec2> points) {
    constexpr double SameRow = 12;
    std::ranges::sort(points, std::greater(), &Vec2::y);
    for (auto row = points.begin(); row != points.end();) {
        auto next = std::find_if(row, points.end(), [&](Vec2 point) { return row->y - point.y > SameRow; });
        std::sort(row, next, [](Vec2 a, Vec2 b) { return a.x < b.x; });
        row = next;
    }
    return points;
}

bool isAbove(const Node* above, const Node* node) {
    while (node && node != above) node = node->parent();
    return node;
}

} // namespace

std::vector<std::string> Sight::texts() {
    std::vector<std::string> all;
    for (const Thing& thing : things())
        if (thing.isText && !thing.words.empty()) all.push_back(thing.words);
    return all;
}

std::vector<std::string> Sight::buttons() {
    std::vector<std::string> all;
    for (const Thing& thing : things()) {
        if (thing.isText || thing.words.empty() || !reach(thing.node)) continue;
        const Node* button = thing.node->touchEnabled() ? thing.node : thing.node->parent();
        bool small = thing.node->size().width < Screen::size().width / 2;
        if (small && button->touchEnabled() && std::ranges::find(all, thing.words) == all.end())
            all.push_back(thing.words);
    }
    return all;
}

bool Sight::sees(std::string_view words) {
    std::string wanted = withoutBlanks(words);
    return std::ranges::any_of(
        things(), [&](const Thing& thing) { return thing.words.find(wanted) != std::string::npos; });
}

std::optional<Vec2> Sight::find(std::string_view words) {
    if (Scene::fading()) return {};
    std::string wanted = withoutBlanks(words);
    std::vector<Thing> all = things();
    if (size_t number = takeNumber(wanted)) {
        std::vector<Vec2> alike;
        for (const Thing& thing : all)
            if (thing.words == wanted)
                if (auto point = reach(thing.node)) alike.push_back(*point);
        return number <= alike.size() ? std::optional(asRead(alike)[number - 1]) : std::nullopt;
    }
    std::reverse(all.begin(), all.end());
    for (bool whole : {true, false})
        for (const Thing& thing : all) {
            bool fits = whole ? thing.words == wanted : thing.words.find(wanted) != std::string::npos;
            if (!fits) continue;
            if (auto point = reach(thing.node)) return point;
        }
    return {};
}

std::optional<Vec2> Sight::findBox(std::string_view caption) {
    auto words = find(caption);
    const TextBox* nearest = nullptr;
    if (!words) return {};
    for (const Thing& thing : things()) {
        auto* box = dynamic_cast<TextBox*>(thing.node->parent());
        if (!box || !reach(box)) continue;
        if (!nearest || distance(*words, box) < distance(*words, nearest)) nearest = box;
    }
    return nearest ? reach(nearest) : std::nullopt;
}

std::optional<Vec2> Sight::reach(const Node* node) {
    Vec2 middle = node->toScreen({node->size().width / 2, node->size().height / 2});
    if (!Rect{0, 0, Screen::size().width, Screen::size().height}.contains(middle)) return {};
    std::vector<Ref<Node>> touched = Scene::running()->touchedAt(middle);
    if (touched.empty()) return {};
    const Node* first = touched.front().get();
    return isAbove(first, node) || isAbove(node, first) ? std::optional(middle) : std::nullopt;
}
