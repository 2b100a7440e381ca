#pragma once

#include <string>

/// What nobody may guess or read.
namespace Secrets {

/// 32 hexadecimal digits.
std::string random();
/// A password as it may lie in a file: nothing short of trying every password leads back to it.
std::string hash(const std::string& password, const std::string& salt);
/// Proves that a text was written by somebody who has the key.
std::string sign(const std::string& text, const std::string& key);

} // namespace Secrets
