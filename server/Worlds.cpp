#include "server/Worlds.h"

#include "server/RecordStore.h"

World& Worlds::at(const std::string& account, int64_t zone) {
    Place place(account, zone);
    auto known = worlds_.find(place);
    if (known != worlds_.end()) return known->second;
    return worlds_.emplace(place, folder_.empty() ? World() : World(RecordStore::load(file(place))))
        .first->second;
}

void Worlds::keep(const std::string& account, int64_t zone) {
    auto world = worlds_.find({account, zone});
    if (folder_.empty() || world == worlds_.end() || !world->second.hasLord) return;
    try {
        RecordStore::save(file(world->first), world->second.state());
    } catch (const RecordStore::Error&) {
        worlds_.erase(world);
        throw;
    }
}

bool Worlds::yield(const std::string& account, int64_t zone) {
    auto world = worlds_.find({account, zone});
    if (folder_.empty() || world == worlds_.end() || !RecordStore::wasReplaced(file(world->first)))
        return false;
    worlds_.erase(world);
    return true;
}

std::string Worlds::file(const Place& place) const {
    return folder_ + place.first + "-" + std::to_string(place.second) + ".json";
}
