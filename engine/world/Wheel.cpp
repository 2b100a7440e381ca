#include "engine/world/Wheel.h"

#include "engine/world/Scene.h"

void turnWheel(Vec2 point, Vec2 notches) {
    if (!Scene::running() || Scene::fading()) return;
    for (const Ref<Node>& touched : Scene::running()->touchedAt(point)) {
        // What stands in a list doesn't cover it.
        for (Ref<Node> node = touched; node; node = node->parent()) {
            auto* wheeled = dynamic_cast<Wheeled*>(node.get());
            if (wheeled && node->touchEnabled() && wheeled->onWheel(notches)) return;
        }
        if (touched->swallowsTouches()) return;
    }
}
