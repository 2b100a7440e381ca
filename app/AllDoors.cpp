#include "AllDoors.h"

#include "arena/ArenaDoors.h"
#include "battle/screens/BattleDoors.h"
#include "campaign/CampaignDoors.h"
#include "entry/EntryDoors.h"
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

void openAllDoors() {
    Player::connect();
    Doors::set("MainScene", Doors::maker<MainScene>());
    setKitDoors();
    setBattleDoors();
    setLineupDoors();

    setEntryDoors();
    setGuideDoors();
    setHomeDoors();
    setHeroDoors();
    setItemDoors();
    setRecruitDoors();
    setShopDoors();
    setGemDoors();
    setCampaignDoors();
    setSocialDoors();
    setTaskDoors();
    setTrialDoors();
    setArenaDoors();
    setMineDoors();
    setGangDoors();
    setEventDoors();
    setSimulatorDoors();
}
