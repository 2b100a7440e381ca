#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/SkillDM.h"

#include <functional>
#include <string>

// What the dialogs that celebrate equipment share: what has changed on the left, a skill on the right.

inline constexpr Size ResultBoard = {878, 496};

enum class ResultBox { Left, Right };
Node* addResultBox(Node* board, ResultBox which);
/// Two pictures with an arrow between them.
void addChange(Node* box, Ref<Node> before, Ref<Node> now);
void addSkill(Node* box, const Skill* skill, const std::string& words, double fontSize);
void addOkButton(Node* board, std::function<void()> pressed);
