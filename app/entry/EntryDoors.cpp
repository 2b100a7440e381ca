#include "entry/EntryDoors.h"

#include "entry/AreaScene.h"
#include "entry/LoginScene.h"
#include "entry/LogoutScene.h"
#include "entry/NoticeScene.h"
#include "entry/RoleScene.h"
#include "entry/UpdateScene.h"
#include "shell/Doors.h"

using Doors::maker;

void setEntryDoors() {
    Doors::set("NoticeScene", maker<NoticeScene>());
    Doors::set("UpdateScene", maker<UpdateScene>());
    Doors::set("LoginScene", maker<LoginScene>());
    Doors::set("LogoutScene", maker<LogoutScene>());
    Doors::set("AreaScene", maker<AreaScene>());
    Doors::set("RoleScene", maker<RoleScene>());
}
