#include "gamedata/ServerActivityDM.h"

#include <algorithm>
#include <iterator>

namespace {

const ServerActivityConfig pages[] = {
    {.id = ACTIVITY_ID_FUND, .name = "FundView", .banner = "recharge_prize"},
    {.id = ACTIVITY_ID_RECHARGE_DAILY, .name = "DailyRechargeActivityView", .banner = "recharge_day_bg_1"},
    {.id = ACTIVITY_ID_RECHARGE_TOTAL,
     .name = "RechargeCountActivityView",
     .banner = "banner_recharge_total",
     .desc = 83},
    {.id = ACTIVITY_ID_LEVEL, .name = "ChongJiView", .banner = "chongji_bg_1"},
    {.id = ACTIVITY_ID_LOGINS, .name = "AccumulateLoginView", .banner = "banner_30_duanwu"},
    {.id = ACTIVITY_ID_TOKENS,
     .name = "ValentineDayView",
     .banner = "banner_7_duanwu",
     .cell = "cell_bg_6",
     .titleColor = {78, 196, 22},
     .badColor = {185, 0, 45},
     .okColor = {46, 122, 0}},
    {.id = ACTIVITY_ID_CORNUCOPIA, .name = "SpringFestivalActivityView", .banner = "christmas_desc_5"},
    {.id = ACTIVITY_ID_SCORE, .name = "YearEndAwardActiviteView", .banner = "banner_score"},
    {.id = ACTIVITY_ID_CHAPTERS, .name = "SomeTaskActivityView", .banner = "christmas_desc_6"},
    {.id = ACTIVITY_ID_RECHARGE_FESTIVAL,
     .name = "RechargeCountActivityView",
     .banner = "banner_6_duanwu",
     .desc = 83},
    {.id = ACTIVITY_ID_RECHARGE_TOTAL_V6,
     .name = "RechargeCountActivityView",
     .banner = "banner_recharge_total",
     .desc = 84},
};

} // namespace

const ServerActivityConfig* ServerActivityDM::getConfigById(int64_t activityId) {
    auto page = std::ranges::find(pages, activityId, &ServerActivityConfig::id);
    return page == std::end(pages) ? nullptr : page;
}
