#include "entry/LoginScene.h"

#include "engine/services/Settings.h"
#include "entry/AccountService.h"
#include "entry/accounts/AccountPanel.h"
#include "kit/Place.h"
#include "kit/dialogs/AlertDialog.h"
#include "shell/ManagerSound.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "shell/start/HotUpdate.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>

namespace {

bool hasOwnAccounts() {
    static constexpr std::array channels = {"self_client", "ipay_client", "ipay_101_client", "ios_client",
                                            "appstore_ios"};
    return std::ranges::find(channels, gameConfig().environment) != channels.end();
}

} // namespace

void LoginScene::onEnter() {
    ManagerSound::playMusic("loading", true);
    GameService::getUUID([asked = Listener<>{this, [this] { askWhoPlays(); }}](const std::string& device) {
        gameConfig().uuid = device;
        asked();
    });
}

void LoginScene::askWhoPlays() {
    gameConfig().ver = HotUpdate::localVersion();
    showVersion();
    if (hasOwnAccounts()) {
        // The gate stays in sight, and the game's name.
        bringIn(make<AccountPanel>(), middleOf(this) + Vec2{150, -50});
        if (Settings::on("keepsNothing")) make<AlertDialog>(text("LoginText", "keepsNothing"))->open();
        return;
    }
    AccountService::channelLogin();
    whenPressed(AccountService::channelLogin);
}
