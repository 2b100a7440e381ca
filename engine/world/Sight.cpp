#include "engine/world/Sight.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <algorithm>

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

bool Sight::sees(std::string_view words) {
    std::string wanted = withoutBlanks(words);
    return std::ranges::any_of(
        things(), [&](const Thing& thing) { return thing.words.find(wanted) != std::string::npos; });
}

std::optional<Vec2> Sight::find(std::string_view words) {
    if (Scene::fading()) return {};
    std::string wanted = withoutBlanks(words);
    std::vector<Thing> all = things();
    std::reverse(all.begin(), all.end());
    for (bool whole : {true, false})
        for (const Thing& thing : all) {
            bool fits = whole ? thing.words == wanted : thing.words.find(wanted) != std::string::npos;
            if (!fits) continue;
            if (auto point = reach(thing.node)) return point;
        }
    return {};
}

std::optional<Vec2> Sight::reach(const Node* node) {
    Vec2 middle = node->toScreen({node->size().width / 2, node->size().height / 2});
    if (!Rect{0, 0, Screen::size().width, Screen::size().height}.contains(middle)) return {};
    std::vector<Ref<Node>> touched = Scene::running()->touchedAt(middle);
    if (touched.empty()) return {};
    const Node* first = touched.front().get();
    return isAbove(first, node) || isAbove(node, first) ? std::optional(middle) : std::nullopt;
}
