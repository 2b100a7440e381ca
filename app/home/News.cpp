#include "home/News.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "kit/RedDot.h"
#include "player/EquipBO.h"
#include "player/GetAllTask.h"
#include "player/HeroBO.h"
#include "player/RecruitInfo.h"
#include "player/ShopBO.h"
#include "player/campaign/HomeBO.h"
#include "player/campaign/ManorBO.h"
#include "protocol/ManagerData.h"
#include "shell/Countdown.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr int EventsOfTheHub = 2;
constexpr int SevenDayLogin = 4;

struct Source {
    News news;
    std::vector<std::string_view> events;
    /// Set in the last news of any of these events, it lights the dot. Without one, only the test counts.
    const char* field = nullptr;
    bool (*test)() = nullptr;
};

const std::vector<Source>& sources() {
    static const std::vector<Source> all = {
        {News::SignIn, {SignInCanReceiveEvent}, "can"},
        {News::Heroes,
         {HeroCanRecruitEvent, EquipCanShenJiEvent, EquipCanShenJieEvent, HeroCanUpStarEvent,
          GemCanUpgradeStarEvent},
         "can"},
        {News::DailyBoard,
         {ActivityCanReceiveEvent},
         "can",
         [] { return HomeBO::isBuildOpen(HOME_TAG_EVERYDAY); }},
        {News::Tasks, {TaskCanReceiveEvent}, "can"},
        {News::Achievements, {AchievementReceiveEvent}, "can"},
        {News::Mail, {MailCanReadEvent}, "has"},
        {News::ArenaRecords, {ArenaRecordEvent}, "has"},
        {News::FreeRecruit, {FreeRecruitEvent}, "has"},
        {News::Praises, {PraiseFameEvent}, "has"},
        {News::Manors, {ManorReceiveEvent}, nullptr, ManorBO::hasManorCanReceive},
        {News::Trials, {}, nullptr, [] { return !HomeBO::checkShiLianFightStatus().empty(); }},
    };
    return all;
}

bool waits(const Source& source) {
    bool told = !source.field || std::ranges::any_of(source.events, [&source](std::string_view event) {
        return NotificationData::getData(event)[source.field].toBool();
    });
    return told && (!source.test || source.test());
}

void tell(std::string_view event, const char* field, bool value) {
    NotificationData::notify(event, Value::record({{field, value}}));
}

struct Events {
    Countdown sevenDayLogin;
    Countdown openingEvent;
};

bool hasUnreadMail() {
    const Value& mails = ManagerData::getCacheData("getMails").data["mails"];
    return std::ranges::any_of(mails.items(), [](const Value& mail) { return mail["state"].toInt() == 0; });
}

const Value& activities() {
    return ManagerData::getCacheData("getActivityInfo").data["activity"];
}

void startCountdowns() {
    for (const Value& activity : activities().items())
        if (activity["activityId"] == SevenDayLogin)
            session<Events>().sevenDayLogin.start((activity["remain"].toInt() + 999) / 1000);
    session<Events>().openingEvent.start(ManagerData::getCacheData("get7DaysActivity").data["awardCD"].toInt());
}

bool hasSignedToday() {
    int64_t days = ManagerData::getCacheData("getSign").data["record"].toInt();
    return days >> ManagerTimer::getDate().day & 1;
}

bool isBlackMarketOpen() {
    return !ShopBO::getSlots(ShopType::Black).empty() ||
           session<Lord>().vip >= VipDM::firstWith("unlockBlackMarket");
}

bool hasAchieved() {
    const Value& kinds = ManagerData::getCacheData("getAchievementStatus").data["status"];
    return std::ranges::any_of(kinds.items(), [](const Value& kind) { return kind == 1; });
}

} // namespace

void showNews(Node* on, News news, Vec2 inset) {
    auto source = std::ranges::find(sources(), news, &Source::news);
    auto show = [on, source, inset] { setRedDot(on, waits(*source), inset); };
    for (std::string_view event : source->events) NotificationData::bindUpdate(on, event, show);
    show();
}

void HomeNews::publish() {
    tell(SignInCanReceiveEvent, "can", !hasSignedToday());
    tell(EquipCanShenJiEvent, "can", EquipBO::haveAnyEquipCanUpgrade());
    tell(EquipCanShenJieEvent, "can", EquipBO::haveAnyEquipCanShenJie());
    tell(FreeRecruitEvent, "has", RecruitInfo::canRecruitFree());
    tell(HeroCanUpStarEvent, "can", HeroBO::haveAnyHeroCanUpStar());
    tell(HeroCanRecruitEvent, "can", HeroBO::anyHeroCanRecruit());
    tell(TaskCanReceiveEvent, "can", GetAllTask::hasShowListNeedReceive());
    tell(OpenMarketEvent, "open", isBlackMarketOpen());
    tell(AchievementReceiveEvent, "can", hasAchieved());
    tell(MailCanReadEvent, "has", hasUnreadMail());
    tell(PraiseFameEvent, "has",
         LordDM::isOpen(MODULE_FRAME) &&
             ManagerData::getCacheData("fameRankTop").data["praiseCount"].toInt() > 0);
    startCountdowns();
}

bool HomeNews::hasEvents() {
    return std::ranges::any_of(activities().items(), [](const Value& activity) {
        return activity["type"] == EventsOfTheHub && activity["activityId"] != SevenDayLogin;
    });
}

bool HomeNews::hasSevenDayLogin() {
    return std::ranges::any_of(activities().items(),
                               [](const Value& activity) { return activity["activityId"] == SevenDayLogin; });
}

int64_t HomeNews::getSevenDayLoginTime() {
    return session<Events>().sevenDayLogin.left();
}

bool HomeNews::isSevenDayGiftTaken() {
    const Value& login = ManagerData::getCacheData("getSevenData").data;
    return std::ranges::any_of(login["orders"].items(),
                               [&login](const Value& taken) { return taken == login["status"]; });
}

int64_t HomeNews::getOpeningEventTime() {
    return session<Events>().openingEvent.left();
}
