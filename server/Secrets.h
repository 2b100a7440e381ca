#pragma once

#include <string>

/// What nobody may guess or read.
namespace Secrets {

/// 32 hexadecimal digits.
std::string random();
/// A password as it may lie in a file: nothing short of trying every password leads back to it.
std::string hash(const std::string& password, const std::string& salt);

} // namespace Secrets
