#include "engine/services/Cipher.h"

#include <array>
#include <cstdint>
#include <openssl/evp.h>
#include <vector>

namespace {

using Words = std::vector<uint32_t>;

/// Bytes as little-endian words; the last one is filled up with zeros.
Words toWords(std::string_view bytes) {
    Words words((bytes.size() + 3) / 4);
    for (size_t i = 0; i < bytes.size(); ++i)
        words[i / 4] |= static_cast<uint32_t>(static_cast<uint8_t>(bytes[i])) << (i % 4 * 8);
    return words;
}

std::string toBytes(const Words& words) {
    std::string bytes(words.size() * 4, '\0');
    for (size_t i = 0; i < bytes.size(); ++i) bytes[i] = static_cast<char>(words[i / 4] >> (i % 4 * 8));
    return bytes;
}

Words keyWords(std::string_view key) {
    Words words = toWords(key.substr(0, 16));
    words.resize(4);
    return words;
}

constexpr uint32_t Delta = 0x9E3779B9;

uint32_t mix(const Words& key, uint32_t sum, uint32_t before, uint32_t after, size_t place) {
    return (((before >> 5) ^ (after << 2)) + ((after >> 3) ^ (before << 4))) ^
           ((sum ^ after) + (key[(place & 3) ^ (sum >> 2 & 3)] ^ before));
}

uint32_t rounds(const Words& words) {
    return 6 + 52 / static_cast<uint32_t>(words.size());
}

} // namespace

std::string Cipher::encrypt(std::string_view plain, std::string_view keyText) {
    if (plain.empty()) return {};
    Words words = toWords(plain), key = keyWords(keyText);
    words.push_back(static_cast<uint32_t>(plain.size()));
    size_t count = words.size();
    uint32_t sum = 0, before = words.back();
    for (uint32_t round = rounds(words); round > 0; --round) {
        sum += Delta;
        for (size_t i = 0; i < count; ++i)
            before = words[i] += mix(key, sum, before, words[(i + 1) % count], i);
    }
    return toBytes(words);
}

std::optional<std::string> Cipher::decrypt(std::string_view bytes, std::string_view keyText) {
    if (bytes.empty()) return std::string();
    if (bytes.size() % 4 != 0 || bytes.size() < 8) return {};
    Words words = toWords(bytes), key = keyWords(keyText);
    size_t count = words.size();
    uint32_t after = words.front();
    for (uint32_t sum = rounds(words) * Delta; sum != 0; sum -= Delta)
        for (size_t i = count; i-- > 0;)
            after = words[i] -= mix(key, sum, words[(i + count - 1) % count], after, i);
    size_t size = words.back();
    if (size > bytes.size() - 4 || size + 3 < bytes.size() - 4) return {};
    return toBytes(words).substr(0, size);
}

std::string Cipher::toHex(std::string_view bytes, const char* digits) {
    std::string hex;
    hex.reserve(bytes.size() * 2);
    for (unsigned char byte : bytes) {
        hex += digits[byte >> 4];
        hex += digits[byte & 15];
    }
    return hex;
}

std::string Cipher::md5(std::string_view bytes) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, EVP_md5(), nullptr);
    return toHex({reinterpret_cast<const char*>(digest.data()), size});
}
