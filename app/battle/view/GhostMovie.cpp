#include "battle/view/GhostMovie.h"

#include "battle/view/SkillMovie.h"
#include "engine/pictures/Armature.h"
#include "kit/icons/ArmatureHelper.h"

GhostMovie::GhostMovie(const std::string& effect, int direction)
    : figure_(ArmatureHelper::createArmature("zb04", SkillMovie::HeroFolder)) {
    setCascadeColor(true);
    setCascadeOpacity(true);
    addChild(figure_);
    figure_->setScale(direction, 1);
    figure_->setVisible(false);
    figure_->play("wait", true);
    figure_->onMovement([](MovementEvent event, const std::string&, Armature* self) {
        if (event == MovementEvent::Complete) self->play("wait", true);
    });
    Ref<Armature> smoke = SkillMovie::once(effect, SkillMovie::SkillFolder);
    after(smoke ? smoke->movementLength("start") / 60.0 : 0, [this] { figure_->setVisible(true); });
    addChild(smoke, 1);
}

void GhostMovie::attack() {
    figure_->play("attack");
}
