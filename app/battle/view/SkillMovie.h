#pragma once

#include "engine/world/Ref.h"

#include <functional>
#include <string>

class Armature;
class Node;

/// Figures and effects that run through their movements by themselves: what goes before the blow, the blow,
/// what is left of it.
namespace SkillMovie {

inline constexpr const char* HeroFolder = "image/animation/hero/";
inline constexpr const char* SkillFolder = "image/animation/skill/";
inline constexpr const char* BuffFolder = "image/animation/buff/";
inline constexpr const char* EffectFolder = "image/animation/effect/";
inline constexpr const char* WeaponFolder = "image/animation/sb/";

/// Runs once and goes. Nothing when there is no such effect.
Ref<Armature> once(const std::string& name, const std::string& folder, double speed = 1);
/// Runs once and holds its last frame, until somebody removes it.
Ref<Armature> held(const std::string& name, const std::string& folder, double speed = 1);
/// Plays one movement over and over.
Ref<Armature> looping(const std::string& name, const std::string& folder, const char* movement = "start");

/// Reads one ahead of its time, so that it won't hold up a frame when it is due.
void prepare(const std::string& name, const std::string& folder);

/// Everything beneath a node and itself stands still, or goes on.
void setPaused(Node* node, bool paused);

} // namespace SkillMovie
