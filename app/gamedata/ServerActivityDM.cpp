#include "gamedata/ServerActivityDM.h"

#include <algorithm>
#include <iterator>

namespace {

const ServerActivityConfig pages[] = {
    {.id = 1, .name = "FundView", .banner = "recharge_prize"},
    {.id = 2, .name = "DailyRechargeActivityView", .banner = "recharge_day_bg_1"},
    {.id = 3, .name = "RechargeCountActivityView", .banner = "banner_recharge_total", .desc = 83},
    {.id = 5, .name = "ChongJiView", .banner = "chongji_bg_1"},
    {.id = 6, .name = "AccumulateLoginView", .banner = "banner_30_duanwu"},
    {.id = 7,
     .name = "ValentineDayView",
     .banner = "banner_7_duanwu",
     .cell = "cell_bg_6",
     .titleColor = {78, 196, 22},
     .badColor = {185, 0, 45},
     .okColor = {46, 122, 0}},
    {.id = 8, .name = "SpringFestivalActivityView", .banner = "christmas_desc_5"},
    {.id = 9, .name = "YearEndAwardActiviteView", .banner = "banner_score"},
    {.id = 10, .name = "SomeTaskActivityView", .banner = "christmas_desc_6"},
    {.id = 30, .name = "RechargeCountActivityView", .banner = "banner_6_duanwu", .desc = 83},
    {.id = 31, .name = "RechargeCountActivityView", .banner = "banner_recharge_total", .desc = 84},
};

} // namespace

const ServerActivityConfig* ServerActivityDM::getConfigById(int64_t activityId) {
    auto page = std::ranges::find(pages, activityId, &ServerActivityConfig::id);
    return page == std::end(pages) ? nullptr : page;
}
