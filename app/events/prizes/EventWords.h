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
    /// A line that is being written, with the colour that tells whether the player has got so far.
    struct Line {
        RichLabel* label;
        Color reached;
    };

    /// A line beneath the banner.
    std::string (*about)(const ServerActivity&) = nullptr;
    Color aboutColor = {};
    /// How far the player is, above the button.
    std::string (*progress)(const ServerActivity&, const Prize&) = nullptr;
    /// What a tap does on a prize that isn't earned yet. Without it there is nothing to tap.
    void (*refuse)(const ServerActivity&) = nullptr;
    /// The list opens at what can be claimed; else at its beginning.
    bool opensAtClaim = false;

    /// Heads a prize in a list.
    void (*title)(const Line&, const ServerActivity&, const Prize&) = nullptr;
    /// And how its things are shown: "x 20".
    double iconScale = 0.6;
    const char* times = "x ";
    Color (*countColor)(const Prize&, const Award&) = nullptr;

    /// Instead, for prizes on cards: what stands at the card's head, and what lies on it.
    Ref<Node> (*heading)(const ServerActivity&, const Prize&) = nullptr;
    Ref<Node> (*picture)(const ServerActivity&, const Prize&) = nullptr;
    bool onCards() const { return picture != nullptr; }
    /// One card leads to the next.
    bool inTurn = false;
    /// A tap on a card tells what its gift holds.
    bool tellsOfGifts = false;

    static const EventWords& of(int64_t activityId);
};
