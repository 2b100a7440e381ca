#pragma once

#include "engine/world/Geometry.h"

#include <cstdint>

/// Events that the game knows by name; the server may run others.
enum ServerActivityId : int {
    ACTIVITY_ID_FUND = 1,
    ACTIVITY_ID_RECHARGE_DAILY = 2,
    ACTIVITY_ID_RECHARGE_TOTAL = 3,
    ACTIVITY_ID_SEVEN_LOGIN = 4,
    ACTIVITY_ID_LEVEL = 5,
    ACTIVITY_ID_LOGINS = 6,
    ACTIVITY_ID_TOKENS = 7, ///< collected, and exchanged for prizes
    ACTIVITY_ID_CORNUCOPIA = 8,
    ACTIVITY_ID_SCORE = 9,
    ACTIVITY_ID_CHAPTERS = 10,
    ACTIVITY_ID_RECHARGE_FESTIVAL = 30,
    ACTIVITY_ID_RECHARGE_TOTAL_V6 = 31,
    ACTIVITY_ID_FIRST_RECHARGE = 992388, ///< the gift for the first payment; the server doesn't list it
};

/// How the events screen shows an event.
struct ServerActivityConfig {
    int64_t id = 0;
    const char* name = "";   ///< the page that shows it
    const char* banner = ""; ///< "activity/" + banner + ".png" among the common pictures
    int desc = 0;            ///< the line under it, of `ActivityText`; 0: none
    const char* cell = "";   ///< the picture behind each prize, as for the banner
    Color titleColor = {};
    Color badColor = {}; ///< of a prize that can't be taken yet
    Color okColor = {};
};

/// The events that the server may run.
namespace ServerActivityDM {

/// Nothing for an event that has no page.
const ServerActivityConfig* getConfigById(int64_t activityId);

} // namespace ServerActivityDM
