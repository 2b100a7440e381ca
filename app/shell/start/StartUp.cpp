#include "shell/start/StartUp.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/world/Loop.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/start/HotUpdate.h"
#include "shell/start/LogoScene.h"

namespace {

/// The developer reads it on the console; from a player's phone it goes to the server.
void report(const std::string& message) {
    Log::error(message);
    if (GameService::platform() != "windows") Doors::open("requestSendClientMsg", message);
}

} // namespace

void StartUp::prepare(int argumentCount, const char* const* arguments) {
    HotUpdate::finishInterrupted();
    Settings::load(argumentCount, arguments);
    // The small server at home knows nothing of what another server's update brought.
    if (!Settings::text("servers.socket").empty()) {
        Files::useShipped();
        Settings::load();
    }
    Settings::reportUnknown();
    loadLoginGlobals();
    Loop::setErrorHandler(report);
}

void StartUp::begin() {
    Session::begin();
    measurePlayArea();
    Scene::show(make<LogoScene>());
}

void StartUp::restart() {
    Files::replaced();
    Settings::load();
    begin();
}
