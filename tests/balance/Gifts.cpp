#include "tests/balance/Gifts.h"

#include "gamedata/Lord.h"
#include "player/events/ServerActivityBO.h"
#include "player/social/MailBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "player/tasks/SignInHelper.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Session.h"
#include "tests/server/Client.h"

#include <algorithm>

namespace {

void signIn(Client& client) {
    for (const SignInSlot& slot : SignInHelper::getSlots())
        if (slot.state == SignInSlot::CanSign) SignInHelper::asynSign(slot.day, {});
    client.settle();
}

void readMails(Client& client) {
    ManagerRequest::requestGetMails({});
    client.settle();
    for (const Mail& mail : std::vector(MailBO::getMails()))
        if (mail.state != Mail::STATE_READ_GET && !mail.awards.empty()) {
            MailBO::getMailAward(mail.key, {});
            client.settle();
        }
}

void claimTasks(Client& client) {
    for (const DayActive& goal : GetDayActive::getShowList())
        if (goal.canReceive()) {
            GetDayActive::asynReceive(goal.activeId, {});
            client.settle();
        }
    while (GetAllTask::hasShowListNeedReceive()) {
        GetAllTask::asynReceive(GetAllTask::getShowList().front().taskId, {});
        client.settle();
    }
}

void claimAchievements(Client& client) {
    AchievementBO::getAchievement({});
    client.settle();
    for (auto kind : {AchievementBO::Regular, AchievementBO::Vip, AchievementBO::Bond})
        for (const AchievementType& type : std::vector(AchievementBO::getTypes(kind)))
            for (const Achievement& stage : type.list)
                for (const AchievementAward& award : stage.awards)
                    if (stage.isFinished() && !award.taken && award.vip <= session<Lord>().vip) {
                        AchievementBO::getReward(stage.id, award.number, {});
                        client.settle();
                    }
}

void claimOpening(Client& client) {
    constexpr int Days = 7;
    ActivityBO::asynGet7DaysActivity({});
    client.settle();
    for (int day = 1; day <= std::min(Days, ActivityBO::getDay()) && ActivityBO::getAwardTime() > 0; ++day) {
        ActivityBO::Get7DaysActivityDetail(day, {});
        client.settle();
        for (const SevenDayGroup& group : std::vector(ActivityBO::getGroups(day)))
            for (const SevenDayTask& task : group.list)
                if (task.type != SevenDayTask::Sale && task.isFinished() && !task.taken) {
                    ActivityBO::getRewards(task.id, {});
                    client.settle();
                }
    }
}

void claimEvents(Client& client) {
    using ServerActivityBO::PrizeState;
    ServerActivityBO::asynGetActivityList({});
    client.settle();
    std::vector<ServerActivity> events;
    for (ServerActivityType type : {ACTIVITY_TYPE_OPEN_SERVER, ACTIVITY_TYPE_WONDERFULL})
        for (const ServerActivity* event : ServerActivityBO::getMenu(type)) events.push_back(*event);
    for (const ServerActivity& event : events)
        for (const ServerActivityPrize& prize : event.getPrizes())
            if (ServerActivityBO::getPrizeState(event, prize) == PrizeState::CanReceive) {
                ServerActivityBO::asynReceiveActivity(event.activityId, prize.key, {});
                client.settle();
            }
}

} // namespace

void Gifts::takeAll(Client& client) {
    constexpr int FirstVip = 12;
    signIn(client);
    readMails(client);
    if (session<Lord>().vip == 0 && session<Lord>().level >= FirstVip) ActivityBO::getVip1Award();
    claimTasks(client);
    claimAchievements(client);
    claimOpening(client);
    claimEvents(client);
}
