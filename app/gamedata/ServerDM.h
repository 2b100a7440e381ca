#pragma once

#include "engine/services/Value.h"

#include <vector>

/// One game server of the list.
struct Zone {
    int64_t id = 0;
    std::string name; ///< a number and a name, with a blank between
    bool isNew = false;
    bool hot = false;
    bool stop = false; ///< closed
    std::string info;  ///< why it is closed
    std::string url;
};

/// The list of game servers, as it was fetched last. It belongs to no login.
namespace ServerDM {

/// {baseVersion, list}
void setData(const Value& list);
const std::vector<Zone>& getData();
/// Absent for a server that isn't there.
const Zone* getItem(int64_t id);
/// The ids of the servers that an account played on, the last one first, as the login tells them.
void setRecent(const Value& ids);
const std::vector<int64_t>& getRecent();
/// The oldest program that may play.
const std::string& getBaseVersion();

} // namespace ServerDM
