#include "tests/support/Exchanges.h"

#include "engine/services/Http.h"
#include "engine/world/Loop.h"

void finishExchanges() {
    while (Http::pending() > 0) {
        Loop::awaitPost(1);
        Loop::step();
    }
}
