#include "home/Entrance.h"

#include "engine/pictures/Armature.h"
#include "engine/services/Files.h"
#include "engine/world/Action.h"
#include "kit/icons/ArmatureHelper.h"

void Entrance::grow(Node* button) {
    button->setScale(0.2);
    button->run(sequence({delay(0.08), scaleTo(GrowSeconds - 0.08, 1, Ease::BackOut)}));
}

void Entrance::slide(Node* button, Vec2 way, double seconds, double wait) {
    button->setPosition(button->position() - way);
    button->run(sequence({delay(wait), moveBy(seconds, way, Ease::BackOut)}));
}

void addOrnament(Node* on, Vec2 place, const std::string& animation, const std::string& skeleton,
                 const std::string& atlas, int z) {
    if (!Files::exists("image/animation/effect/" + skeleton + ".xml")) return;
    Ref<Armature> figure = ArmatureHelper::createEffect(animation, skeleton, atlas);
    if (figure->empty()) return;
    figure->setPosition(place);
    figure->play({}, true);
    on->addChild(figure, z);
}
