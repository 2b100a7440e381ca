#include "battle/actions/BaseAction.h"

#include "battle/fighter/BaseEntity.h"

void BaseAction::moveTo(Vec2 position, double seconds, std::function<void()> arrived) {
    entity_.hero.moveTo(position, seconds, [self = Ref<BaseAction>(this), arrived = std::move(arrived)] {
        if (self->entity_.curAction() == self.get()) arrived();
    });
}
