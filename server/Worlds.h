#pragma once

#include "server/World.h"

#include <map>
#include <string>

/// The lords' worlds, one for each account and zone.
class Worlds {
public:
    /// Each has a file there, and everything here throws `RecordStore::Error` while it can't be read or
    /// written; without a folder they end with the program.
    explicit Worlds(std::string folder = {})
        : folder_(std::move(folder)) {}

    World& at(const std::string& account, int64_t zone);
    /// To be called before anybody is told of a change. When the disk refuses, the world is what it was before.
    void keep(const std::string& account, int64_t zone);
    /// Gives up a world whose file somebody else has written, so that it is read anew. True when it did.
    bool yield(const std::string& account, int64_t zone);

private:
    using Place = std::pair<std::string, int64_t>;
    std::string file(const Place& place) const;

    std::string folder_;
    std::map<Place, World> worlds_;
};
