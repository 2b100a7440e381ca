#include "gamedata/ServerDM.h"

#include <algorithm>

namespace {

struct Servers {
    std::vector<Zone> zones;
    std::string baseVersion;
};

Servers& servers() {
    static Servers all;
    return all;
}

} // namespace

void ServerDM::setData(const Value& list) {
    servers() = {.zones = {}, .baseVersion = list["baseVersion"].toText()};
    for (const Value& zone : list["list"].items())
        servers().zones.push_back({.id = zone["id"].toInt(),
                                   .name = zone["name"].toText(),
                                   .isNew = zone["new"] == 1,
                                   .hot = zone["hot"] == 1,
                                   .stop = zone["stop"] == 1,
                                   .info = zone["info"].toText(),
                                   .url = zone["url"].toText()});
}

const std::vector<Zone>& ServerDM::getData() {
    return servers().zones;
}

const Zone* ServerDM::getItem(int64_t id) {
    const auto& zones = servers().zones;
    auto found = std::find_if(zones.begin(), zones.end(), [id](const Zone& zone) { return zone.id == id; });
    return found == zones.end() ? nullptr : &*found;
}

const std::string& ServerDM::getBaseVersion() {
    return servers().baseVersion;
}
