#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The cipher and the digest that client and servers share.
namespace Cipher {

/// XXTEA. The key is a text of up to 16 bytes.
std::string encrypt(std::string_view plain, std::string_view key);
/// Nothing when the bytes weren't made by `encrypt` with this key.
std::optional<std::string> decrypt(std::string_view bytes, std::string_view key);

/// Two hexadecimal digits for each byte.
std::string toHex(std::string_view bytes, const char* digits = "0123456789abcdef");
/// MD5 as 32 such digits.
std::string md5(std::string_view bytes);

} // namespace Cipher
