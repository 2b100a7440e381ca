#include "home/News.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "kit/RedDot.h"
#include "player/HomeBO.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/HeroBO.h"
#include "player/shops/RecruitInfo.h"
#include "player/shops/ShopBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/SignInHelper.h"
#include "player/trials/ManorBO.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

/// What the town hears of. Houses whose own news come without an event look again at each of these.
const std::vector<std::string_view> TownEvents = {SignInCanReceiveEvent, MailCanReadEvent, ArenaRecordEvent,
                                                  FreeRecruitEvent,      PraiseFameEvent,  ManorReceiveEvent};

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
        {News::Manors, TownEvents, nullptr, ManorBO::hasManorCanReceive},
        {News::Trials, TownEvents, nullptr, [] { return !HomeBO::checkShiLianFightStatus().empty(); }},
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

bool isBlackMarketOpen() {
    return !ShopBO::getSlots(ShopType::Black).empty() ||
           session<Lord>().vip >= VipDM::firstWith("unlockBlackMarket");
}

} // namespace

void showNews(Node* on, News news, Vec2 inset) {
    auto source = std::ranges::find(sources(), news, &Source::news);
    auto show = [on, source, inset] { setRedDot(on, waits(*source), inset); };
    for (std::string_view event : source->events) NotificationData::bindUpdate(on, event, show);
    show();
}

void publishNews() {
    tell(SignInCanReceiveEvent, "can", SignInHelper::canSignToday());
    tell(EquipCanShenJiEvent, "can", EquipBO::haveAnyEquipCanUpgrade());
    tell(EquipCanShenJieEvent, "can", EquipBO::haveAnyEquipCanShenJie());
    tell(FreeRecruitEvent, "has", RecruitInfo::canRecruitFree());
    tell(HeroCanUpStarEvent, "can", HeroBO::haveAnyHeroCanUpStar());
    tell(HeroCanRecruitEvent, "can", HeroBO::anyHeroCanRecruit());
    tell(TaskCanReceiveEvent, "can", GetAllTask::hasShowListNeedReceive());
    tell(OpenMarketEvent, "open", isBlackMarketOpen());
    tell(AchievementReceiveEvent, "can", AchievementBO::haveAward());
}
