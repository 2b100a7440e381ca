#pragma once

#include "engine/world/Event.h"
#include "engine/world/Ref.h"

#include <functional>

class Node;

/// To whom a listener belongs. It ends with its owner, so nobody has to unbind it.
class Owner {
public:
    /// Until the node leaves the scene; for one that never enters a scene, as long as it lives.
    Owner(Node* node);
    /// Until the next login begins.
    static Owner login();
    /// Until the program ends.
    static Owner program();

    /// False once it has gone.
    bool present() const;
    /// Runs `end` when the owner is over.
    void whenOver(std::function<void()> end) const;

private:
    enum class Kind { Node, Login, Program };
    explicit Owner(Kind kind)
        : kind_(kind) {}

    Kind kind_;
    Handle<Node> node_;
    int login_ = 0; ///< its number
};
