#include "player/campaign/TowerBO.h"

#include "protocol/Request.h"
#include "shell/Session.h"

namespace {

struct Run {
    bool fought = false; ///< today
};

} // namespace

void TowerBO::connect() {
    Request::onAnswer("towerRecord",
                      [](Request& answer) { session<Run>().fought = answer.data["fight"].toInt() != 0; });
}

bool TowerBO::hasFight() {
    return session<Run>().fought;
}
