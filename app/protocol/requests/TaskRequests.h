#pragma once

#include "protocol/Request.h"

#include <vector>

/// Tasks, sign-ins, events and achievements.
namespace ManagerRequest {

void requestActivity(Listener<> listener, bool hasShade = true);
void requestRefreshVIP(Listener<> listener, bool hasShade = true);
void requestDayActivityAward(Listener<> listener, int64_t activityId);
void requestTaskAward(Listener<> listener, int64_t taskId);
void requestGetSign(Listener<Request&> listener);
void requestDoSign(Listener<Request&> listener);
void requestReSign(Listener<Request&> listener, int64_t day);
void requestGetActivityList(Listener<> listener, bool hasShade = true);
void requestGetActivityAward(Listener<Request&> listener, int64_t activityId, int64_t index);
void requestExchangeAward(Listener<> listener, int64_t festivalId, int64_t awardId);
void requestBuyChristmasGift(Listener<Request&> listener, int64_t id);
void requestChristmasData(Listener<Request&> listener);
void requestGet7DaysActivity(Listener<> listener, int64_t day);
void requestGet7DaysActivityDetail(Listener<> listener, int64_t day, bool mask = true);
void requestGet7DaysActivityReward(Listener<Request&> listener, int64_t id);
void requestGetVipAward(Listener<Request&> listener);
void requestGetAchievement(Listener<> listener, int64_t kind);
void requestGetAchievementReward(Listener<Request&> listener, int64_t id, int64_t index);
void requestGetAchievementSchedule(Listener<Request&> listener, const std::vector<int64_t>& types);
void requestGetAchievementFifth(Listener<Request&> listener, int64_t type);
void requestGetAchievementStatus(Listener<> listener);

} // namespace ManagerRequest
