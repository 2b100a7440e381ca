#include "AllDoors.h"

#include "arena/ArenaDoors.h"
#include "battle/view/ArenaBattleView.h"
#include "battle/view/CombatBattleView.h"
#include "battle/view/ReplayBattleView.h"
#include "campaign/ChoseLevelView.h"
#include "campaign/encounters/NewTriggerView.h"
#include "campaign/encounters/TriggerView.h"
#include "entry/AreaScene.h"
#include "entry/LoginScene.h"
#include "entry/LogoutScene.h"
#include "entry/NoticeScene.h"
#include "entry/RoleScene.h"
#include "entry/UpdateScene.h"
#include "events/EventDoors.h"
#include "gangs/GangDoors.h"
#include "gems/GemDoors.h"
#include "guide/GuideDoors.h"
#include "heroes/HeroDoors.h"
#include "home/HomeDoors.h"
#include "items/ItemDoors.h"
#include "kit/KitDoors.h"
#include "lineup/LineupDoors.h"
#include "mines/MineDoors.h"
#include "player/Player.h"
#include "recruit/RecruitDoors.h"
#include "shell/Doors.h"
#include "shell/MainScene.h"
#include "shops/ShopDoors.h"
#include "simulator/SimulatorDoors.h"
#include "social/SocialDoors.h"
#include "tasks/TaskDoors.h"
#include "trials/TrialDoors.h"

using Doors::maker;

void openAllDoors() {
    Player::connect();
    setKitDoors();
    setHomeDoors();
    setGuideDoors();
    setHeroDoors();
    setItemDoors();
    setRecruitDoors();
    setShopDoors();
    setGemDoors();
    setLineupDoors();
    setSocialDoors();
    setTaskDoors();
    setTrialDoors();
    setArenaDoors();
    setMineDoors();
    setGangDoors();
    setEventDoors();
    setSimulatorDoors();

    Doors::set("NoticeScene", maker<NoticeScene>());
    Doors::set("UpdateScene", maker<UpdateScene>());
    Doors::set("LoginScene", maker<LoginScene>());
    Doors::set("LogoutScene", maker<LogoutScene>());
    Doors::set("AreaScene", maker<AreaScene>());
    Doors::set("RoleScene", maker<RoleScene>());
    Doors::set("MainScene", maker<MainScene>());

    Doors::set("ChoseLevelView",
               [](const Value& data, const Doors::Answer&) { return Ref<Node>(make<ChoseLevelView>(data)); });
    Doors::set("TriggerView", maker<TriggerView>());
    Doors::set("NewTriggerView",
               [](const Value& data, const Doors::Answer&) { return Ref<Node>(make<NewTriggerView>(data)); });

    Doors::set("CombatBattleView", maker<CombatBattleView>());
    Doors::set("ArenaBattleView", maker<ArenaBattleView>());
    Doors::set("ReplayBattleView", [](const Value& rival, const Doors::Answer&) {
        return Ref<Node>(make<ReplayBattleView>(rival));
    });
}
