#include "engine/world/SceneQuery.h"

#include "engine/input/TextBox.h"
#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

enum class Kind { Text, Picture, Figure };

struct Thing {
    Node* node;
    /// Without blanks: captions are spaced to look well.
    std::string words;
    Kind kind;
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
        things.push_back({node, withoutBlanks(label->text()), Kind::Text});
    else if (auto* sprite = dynamic_cast<Sprite*>(node))
        things.push_back({node, fileName(*sprite), Kind::Picture});
    else if (auto* figure = dynamic_cast<Armature*>(node))
        things.push_back({node, figure->name(), Kind::Figure});
    for (const Ref<Node>& child : node->children()) collect(child.get(), things);
}

std::vector<Thing> things() {
    std::vector<Thing> all;
    if (Scene* scene = Scene::running()) collect(scene, all);
    return all;
}

/// What is called so: whole names before parts of longer ones, each from front to back.
std::vector<Thing> called(std::string_view words) {
    std::vector<Thing> all = things();
    std::erase_if(all, [&](const Thing& thing) { return thing.words.find(words) == std::string::npos; });
    std::ranges::reverse(all);
    std::stable_partition(all.begin(), all.end(), [&](const Thing& thing) { return thing.words == words; });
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

Vec2 middle(const Node* node) {
    return node->toScreen({node->size().width / 2, node->size().height / 2});
}

/// From the top row to the lowest, each from the left.
template<class Any>
void sortAsRead(std::vector<Any*>& nodes) {
    constexpr double SameRow = 12;
    std::ranges::sort(nodes, std::greater(), [](const Node* node) { return middle(node).y; });
    for (auto row = nodes.begin(); row != nodes.end();) {
        double height = middle(*row).y;
        auto next =
            std::find_if(row, nodes.end(), [&](const Node* node) { return height - middle(node).y > SameRow; });
        std::sort(row, next, [](const Node* a, const Node* b) { return middle(a).x < middle(b).x; });
        row = next;
    }
}

bool isAbove(const Node* above, const Node* node) {
    while (node && node != above) node = node->parent();
    return node;
}

/// The point, if a touch there reaches the node or what it stands on.
std::optional<Vec2> reachAt(Vec2 point, const Node* node) {
    if (!Rect{0, 0, Screen::size().width, Screen::size().height}.contains(point)) return {};
    std::vector<Ref<Node>> touched = Scene::running()->touchedAt(point);
    if (touched.empty()) return {};
    const Node* first = touched.front().get();
    return isAbove(first, node) || isAbove(node, first) ? std::optional(point) : std::nullopt;
}

/// A figure is drawn around the place where it stands.
std::optional<Vec2> reachThing(const Thing& thing) {
    const Node* node = thing.node;
    return thing.kind == Kind::Figure ? reachAt(node->parent()->toScreen(node->position()), node)
                                      : SceneQuery::reach(node);
}

} // namespace

std::vector<std::string> SceneQuery::texts() {
    std::vector<std::string> all;
    for (const Thing& thing : things())
        if (thing.kind == Kind::Text && !thing.words.empty()) all.push_back(thing.words);
    return all;
}

std::vector<std::string> SceneQuery::buttons() {
    std::vector<std::string> all;
    for (const Thing& thing : things()) {
        if (thing.kind != Kind::Picture || thing.words.empty() || !reach(thing.node)) continue;
        const Node* button = thing.node->touchEnabled() ? thing.node : thing.node->parent();
        bool small = thing.node->size().width < Screen::size().width / 2;
        if (small && button->touchEnabled() && std::ranges::find(all, thing.words) == all.end())
            all.push_back(thing.words);
    }
    return all;
}

bool SceneQuery::has(std::string_view words) {
    return !called(withoutBlanks(words)).empty();
}

std::optional<Vec2> SceneQuery::find(std::string_view words) {
    if (Scene::fading()) return {};
    std::string wanted = withoutBlanks(words);
    if (size_t number = takeNumber(wanted)) {
        std::vector<Node*> alike;
        for (const Thing& thing : called(wanted))
            if (thing.words == wanted && reach(thing.node)) alike.push_back(thing.node);
        sortAsRead(alike);
        return number <= alike.size() ? reach(alike[number - 1]) : std::nullopt;
    }
    for (const Thing& thing : called(wanted))
        if (auto point = reachThing(thing)) return point;
    return {};
}

std::vector<TextBox*> SceneQuery::boxes() {
    std::vector<TextBox*> all;
    for (const Thing& thing : things()) {
        auto* box = dynamic_cast<TextBox*>(thing.node->parent());
        if (box && reach(box)) all.push_back(box);
    }
    sortAsRead(all);
    return all;
}

std::optional<Vec2> SceneQuery::findBox(std::string_view caption) {
    std::vector<Thing> captions = called(withoutBlanks(caption));
    std::vector<TextBox*> all = boxes();
    if (Scene::fading() || captions.empty() || all.empty()) return {};
    Vec2 words = middle(captions.front().node);
    return reach(*std::ranges::min_element(all, {}, [&](const Node* box) { return distance(words, box); }));
}

std::optional<Vec2> SceneQuery::reach(const Node* node) {
    return reachAt(middle(node), node);
}
