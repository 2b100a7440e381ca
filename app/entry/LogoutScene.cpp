#include "entry/LogoutScene.h"

#include "entry/AccountService.h"
#include "shell/ManagerSound.h"

void LogoutScene::onEnter() {
    ManagerSound::playMusic("loading", true);
    whenPressed(AccountService::channelLogin);
}
