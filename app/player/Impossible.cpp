#include "player/Impossible.h"

#include "protocol/requests/LordRequests.h"
#include "shell/Session.h"

#include <set>

namespace {

struct Reported {
    std::set<std::string> all;
};

} // namespace

void reportImpossible(const std::string& what) {
    if (session<Reported>().all.insert(what).second) ManagerRequest::requestSendClientMsg({}, what);
}
