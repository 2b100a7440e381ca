#pragma once

#include "engine/world/Geometry.h"
#include "engine/world/Ref.h"
#include "player/events/ServerActivityBO.h"

#include <string>

class Node;
class RichLabel;

/// What is said of an event and of each of its prizes, where one kind of event differs from another.
struct EventWords {
    using Prize = ServerActivityPrize;
    /// A line that is being written, with its colours: for plain words, for good news, and for what the player
    /// has reached, or not.
    struct Line {
        RichLabel* label;
        Color ink;
        Color good;
        Color reached;
    };

    /// A line beneath the banner.
    std::string (*about)(const ServerActivity&) = nullptr;
    /// How far the player is, above the button.
    std::string (*progress)(const ServerActivity&, const Prize&) = nullptr;
    /// What a tap does on a prize that isn't earned yet. Without it there is nothing to tap.
    void (*refuse)(const ServerActivity&) = nullptr;

    /// Heads a prize in a list.
    void (*title)(const Line&, const ServerActivity&, const Prize&) = nullptr;
    /// Instead, for prizes on cards: what stands at the card's head, and what lies on it.
    Ref<Node> (*heading)(const ServerActivity&, const Prize&) = nullptr;
    Ref<Node> (*picture)(const ServerActivity&, const Prize&) = nullptr;
    bool onCards() const { return picture != nullptr; }
    /// One card leads to the next.
    bool inTurn = false;
    /// The list opens at what can be claimed; else at its beginning.
    bool opensAtClaim = true;

    static const EventWords& of(int64_t activityId);
};
