#include "guide/GuideTip.h"

#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

namespace {

std::optional<Vec2> findWanted(const Node* node) {
    if (!node->visible()) return {};
    if (auto* tip = dynamic_cast<const GuideTip*>(node)) return tip->wanted();
    for (const Ref<Node>& child : node->children())
        if (auto wanted = findWanted(child.get())) return wanted;
    return {};
}

} // namespace

GuideTip::GuideTip() {
    setSize(Screen::size());
}

std::optional<Vec2> GuideTip::wantedNow() {
    if (!Scene::running() || Scene::fading()) return {};
    return findWanted(Scene::running());
}
