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
#include "protocol/ManagerData.h"
#include "shell/Countdown.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr int EventsOfTheHub = 2;
constexpr int SevenDayLogin = 4;
constexpr int GiftLetter = 13;

struct Source {
    News news;
    /// Any of these lights the dot by its field.
    std::vector<std::string_view> events;
    const char* field;
    /// Where more is needed than that.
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
        {News::Manors, {ManorReceiveEvent}, "has"},
    };
    return all;
}

bool waits(const Source& source) {
    bool told = std::ranges::any_of(source.events, [&source](std::string_view event) {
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

void readMails(Request& answer) {
    bool unread = false, gift = false;
    for (const Value& mail : answer.data["mails"].items()) {
        unread |= mail["state"].toInt() == 0;
        gift |= mail["type"] == GiftLetter;
    }
    if (gift) {
        session<Lord>().payGift = 1;
        NotificationData::notify(FirstRechargeData);
    }
    tell(MailCanReadEvent, "has", unread);
}

const Value& activities() {
    return ManagerData::getCacheData("getActivityInfo").data["activity"];
}

void readActivities(Request& answer) {
    for (const Value& activity : answer.data["activity"].items())
        if (activity["activityId"] == SevenDayLogin)
            session<Events>().sevenDayLogin.start((activity["remain"].toInt() + 999) / 1000);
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
    if (news == News::Trials) return setRedDot(on, !HomeBO::checkShiLianFightStatus().empty(), inset);
    auto source = std::ranges::find(sources(), news, &Source::news);
    auto show = [on, source, inset] { setRedDot(on, waits(*source), inset); };
    for (std::string_view event : source->events) NotificationData::bindUpdate(on, event, show);
    show();
}

void HomeNews::connect() {
    Request::onAnswer("getMails", readMails);
    Request::onAnswer("getActivityInfo", readActivities);
    Request::onAnswer("get7DaysActivity", [](Request& answer) {
        session<Events>().openingEvent.start(answer.data["awardCD"].toInt());
    });
    Request::onAnswer("fameRankTop", [](Request& answer) {
        if (LordDM::isOpen(MODULE_FRAME)) tell(PraiseFameEvent, "has", answer.data["praiseCount"].toInt() > 0);
    });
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
