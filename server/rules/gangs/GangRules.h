#pragma once

#include "server/rules/Rules.h"

/// Founding, joining and governing a gang.
RuleTable gangRules();

/// The lord becomes a plain member.
void joinGang(World& world, const Value& partyId, int64_t time);
/// An applicant becomes one.
void acceptApplicant(World& world, const Value& applicant, int64_t time);
