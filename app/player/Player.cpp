#include "player/Player.h"

#include "player/BagBO.h"
#include "player/LordName.h"
#include "player/Offline.h"
#include "player/SystemDM.h"
#include "player/UserBO.h"
#include "player/UserInfo.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/FightRecords.h"
#include "player/arena/RingInfo.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/campaign/TriggerBo.h"
#include "player/events/ChristmasBO.h"
#include "player/events/GetActivityList.h"
#include "player/events/ServerActivityBO.h"
#include "player/gangs/GangCampBO.h"
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/GangLootBO.h"
#include "player/gangs/PartyBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/guide/GuideSteps.h"
#include "player/heroes/DestinyBo.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/heroes/HeroBO.h"
#include "player/mines/TreasureBO.h"
#include "player/mines/TreasureFightBO.h"
#include "player/shops/IngotBuy.h"
#include "player/shops/LotteryBO.h"
#include "player/shops/Recharge.h"
#include "player/shops/RecruitInfo.h"
#include "player/shops/ShopBO.h"
#include "player/social/ChatDM.h"
#include "player/social/FameRankBo.h"
#include "player/social/MailBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "player/tasks/SignInHelper.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TowerBO.h"
#include "player/trials/TrialBO.h"

void Player::connect() {
    UserInfo::connect();
    LordName::connect();
    BagBO::connect();
    HeroBO::connect();
    EquipBO::connect();
    GemBO::connect();
    DestinyBo::connect();
    UserBO::connect();
    IngotBuy::connect();
    ShopBO::connect();
    Recharge::connect();
    RecruitInfo::connect();
    GetDayActive::connect();
    GetAllTask::connect();
    SystemDM::connect();
    GuideSteps::connect();
    CombatProgress::connect();
    CombatBO::connect();
    RingInfo::connect();
    TrialBO::connect();
    TowerBO::connect();
    ManorBO::connect();
    TriggerBo::connect();
    ArenaBO::connect();
    FightRecords::connect();
    TreasureBO::connect();
    TreasureFightBO::connect();
    PartyBO::connect();
    GangCampBO::connect();
    PartyCaptureBO::connect();
    PartyBossBO::connect();
    GangCombatBO::connect();
    GangLootBO::connect();
    AchievementBO::connect();
    ActivityBO::connect();
    ChatDM::connect();
    FameRankBo::connect();
    LotteryBO::connect();
    MailBO::connect();
    GetActivityList::connect();
    ServerActivityBO::connect();
    ChristmasBO::connect();
    SignInHelper::connect();
    Offline::connect();
}
