#pragma once

#include "engine/pictures/ColoredText.h"
#include "engine/world/Node.h"
#include "gamedata/battle/SkillDM.h"
#include "shell/Global.h"

#include <functional>
#include <vector>

// What the dialogs that celebrate equipment share: what has changed on the left, a skill on the right.

inline constexpr Size ResultBoard = {878, 496};

enum class ResultBox { Left, Right };
Node* addResultBox(Node* board, ResultBox which);
/// Two pictures with an arrow between them.
void addChange(Node* box, Ref<Node> before, Ref<Node> now);
/// Words of several colours in the middle of a box.
void addLine(Node* box, double y, const std::vector<ColoredText>& parts, double fontSize = FONTS_SIZE_SMALL);
/// Its picture; nothing without one.
void addSkill(Node* box, const Skill* skill);
void addOkButton(Node* board, std::function<void()> pressed);
