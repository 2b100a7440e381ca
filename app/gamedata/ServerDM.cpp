#include "gamedata/ServerDM.h"

#include <algorithm>

namespace {

struct Servers {
    std::vector<Zone> zones;
    std::string baseVersion;
    std::vector<int64_t> recent;
};

Servers& servers() {
    static Servers all;
    return all;
}

} // namespace

void ServerDM::setData(const Value& list) {
    servers().baseVersion = list["baseVersion"].toText();
    servers().zones.clear();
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

void ServerDM::setRecent(const Value& ids) {
    servers().recent.clear();
    for (const Value& id : ids.items()) servers().recent.push_back(id.toInt());
}

const std::vector<int64_t>& ServerDM::getRecent() {
    return servers().recent;
}

const std::string& ServerDM::getBaseVersion() {
    return servers().baseVersion;
}
