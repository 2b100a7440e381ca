#pragma once

#include "server/World.h"

/// Kinds of mail whose words the client knows, as their table numbers them.
enum class MailKind : int {
    ArenaPaid = 1,
    GuardsPaid = 4,
    GangLeft = 5,
    MineExhausted = 6,
    CodeRedeemed = 7,
    Gift = 8,
    MineLost = 16,
    BossBeaten = 22,
};
/// An unread one of today.
Value newMail(const Value& key, MailKind kind);
/// Puts one into the lord's box, with what its words need. It can be given an earlier date.
Value sendMail(World& world, MailKind kind, const Value& awards, const Value& param = {});
