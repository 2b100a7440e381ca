#include "battle/view/SkillMovie.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Texture.h"
#include "kit/icons/ArmatureHelper.h"

#include <algorithm>

namespace {

Ref<Armature> create(const std::string& name, const std::string& folder) {
    if (name.empty()) return {};
    Ref<Armature> movie = ArmatureHelper::createArmature(name, folder);
    return movie->empty() ? Ref<Armature>() : movie;
}

constexpr std::string_view Order[] = {"start", "middle", "attack", "hit", "hit1",
                                      "hit2",  "hit3",   "over",   "end"};

/// False after the last movement.
bool playNext(Armature* movie) {
    auto done = std::ranges::find(Order, movie->movement());
    return done != std::end(Order) &&
           std::any_of(done + 1, std::end(Order), [movie](std::string_view next) { return movie->play(next); });
}

Ref<Armature> playAll(const std::string& name, const std::string& folder, double speed, bool goes) {
    Ref<Armature> movie = create(name, folder);
    if (!movie) return {};
    movie->setSpeed(speed);
    movie->onMovement([goes](MovementEvent event, const std::string&, Armature* self) {
        if (event == MovementEvent::Complete && !playNext(self) && goes) self->remove();
    });
    movie->play(Order[0]);
    return movie;
}

} // namespace

Ref<Armature> SkillMovie::once(const std::string& name, const std::string& folder, double speed) {
    return playAll(name, folder, speed, true);
}

Ref<Armature> SkillMovie::held(const std::string& name, const std::string& folder, double speed) {
    return playAll(name, folder, speed, false);
}

Ref<Armature> SkillMovie::looping(const std::string& name, const std::string& folder, const char* movement) {
    Ref<Armature> movie = create(name, folder);
    if (movie) movie->play(movement, true);
    return movie;
}

void SkillMovie::prepare(const std::string& name, const std::string& folder) {
    ArmatureHelper::createArmature(name, folder);
    if (TexturePtr atlas = Textures::load(folder + name + ".pvr.ccz")) atlas->uploaded();
}

void SkillMovie::setPaused(Node* node, bool paused) {
    if (auto* movie = dynamic_cast<Armature*>(node)) paused ? movie->pause() : movie->resume();
    paused ? node->pauseActions() : node->resumeActions();
    for (const Ref<Node>& child : node->children()) setPaused(child.get(), paused);
}
