#pragma once

#include "engine/world/Geometry.h"

#include <cstdint>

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
