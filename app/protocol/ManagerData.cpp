/*
 * Keeps the latest answered request of each name in a map held by the session; `keep` replaces
 * entries, `getCacheData` reads them or adds an empty one.
 */
#include "protocol/ManagerData.h"

#include "shell/Session.h"

#include <map>

namespace {

struct Answers {
    std::map<std::string, std::shared_ptr<Request>, std::less<>> byName;
};

} // namespace

Request& ManagerData::getCacheData(std::string_view name) {
    auto& byName = session<Answers>().byName;
    auto found = byName.find(name);
    if (found == byName.end()) found = byName.emplace(name, std::make_shared<Request>(name)).first;
    return *found->second;
}

std::shared_ptr<Request> ManagerData::keep(Request request) {
    // The stored request would otherwise hold on to whatever its callback captured.
    request.listener = {};
    auto answered = std::make_shared<Request>(std::move(request));
    return session<Answers>().byName[answered->name()] = answered;
}
