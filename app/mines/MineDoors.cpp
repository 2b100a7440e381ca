#include "mines/MineDoors.h"

#include "mines/MineBattleView.h"
#include "mines/MyTreasuresView.h"
#include "mines/OreBalanceDlg.h"
#include "mines/TreasureView.h"
#include "shell/Doors.h"

void setMineDoors() {
    Doors::set("MyTreasuresView", [](const Value& treasureId, const Doors::Answer&) {
        return Ref<Node>(make<MyTreasuresView>(treasureId.toInt()));
    });
    Doors::set("TreasureView", Doors::maker<TreasureView>());
    Doors::set("MineBattleView", Doors::maker<MineBattleView>());
    Doors::set("OreBalanceDlg", [](const Value& star, const Doors::Answer&) {
        return Ref<Node>(make<OreBalanceDlg>(static_cast<int>(star.toInt())));
    });
}
