#pragma once

#include "engine/world/Geometry.h"

#include <functional>

class Armature;
class Node;

/// An effect of the interface: its own name, its skeleton file and, where several share one, the atlas.
struct EffectName {
    const char* name;
    const char* skeleton;
    const char* atlas = "";
};

/// Plays an effect once, over everything else on a node, then takes it away and calls. One that still plays
/// there suffices, unless its end is waited for: what is held or tapped fast would vanish under a pile of
/// lights.
Armature* playEffect(Node* on, Vec2 at, const EffectName& effect, std::function<void()> ended = {});
/// Keeps an effect running on a node.
Armature* addLoop(Node* on, Vec2 at, const EffectName& effect);

/// The light round a button that calls for a tap.
inline constexpr EffectName ButtonGlow = {"SJ_anniu_mc", "ui_suit_upgrade_button", "ui_suit_upgrade"};

/// Lets a node fade as a whole, with all that stands on it now.
void fadeTogether(Node* node);
