#pragma once

#include "engine/world/Node.h"

#include <string>

class Label;

/// The box that tells how power or vigor grows back, for as long as a finger rests on it. It follows the clock;
/// once there is enough, it says no more than that.
class ResourceTip : public Node {
public:
    static Ref<ResourceTip> power();
    static Ref<ResourceTip> vigor();

    struct Resource {
        bool (*isFull)();
        std::string (*lines)(bool full);
    };
    explicit ResourceTip(Resource resource);

private:
    void show();

    Resource resource_;
    bool full_ = false;
    Label* words_;
};
