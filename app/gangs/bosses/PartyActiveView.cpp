#include "gangs/bosses/PartyActiveView.h"

#include "gangs/bosses/PartyBossDlg.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "player/gangs/PartyBossBO.h"
#include "shell/Global.h"

PartyActiveView::PartyActiveView()
    : UIView("PartyActiveView") {
    constexpr double Pitch = 325;
    hasPanel(false);
    Vec2 middle = {size().width / 2, GAME_ORIGIANL_Y + 300};
    Listener<> open{this, [] { make<PartyBossDlg>()->open(); }};
    auto* king = add<ScaleButton>("gang/gangActive1.png", [open] { PartyBossBO::getCaptureBoss(open); });
    place(king, middle - Vec2{Pitch, 0});
    place(add<ScaleButton>("gang/gangActive2.png"), middle);
    place(add<ScaleButton>("gang/gangActive3.png"), middle + Vec2{Pitch, 0});
}
