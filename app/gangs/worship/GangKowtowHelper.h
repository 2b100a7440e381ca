#pragma once

#include "engine/world/Node.h"
#include "player/gangs/Gang.h"

/// Rows of members who can be worshipped one by one.
namespace GangKowtowHelper {

/// Nothing for somebody without an id.
Ref<Node> createItemView(const GangMember& member);
/// What the row's button does.
void kowtowHandle(const GangMember& member);

} // namespace GangKowtowHelper
