/*
 * Encrypts and decrypts bytes and text with AES in CBC mode through OpenSSL. The constructor turns
 * a password and a salt into a key and an initialisation vector; the string and Base64 methods are
 * wrappers that end in the byte methods, which pass both values on. Encryption and decryption
 * share one function and differ in a flag. Data can only be read back with the password and salt
 * it was written with.
 */
#include "storage/files/CryptoProvider.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace quillora::crypto {

namespace {

constexpr std::size_t keySize = 32, ivSize = 16, blockSize = 16, smallestSalt = 8;
constexpr int iterations = 1000;

const unsigned char* raw(std::span<const std::byte> bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}
unsigned char* raw(Bytes& bytes) {
    return reinterpret_cast<unsigned char*>(bytes.data());
}

void requireSome(std::span<const std::byte> bytes) {
    if (bytes.empty()) throw std::invalid_argument("There is nothing to encrypt or decrypt");
}

// The length of the key alone picks the variant; the 32 bytes that the constructor derives select
// AES-256.
const EVP_CIPHER* cipherFor(std::span<const std::byte> key) {
    switch (key.size()) {
        case 16:
            return EVP_aes_128_cbc();
        case 24:
            return EVP_aes_192_cbc();
        case 32:
            return EVP_aes_256_cbc();
        default:
            throw std::invalid_argument("A key has 16, 24 or 32 bytes");
    }
}

Bytes transform(std::span<const std::byte> data, std::span<const std::byte> key, std::span<const std::byte> iv,
                bool encrypt) {
    // OpenSSL receives a bare pointer and reads 16 bytes from it, so the length has to be checked
    // here.
    if (iv.size() != ivSize) throw std::invalid_argument("The initialisation vector has 16 bytes");
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes. 20 bytes become 32: the update writes 16, the final step another
    // 16 behind them, and the buffer of 36 is cut to fit.
    Bytes out(data.size() + blockSize);
    int size = 0, last = 0;
    const bool isGood = EVP_CipherInit_ex(cipher.get(), cipherFor(key), nullptr, raw(key), raw(iv), encrypt) &&
                        EVP_CipherUpdate(cipher.get(), raw(out), &size, raw(data), static_cast<int>(data.size())) &&
                        EVP_CipherFinal_ex(cipher.get(), raw(out) + size, &last);
    if (!isGood) throw std::runtime_error("The data was not encrypted with this password, or is damaged");
    out.resize(static_cast<std::size_t>(size + last));
    return out;
}

std::string toBase64(std::span<const std::byte> bytes) {
    // `EVP_EncodeBlock` also writes a terminating null, hence the extra 1. For 5 bytes that is 2 *
    // 4 + 1 = 9, and the returned length of 8 cuts it off again.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), raw(bytes), static_cast<int>(bytes.size()))));
    return text;
}

Bytes fromBase64(std::string_view text) {
    Bytes bytes(text.size() / 4 * 3);
    const int size =
        EVP_DecodeBlock(raw(bytes), reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    if (size < 0 || text.size() % 4 != 0) throw std::invalid_argument("The text is not Base64");
    // The decoder counts padding as zero bytes. 8 characters ending in one "=" decode to 6 bytes,
    // of which 5 are data.
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with("=");
    bytes.resize(static_cast<std::size_t>(size) - padding);
    return bytes;
}

}  // namespace

// Derivation is deterministic: the same password and salt give the same 48 bytes, the first 32 for
// the key and the other 16 for the vector. That is how a second instance can read what the first
// one wrote.
CryptoProviderBase::CryptoProviderBase(std::string_view password, std::span<const std::byte> salt) {
    if (password.empty()) throw std::invalid_argument("null or empty password");
    if (salt.empty()) throw std::invalid_argument("null or empty salt");
    if (salt.size() < smallestSalt) throw std::invalid_argument("The salt is shorter than 8 bytes");
    Bytes derived(keySize + ivSize);
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), raw(salt),
                                static_cast<int>(salt.size()), iterations, static_cast<int>(derived.size()),
                                raw(derived)))
        throw std::runtime_error("The key can't be derived");
    _keyBytes.assign(derived.begin(), derived.begin() + keySize);
    _iv.assign(derived.begin() + keySize, derived.end());
}

std::span<const std::byte> CryptoProviderBase::DefaultSalt() {
    // Static, so the returned span stays valid; its 13 bytes satisfy the minimum of 8.
    static constexpr unsigned char salt[] = {0x9d, 0x41, 0xe7, 0x2c, 0x58, 0xb3, 0x06,
                                             0xfa, 0x6f, 0x13, 0xc4, 0x8a, 0x35};
    return std::as_bytes(std::span(salt));
}

// The bytes begin as zero and each is drawn until it isn't, so the salt contains no zero byte. A
// length below 8 gives a salt that the constructor rejects.
Bytes CryptoProviderBase::GetSalt(std::uint8_t length) {
    Bytes salt(length);
    for (std::byte& byte : salt)
        while (byte == std::byte{0})
            if (RAND_bytes(reinterpret_cast<unsigned char*>(&byte), 1) != 1)
                throw std::runtime_error("No random bytes are to be had");
    return salt;
}

Bytes CryptoProviderBase::EncryptString(std::string_view str) const {
    return EncryptBytes(std::as_bytes(std::span(str)));
}

Bytes CryptoProviderBase::EncryptBytes(std::span<const std::byte> clearBytes) const {
    requireSome(clearBytes);
    return Encrypt(clearBytes, _keyBytes, _iv);
}

std::string CryptoProviderBase::DecryptString(std::span<const std::byte> cipherBytes) const {
    const Bytes text = DecryptBytes(cipherBytes);
    // The size is passed along, so zero bytes inside the text don't cut it short.
    return {reinterpret_cast<const char*>(text.data()), text.size()};
}

Bytes CryptoProviderBase::DecryptBytes(std::span<const std::byte> cipherBytes) const {
    requireSome(cipherBytes);
    return Decrypt(cipherBytes, _keyBytes, _iv);
}

std::string CryptoProviderBase::GetEncryptedString(std::string_view clearString) const {
    return toBase64(EncryptString(clearString));
}
// Undoes the two steps in reverse order. An empty text decodes to no bytes, and `DecryptBytes`
// then throws.
std::string CryptoProviderBase::GetDecryptedString(std::string_view cipherString) const {
    return DecryptString(fromBase64(cipherString));
}

// Here the caller brings the key and the vector, so nothing is derived, and keys of 16 or 24 bytes
// work as well.
Bytes AesCryptoProvider::EncryptBytes(std::span<const std::byte> clearData, std::span<const std::byte> key,
                                      std::span<const std::byte> iv) {
    return transform(clearData, key, iv, true);
}
Bytes AesCryptoProvider::DecryptBytes(std::span<const std::byte> cipherData, std::span<const std::byte> key,
                                      std::span<const std::byte> iv) {
    return transform(cipherData, key, iv, false);
}

}  // namespace quillora::crypto
