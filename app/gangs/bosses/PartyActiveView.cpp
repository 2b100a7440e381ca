#include "gangs/bosses/PartyActiveView.h"

#include "gamedata/Lord.h"
#include "gangs/bosses/PartyBossDlg.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "player/gangs/PartyBossBO.h"
#include "shell/Global.h"
#include "shell/Session.h"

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
    // Whom the gang has sent away stands before its gate again.
    follow(
        this, [this, gang = session<Lord>().partyId] { return visible() && session<Lord>().partyId != gang; },
        [this](bool left) {
            if (left) onReturnCallback();
        });
}
