#include "guide/GuideTip.h"

#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

namespace {

const GuideTip* find(const Node* node) {
    if (!node->visible()) return nullptr;
    if (auto* tip = dynamic_cast<const GuideTip*>(node)) return tip;
    for (const Ref<Node>& child : node->children())
        if (const GuideTip* tip = find(child.get())) return tip;
    return nullptr;
}

} // namespace

GuideTip::GuideTip() {
    setSize(Screen::size());
}

std::optional<Vec2> GuideTip::wantedNow() {
    if (!Scene::running() || Scene::fading()) return {};
    const GuideTip* tip = find(Scene::running());
    return tip ? std::optional(tip->wanted()) : std::nullopt;
}
