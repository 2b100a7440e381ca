#include "kit/Effect.h"

#include "engine/pictures/Armature.h"
#include "kit/Place.h"
#include "kit/icons/ArmatureHelper.h"

namespace {

constexpr int AboveAll = 50;

Armature* playingAt(const Node* on, Vec2 at, const char* name) {
    for (const Ref<Node>& child : on->children())
        if (auto* light = dynamic_cast<Armature*>(child.get()))
            if (light->z() == AboveAll && light->name() == name && light->position() == at) return light;
    return nullptr;
}

} // namespace

Armature* playEffect(Node* on, Vec2 at, const EffectName& effect, std::function<void()> ended) {
    if (Armature* playing = ended ? nullptr : playingAt(on, at, effect.name)) return playing;
    Ref<Armature> light = ArmatureHelper::createEffect(effect.name, effect.skeleton, effect.atlas);
    light->onMovement([ended](MovementEvent event, const std::string&, Armature* self) {
        if (event != MovementEvent::Complete) return;
        self->remove();
        if (ended) ended();
    });
    on->addChild(place(light.get(), at), AboveAll);
    // What waits for an effect that is missing must go on all the same.
    if (!light->play() && ended) ended();
    return light.get();
}

Armature* addLoop(Node* on, Vec2 at, const EffectName& effect) {
    Ref<Armature> light = ArmatureHelper::createEffect(effect.name, effect.skeleton, effect.atlas);
    light->play({}, true);
    on->addChild(place(light.get(), at));
    return light.get();
}

void fadeTogether(Node* node) {
    node->setCascadeOpacity(true);
    for (const Ref<Node>& child : node->children()) fadeTogether(child.get());
}
