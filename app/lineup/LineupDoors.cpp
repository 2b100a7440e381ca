#include "lineup/LineupDoors.h"

#include "lineup/GamePauseDlg.h"
#include "lineup/StartGameView.h"
#include "lineup/result/ArenaBalanceDlg.h"
#include "lineup/result/FightBalanceDlg.h"
#include "lineup/ring/RingGameView.h"
#include "player/battle/FightDoors.h"

void setLineupDoors() {
    Doors::set("StartGameView", [](const Value& data, const Doors::Answer&) {
        bool ring = data["viewFor"] == VIEW_FOR_RING_PREPARE || data["viewFor"] == VIEW_FOR_RING_FIGHT;
        return ring ? Ref<Node>(make<RingGameView>(data)) : Ref<Node>(make<StartGameView>(data));
    });
    FightDoors::set("GamePauseDlg", [](const Fight& game, const Value&, const Doors::Answer& answer) {
        return Ref<Node>(make<GamePauseDlg>(
            game, [answer] { answer({}); }, [answer] { answer("music"); }));
    });
    FightDoors::set("FightBalanceDlg", FightDoors::maker<FightBalanceDlg>());
    FightDoors::set("ArenaBalanceDlg", FightDoors::maker<ArenaBalanceDlg>());
}
