#pragma once

#include "engine/world/Node.h"

#include <string>

class Label;

/// The box that tells how power or vigor grows back, for as long as a finger rests on it. It follows the clock.
class ResourceTip : public Node {
public:
    static Ref<ResourceTip> power();
    static Ref<ResourceTip> vigor();

    /// The lines as they read now.
    explicit ResourceTip(std::string (*lines)());

private:
    Label* words_;
};
