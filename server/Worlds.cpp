#include "server/Worlds.h"

#include "server/Shelf.h"

World& Worlds::at(const std::string& account, int64_t zone) {
    Place place(account, zone);
    auto known = worlds_.find(place);
    if (known != worlds_.end()) return known->second;
    return worlds_.emplace(place, folder_.empty() ? World() : World(Shelf::take(file(place)))).first->second;
}

bool Worlds::keep(const std::string& account, int64_t zone) {
    Place place(account, zone);
    if (folder_.empty() || Shelf::put(file(place), at(account, zone).state())) return true;
    worlds_.erase(place);
    return false;
}

std::string Worlds::file(const Place& place) const {
    return folder_ + place.first + "-" + std::to_string(place.second) + ".json";
}
