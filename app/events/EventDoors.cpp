#include "events/EventDoors.h"

#include "events/ActivityLoginDaysView.h"
#include "events/FirstRechargeActivityView.h"
#include "events/WonderfulActivityView.h"
#include "events/YearEndAwardActiviteView.h"
#include "events/christmas/ChristmasActivityView.h"
#include "events/plans/FundView.h"
#include "events/plans/SpringFestivalActivityView.h"
#include "events/prizes/PrizePage.h"
#include "shell/Doors.h"

using Doors::maker;

void setEventDoors() {
    Doors::set("WonderfulActivityView", maker<WonderfulActivityView>());
    // Its pages; a page that serves several events is told which.
    for (const char* page : {"DailyRechargeActivityView", "RechargeCountActivityView", "ChongJiView",
                             "AccumulateLoginView", "ValentineDayView", "SomeTaskActivityView"})
        Doors::set(page, [](const Value& activityId, const Doors::Answer&) {
            return Ref<Node>(make<PrizePage>(activityId.toInt()));
        });
    Doors::set("FundView", maker<FundView>());
    Doors::set("SpringFestivalActivityView", maker<SpringFestivalActivityView>());
    Doors::set("YearEndAwardActiviteView", maker<YearEndAwardActiviteView>());

    Doors::set("ActivityLoginDaysView", maker<ActivityLoginDaysView>());
    Doors::set("FirstRechargeActivityView", maker<FirstRechargeActivityView>());
    Doors::set("ChristmasActivityView", maker<ChristmasActivityView>());
}
