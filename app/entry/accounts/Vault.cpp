#include "entry/accounts/Vault.h"

#include "engine/services/Cipher.h"
#include "engine/services/Files.h"

#include <fcntl.h>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <unistd.h>

namespace {

constexpr size_t KeySize = 32;
constexpr size_t NonceSize = 12;
constexpr size_t TagSize = 16;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

unsigned char* bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string random(size_t size) {
    std::string made(size, '\0');
    return RAND_bytes(bytes(made), static_cast<int>(size)) == 1 ? made : "";
}

/// The file is closed to others before the key is in it.
std::string makeKey(const std::string& path) {
    std::string key = random(KeySize);
    Files::remove(path);
    int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL, S_IRUSR | S_IWUSR);
    if (file < 0) return {};
    bool written = ::write(file, key.data(), key.size()) == static_cast<ssize_t>(KeySize);
    return ::close(file) == 0 && written ? key : "";
}

std::string key() {
    std::string path = Files::writableFolder() + "device.key";
    std::string kept = Files::read(path).value_or("");
    return kept.size() == KeySize ? kept : makeKey(path);
}

std::string fromHex(std::string_view hex) {
    auto digit = [](char each) { return each <= '9' ? each - '0' : each - 'a' + 10; };
    std::string raw;
    for (size_t i = 0; i + 1 < hex.size(); i += 2)
        raw += static_cast<char>(digit(hex[i]) << 4 | digit(hex[i + 1]));
    return raw;
}

} // namespace

std::string Vault::seal(std::string_view secret) {
    std::string key = ::key(), nonce = random(NonceSize), hidden(secret.size(), '\0'), tag(TagSize, '\0');
    if (key.empty() || nonce.empty()) return {};
    Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int length = 0;
    bool sealed =
        EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce)) == 1 &&
        EVP_EncryptUpdate(context.get(), bytes(hidden), &length, bytes(secret),
                          static_cast<int>(secret.size())) == 1 &&
        EVP_EncryptFinal_ex(context.get(), bytes(hidden) + length, &length) == 1 &&
        EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, TagSize, tag.data()) == 1;
    return sealed ? Cipher::toHex(nonce + tag + hidden) : "";
}

std::optional<std::string> Vault::open(std::string_view sealed) {
    std::string raw = fromHex(sealed), key = ::key();
    if (raw.size() < NonceSize + TagSize || key.empty()) return {};
    std::string nonce = raw.substr(0, NonceSize), tag = raw.substr(NonceSize, TagSize);
    std::string hidden = raw.substr(NonceSize + TagSize), secret(hidden.size(), '\0');
    Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int length = 0;
    bool opened =
        EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce)) == 1 &&
        EVP_DecryptUpdate(context.get(), bytes(secret), &length, bytes(hidden),
                          static_cast<int>(hidden.size())) == 1 &&
        EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, TagSize, tag.data()) == 1 &&
        EVP_DecryptFinal_ex(context.get(), bytes(secret) + length, &length) == 1;
    return opened ? std::optional(secret) : std::nullopt;
}
