#include "engine/world/Ref.h"

#include <algorithm>
#include <vector>

/// What handles hold on to: it outlives the object and knows whether that is still there.
struct RefCounted::Life {
    RefCounted* object;
    int32_t holders = 1;
};

namespace {

/// Never destroyed, since objects may be let go until the very end of the program.
std::vector<RefCounted*>& asideList() {
    static auto& list = *new std::vector<RefCounted*>;
    return list;
}

} // namespace

RefCounted::~RefCounted() {
    // A constructor that threw after something had owned the object for a moment.
    if (putAside_) std::erase(asideList(), this);
    if (!life_) return;
    life_->object = nullptr;
    release(life_);
}

void RefCounted::putAside() {
    putAside_ = true;
    asideList().push_back(this);
}

void RefCounted::freeReleased() {
    while (!asideList().empty()) {
        for (RefCounted* object : std::exchange(asideList(), {})) {
            object->putAside_ = false;
            if (object->owners_ > 0) continue;
            // Handles read empty from here on, and owners that its destructor makes don't put it aside again.
            if (object->life_) object->life_->object = nullptr;
            object->owners_ = 1;
            delete object;
        }
    }
}

RefCounted::Life* RefCounted::life() {
    if (!life_) life_ = new Life{this};
    return life_;
}

void RefCounted::retain(Life* life) {
    if (life) ++life->holders;
}

void RefCounted::release(Life* life) {
    if (life && --life->holders == 0) delete life;
}

RefCounted* RefCounted::object(const Life* life) {
    return life ? life->object : nullptr;
}
