#include "tests/player/RandomDay.h"

#include <iostream>

void RandomDay::live(const Deed& deed) {
    SCOPED_TRACE(std::to_string(++done_) + " " + deed.name);
    deed.act();
    finish();
    if (HasFailure()) std::cout << server.asked.back().json() << " " << story << "\n";
    story.clear();
}

void RandomDay::finish() {
    settle();
    expectInSync();
}
