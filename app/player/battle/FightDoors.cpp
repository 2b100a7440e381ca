#include "player/battle/FightDoors.h"

void FightDoors::set(std::string_view name, Door door) {
    Doors::setAny(name, std::move(door));
}

Ref<Node> FightDoors::make(std::string_view name, const Fight& game, const Value& data,
                           const Doors::Answer& answer) {
    const std::any* door = Doors::use(name);
    return door ? std::any_cast<const Door&>(*door)(game, data, answer) : Ref<Node>();
}
