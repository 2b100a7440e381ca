#pragma once

#include "engine/world/Geometry.h"

class Node;

/// "军团成员数量: 7/50人", always as it is.
void addMemberCount(Node* on, Vec2 at);
