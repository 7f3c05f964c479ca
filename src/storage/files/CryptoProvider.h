#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "storage/Bytes.h"

namespace quillora::crypto {

/// Makes texts and bytes unreadable to others, and readable again. Any thread may use it.
class ICryptoProvider {
public:
    virtual ~ICryptoProvider() = default;
    virtual Bytes EncryptString(std::string_view str) const = 0;
    virtual Bytes EncryptBytes(std::span<const std::byte> clearBytes) const = 0;
    virtual std::string DecryptString(std::span<const std::byte> cipherBytes) const = 0;
    virtual Bytes DecryptBytes(std::span<const std::byte> cipherBytes) const = 0;
    // As text, in Base64.
    virtual std::string GetEncryptedString(std::string_view clearString) const = 0;
    virtual std::string GetDecryptedString(std::string_view cipherString) const = 0;
};

/// Encrypts with a key made of a password and a salt. Nothing can't be encrypted: empty texts and bytes throw, as does
/// what was encrypted with another password.
class CryptoProviderBase : public ICryptoProvider {
public:
    Bytes EncryptString(std::string_view str) const override;
    Bytes EncryptBytes(std::span<const std::byte> clearBytes) const override;
    std::string DecryptString(std::span<const std::byte> cipherBytes) const override;
    Bytes DecryptBytes(std::span<const std::byte> cipherBytes) const override;
    std::string GetEncryptedString(std::string_view clearString) const override;
    std::string GetDecryptedString(std::string_view cipherString) const override;

    /// Random bytes without a zero.
    static Bytes GetSalt(std::uint8_t length);

protected:
    /// A salt has at least 8 bytes.
    CryptoProviderBase(std::string_view password, std::span<const std::byte> salt);
    static std::span<const std::byte> DefaultSalt();

    virtual Bytes Encrypt(std::span<const std::byte> clearData, std::span<const std::byte> key,
                          std::span<const std::byte> iv) const = 0;
    virtual Bytes Decrypt(std::span<const std::byte> cipherData, std::span<const std::byte> key,
                          std::span<const std::byte> iv) const = 0;

private:
    Bytes _keyBytes, _iv;
};

/// AES in CBC mode, padded as PKCS#7 says; with a 256-bit key, unless another is given.
class AesCryptoProvider : public CryptoProviderBase {
public:
    explicit AesCryptoProvider(std::string_view password) : AesCryptoProvider(password, DefaultSalt()) {}
    AesCryptoProvider(std::string_view password, std::span<const std::byte> salt)
        : CryptoProviderBase(password, salt) {}

    using CryptoProviderBase::DecryptBytes;
    using CryptoProviderBase::EncryptBytes;
    // With a key of 16, 24 or 32 bytes.
    static Bytes EncryptBytes(std::span<const std::byte> clearData, std::span<const std::byte> key,
                              std::span<const std::byte> iv);
    static Bytes DecryptBytes(std::span<const std::byte> cipherData, std::span<const std::byte> key,
                              std::span<const std::byte> iv);

protected:
    Bytes Encrypt(std::span<const std::byte> clearData, std::span<const std::byte> key,
                  std::span<const std::byte> iv) const override {
        return EncryptBytes(clearData, key, iv);
    }
    Bytes Decrypt(std::span<const std::byte> cipherData, std::span<const std::byte> key,
                  std::span<const std::byte> iv) const override {
        return DecryptBytes(cipherData, key, iv);
    }
};
/// With blocks of 128 bits the two ciphers are one.
using RijndaelCryptoProvider = AesCryptoProvider;

/// Leaves everything as it is.
class MockCryptoProvider : public ICryptoProvider {
public:
    Bytes EncryptString(std::string_view str) const override { return EncryptBytes(std::as_bytes(std::span(str))); }
    Bytes EncryptBytes(std::span<const std::byte> bytes) const override { return {bytes.begin(), bytes.end()}; }
    std::string DecryptString(std::span<const std::byte> bytes) const override {
        return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
    }
    Bytes DecryptBytes(std::span<const std::byte> bytes) const override { return {bytes.begin(), bytes.end()}; }
    std::string GetEncryptedString(std::string_view text) const override { return std::string(text); }
    std::string GetDecryptedString(std::string_view text) const override { return std::string(text); }
};

}  // namespace quillora::crypto
