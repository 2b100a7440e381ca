#include "lineup/LineupDoors.h"

#include "lineup/GamePauseDlg.h"
#include "lineup/HeroFightAdjustView.h"
#include "lineup/StartGameView.h"
#include "lineup/result/ArenaBalanceDlg.h"
#include "lineup/result/FightBalanceDlg.h"
#include "lineup/ring/RingGameView.h"
#include "shell/Doors.h"

void setLineupDoors() {
    Doors::set("StartGameView", [](const Value& data, const Doors::Answer&) {
        bool ring = data["viewFor"] == VIEW_FOR_RING_PREPARE || data["viewFor"] == VIEW_FOR_RING_FIGHT;
        return ring ? Ref<Node>(make<RingGameView>(data)) : Ref<Node>(make<StartGameView>(data));
    });
    Doors::set("HeroFightAdjustView", [](const Value& data, const Doors::Answer&) {
        return Ref<Node>(make<HeroFightAdjustView>(data));
    });
    Doors::set("GamePauseDlg", [](const Value&, const Doors::Answer& answer) {
        return Ref<Node>(make<GamePauseDlg>([answer] { answer({}); }, [answer] { answer("music"); }));
    });
    Doors::set("FightBalanceDlg", [](const Value& star, const Doors::Answer&) {
        return Ref<Node>(make<FightBalanceDlg>(static_cast<int>(star.toInt())));
    });
    Doors::set("ArenaBalanceDlg", [](const Value& star, const Doors::Answer&) {
        return Ref<Node>(make<ArenaBalanceDlg>(static_cast<int>(star.toInt())));
    });
}
