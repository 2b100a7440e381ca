#include "entry/NoticeScene.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Clock.h"
#include "entry/AccountService.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "shell/Global.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

namespace {

/// Time to read before a tap leads on.
constexpr double FirstTapAfter = 0.85;
constexpr int VersionTooOld = 1007;

/// The time keeps phones from showing an old copy.
void showPage(const std::string& page) {
    GameService::showNotice(gameConfig().downRootURL + page + "?t=" + std::to_string(Clock::now()));
}

void demandNewProgram() {
    showPage(gameConfig().environment + "_noticeUpdate.html");
    // Where no page can open, the words must do.
    if (GameService::platform() == "windows") Toast::show(errorText(VersionTooOld));
}

void start() {
    bool straight = GameService::platform() == "windows" && !GLOBAL_UPDATE_ON;
    ManagerScenes::switchScene(straight ? "login" : "update");
}

} // namespace

void NoticeScene::onEnter() {
    ManagerUI::showShadow();
    after(1, [this] { AccountService::getServerList({this, [this] { greet(); }}); });
}

void NoticeScene::greet() {
    ManagerUI::clearShadow();
    if (AccountService::isOutdated()) {
        demandNewProgram();
        return whenPressed(demandNewProgram);
    }
    showPage("notice.html");
    waitForTap();
}

void NoticeScene::waitForTap() {
    auto* words = add<Sprite>(commonImage("label_click_screen_star.png"));
    place(words, {size().width / 2, GAME_ORIGIANL_Y + 70});
    words->run(repeatForever(sequence({fadeTo(0.9, 110), fadeTo(0.9, 255)})));
    after(FirstTapAfter, [this] { whenPressed(start); });
}
