#include "shell/Global.h"

#include "engine/services/Http.h"
#include "engine/services/Settings.h"
#include "engine/world/Screen.h"

void loadLoginGlobals() {
    GLOBAL_NETWORK_ON = Settings::on("network");
    GLOBAL_MSG_ENCODE = Settings::on("cipher");
    GLOBAL_UPDATE_ON = GLOBAL_NETWORK_ON && Settings::on("hotUpdate");
    GLOBAL_MAGIC_CODE = Settings::text("cipherKey");
    Http::setOffline(!GLOBAL_NETWORK_ON);
}

void measurePlayArea() {
    Size screen = Screen::size();
    GAME_ORIGIANL_X = 0;
    GAME_ORIGIANL_Y = Screen::widthFixed() ? (screen.height - Screen::Design.height) / 2 : 0;
    GAME_SIZE_WIDTH = screen.width;
    GAME_SIZE_HEIGHT = Screen::widthFixed() ? Screen::Design.height : screen.height;
}
