#include "server/Secrets.h"

#include "engine/services/Cipher.h"

#include <array>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace {

template<size_t Size>
std::string toHex(const std::array<unsigned char, Size>& bytes) {
    return Cipher::toHex({reinterpret_cast<const char*>(bytes.data()), Size});
}

} // namespace

std::string Secrets::random() {
    std::array<unsigned char, 16> bytes{};
    if (RAND_bytes(bytes.data(), bytes.size()) != 1) throw std::runtime_error("There are no random numbers");
    return toHex(bytes);
}

std::string Secrets::hash(const std::string& password, const std::string& salt) {
    // 16 MB and some hundredths of a second for each try.
    constexpr uint64_t Work = 16384, BlockSize = 8, Lanes = 1, MostMemory = 64 << 20;
    std::array<unsigned char, 32> key{};
    if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                       salt.size(), Work, BlockSize, Lanes, MostMemory, key.data(), key.size()) != 1)
        throw std::runtime_error("The password can't be hashed");
    return toHex(key);
}

std::string Secrets::sign(const std::string& text, const std::string& key) {
    std::array<unsigned char, 32> signature{};
    if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
              reinterpret_cast<const unsigned char*>(text.data()), text.size(), signature.data(), nullptr))
        throw std::runtime_error("Nothing can be signed");
    return toHex(signature);
}
