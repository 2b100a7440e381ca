#include "gamedata/Formation.h"

#include "gamedata/Hero.h"

std::array<int64_t, 4> defaultLaneOrder(int64_t front, int64_t rear) {
    if (front == 0 || rear == 0) return {front + rear};
    // A hero who gathers energy leaves it to the other.
    constexpr int Gatherer = 1;
    bool frontGathers = heroKind(front).spacial == Gatherer, rearGathers = heroKind(rear).spacial == Gatherer;
    if (frontGathers == rearGathers) return {rear, front, rear, front};
    return {frontGathers ? rear : front};
}
