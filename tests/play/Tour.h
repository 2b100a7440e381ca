#pragma once

#include "tests/play/Play.h"

#include "engine/world/Node.h"

#include <string>
#include <vector>

/// A lord who is far enough for everything, in a town where all doors are open:
///
///     enterTown();
///     for (const std::string& door : doors()) {
///         if (!open(door)) continue;
///         ...
///         if (!goHome()) enterTown();
///     }
class Tour : public Play {
protected:
    void wait(double seconds);
    void enterTown();
    /// All but those that end something, or are about something that must be named.
    static std::vector<std::string> doors();
    /// Nothing where neither a screen nor a dialog lies behind.
    Node* open(const std::string& door, const Value& data = {});
    /// False when the way led out of the town.
    bool goHome();
    void closeDialogs();
    /// Until everything of the new day is there.
    void sleepUntilMorning();

    /// What can be seen of a kind, at any depth.
    template<class T>
    static std::vector<Ref<T>> all(Node* above) {
        std::vector<Ref<T>> found;
        if (!above->visible()) return found;
        if (auto* wanted = dynamic_cast<T*>(above)) found.push_back(wanted);
        for (const Ref<Node>& child : std::vector(above->children()))
            for (const Ref<T>& each : all<T>(child.get())) found.push_back(each);
        return found;
    }

private:
    bool entered_ = false;
};
