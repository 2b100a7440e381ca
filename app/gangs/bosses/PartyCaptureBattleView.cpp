#include "gangs/bosses/PartyCaptureBattleView.h"

#include "battle/view/FightLabel.h"
#include "battle/view/FightTitleBar.h"
#include "kit/Place.h"
#include "player/campaign/FightGameBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"

PartyCaptureBattleView::PartyCaptureBattleView()
    : WaveBattleView("bj_capture") {
    titleBar()->disablePause();
    // Thieves carry nothing but the grain: both stay at 0.
    Vec2 upperRight = {GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 30};
    place(add<FightLabel>("icon_box.png"), upperRight - Vec2{335, 0});
    place(add<FightLabel>("icon_coin.png"), upperRight - Vec2{165, 0});
    setPreparedCombats();
}

void PartyCaptureBattleView::showResult(int stars) {
    PartyCaptureBO::asynEndCapture(session<FightGame>().combatId, stars,
                                   {this, [this, stars] { addChild(Doors::make("FightBalanceDlg", stars)); }});
}
