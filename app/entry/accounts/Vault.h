#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Keeps secrets on this device: what it seals, nobody else can read, and only this device opens it again.
///
/// The key is random, made at the first use, and lies in a file that only its owner may read.
namespace Vault {

/// As hexadecimal digits; empty when there can be no key.
std::string seal(std::string_view secret);
/// Nothing for what was sealed elsewhere, or was changed since.
std::optional<std::string> open(std::string_view sealed);

} // namespace Vault
