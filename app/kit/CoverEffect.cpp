#include "kit/CoverEffect.h"

#include "engine/pictures/Armature.h"
#include "kit/Place.h"
#include "kit/icons/ArmatureHelper.h"

CoverEffect::CoverEffect(const std::string& effect, const std::string& skeleton, std::function<void()> done) {
    constexpr int AboveAll = 9999;
    setZ(AboveAll);
    Ref<Armature> armature = ArmatureHelper::createEffect(effect, skeleton);
    addChild(armature);
    place(armature.get(), middleOf(this));
    auto end = [this, done = std::move(done)] {
        remove();
        if (done) done();
    };
    armature->onMovement([end](MovementEvent event, const std::string&, Armature*) {
        if (event == MovementEvent::Complete) end();
    });
    // Without its files it is over at once.
    if (!armature->play()) after(0, end);
}
