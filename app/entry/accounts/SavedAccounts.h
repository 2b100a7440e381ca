#pragma once

#include "engine/services/Value.h"

#include <string>
#include <vector>

/// The accounts that logged in on this device, the last one first. Each is the record that was sent: {plat,
/// accountId, passwd, version, baseVersion, deviceNo}, or with the channel's {sid}. What is secret in it is
/// sealed in the file.
namespace SavedAccounts {

/// Reads the file.
const std::vector<Value>& load();
const std::vector<Value>& all();
/// Puts an account first, in place of an earlier record of it.
void save(const Value& account);
void remove(const Value& accountId);
/// Empties the file; what was loaded stays until it is loaded again.
void clearFile();

} // namespace SavedAccounts
