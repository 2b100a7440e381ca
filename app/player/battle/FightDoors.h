#pragma once

#include "player/battle/Fight.h"
#include "shell/Doors.h"

/// The doors to battle screens, their pause menu and the dialogs that end a battle: all are made for the battle
/// that they get.
///
///     FightDoors::set("DemonTowerView", FightDoors::maker<DemonTowerView>());
///     FightDoors::open("FightBalanceDlg", game(), stars);
namespace FightDoors {

using Door = std::function<Ref<Node>(const Fight& game, const Value& data, const Doors::Answer& answer)>;

void set(std::string_view name, Door door);
/// Result dialogs are told how it ended. An unknown door gives nothing.
Ref<Node> make(std::string_view name, const Fight& game, const Value& data = {},
               const Doors::Answer& answer = {});
/// The same, put on the screen that is seen.
Ref<Node> open(std::string_view name, const Fight& game, const Value& data = {},
               const Doors::Answer& answer = {});

/// The door to a battle screen, or to a dialog that is made with stars or a score.
template<class T>
Door maker() {
    return [](const Fight& game, const Value& data, const Doors::Answer&) -> Ref<Node> {
        if constexpr (std::is_constructible_v<T, const Fight&, int>)
            return ::make<T>(game, data.toInt32());
        else
            return ::make<T>(game);
    };
}

} // namespace FightDoors
