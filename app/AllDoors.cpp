#include "AllDoors.h"

#include "engine/Label.h"
#include "entry/AreaScene.h"
#include "entry/LoginScene.h"
#include "entry/LogoutScene.h"
#include "entry/NoticeScene.h"
#include "entry/RoleScene.h"
#include "gamedata/Lord.h"
#include "kit/KitDoors.h"
#include "kit/Place.h"
#include "kit/UIView.h"
#include "player/Player.h"
#include "shell/Doors.h"
#include "shell/MainScene.h"
#include "shell/Session.h"
#include "shell/UpdateScene.h"

using Doors::maker;

namespace {

/// An empty ground with the lord's name, until the town stands.
struct EmptyTown : UIView {
    EmptyTown()
        : UIView("HomeView") {
        removePanel();
        addTitleView();
        place(add<Label>(session<Lord>().nick, 40), middleOf(this), Center);
    }
};

} // namespace

void openAllDoors() {
    Player::connect();
    setKitDoors();

    Doors::set("NoticeScene", maker<NoticeScene>());
    Doors::set("UpdateScene", maker<UpdateScene>());
    Doors::set("LoginScene", maker<LoginScene>());
    Doors::set("LogoutScene", maker<LogoutScene>());
    Doors::set("AreaScene", maker<AreaScene>());
    Doors::set("RoleScene", maker<RoleScene>());
    Doors::set("MainScene", maker<MainScene>());
    // New players begin in the town until there is a guide.
    Doors::set("StartNewerScene", maker<MainScene>());

    Doors::set("HomeView", maker<EmptyTown>());
}
