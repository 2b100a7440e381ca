#include "player/battle/FightDoors.h"

#include "engine/world/Node.h"
#include "shell/UIDirector.h"

void FightDoors::set(std::string_view name, Door door) {
    Doors::setAny(name, std::move(door));
}

Ref<Node> FightDoors::make(std::string_view name, const Fight& game, const Value& data,
                           const Doors::Answer& answer) {
    const std::any* door = Doors::use(name);
    return door ? std::any_cast<const Door&>(*door)(game, data, answer) : Ref<Node>();
}

Ref<Node> FightDoors::open(std::string_view name, const Fight& game, const Value& data,
                           const Doors::Answer& answer) {
    Ref<Node> node = make(name, game, data, answer);
    if (Node* ground = UIDirector::ground(); ground && node) ground->addChild(node, node->z());
    return node;
}
