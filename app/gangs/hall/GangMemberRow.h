#pragma once

#include "engine/world/Node.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// A member of the player's gang, with a gift of power to give or to take.
class GangMemberRow : public Node {
public:
    static constexpr double Height = 100;
    /// `changed` hears that a gift changed hands.
    GangMemberRow(Size size, const GangMember& member, Listener<> changed);

private:
    void addGift(const GangMember& member, Listener<> changed);
};

/// "成员", "长老" or "会长".
const std::string& officeName(int official);
/// "当天", or how many days ago.
std::string lastLoginText(int64_t days);
