#pragma once

#include "gamedata/battle/Formation.h"
#include "player/Player.h"
#include "player/UserBO.h"
#include "shell/ManagerTimer.h"
#include "tests/server/Client.h"
#include "tests/support/Scratch.h"

#include <gtest/gtest.h>

#include <unistd.h>

/// A lord who has just logged in, with everything loaded from the small game server. Dialogs that only tell
/// something are written down and closed at once: "AlertDialog 充值成功; ".
class LoggedIn : public testing::Test, protected Client {
protected:
    LoggedIn();
    void load();
    /// The same for a lord of level 60, for whom everything is open, with as many heroes as a lineup takes.
    void loadVeteran(int64_t vigor);
    /// Five of them for each purpose from one to another.
    static void lineUp(FormationPurpose first, FormationPurpose last);
    /// What the client believes of the player is what the server knows, to the last coin.
    void expectInSync();

private:
    /// A device that nobody has played on.
    const std::string folder_ = scratchFolder("player");
    int day_ = 0; ///< of the month, when everything was loaded
};
