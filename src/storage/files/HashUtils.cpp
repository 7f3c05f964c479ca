#include "storage/files/HashUtils.h"

#include <fmt/format.h>
#include <openssl/evp.h>

#include <algorithm>
#include <codecvt>
#include <locale>

#include "engine/platform/Files.h"

namespace quillora::data_management {

namespace fs = std::filesystem;

namespace {

const EVP_MD* algorithm(HashAlgorithmType type) {
    switch (type) {
        case HashAlgorithmType::SHA1:
            return EVP_sha1();
        case HashAlgorithmType::SHA256:
            return EVP_sha256();
        case HashAlgorithmType::SHA384:
            return EVP_sha384();
        case HashAlgorithmType::SHA512:
            return EVP_sha512();
        default:
            return EVP_md5();
    }
}

std::optional<Bytes> hashOfFile(const fs::path& path, HashAlgorithmType type) {
    const auto content = engine::readFile(path);
    return content ? std::optional(HashUtils::Create(type)(*content)) : std::nullopt;
}

}  // namespace

std::function<Bytes(std::span<const std::byte>)> HashUtils::Create(HashAlgorithmType type) {
    return [type](std::span<const std::byte> data) {
        Bytes digest(EVP_MAX_MD_SIZE);
        unsigned int size = 0;
        if (!EVP_Digest(data.data(), data.size(), reinterpret_cast<unsigned char*>(digest.data()), &size,
                        algorithm(type), nullptr))
            throw std::runtime_error("The digest can't be computed");
        digest.resize(size);
        return digest;
    };
}

std::string HashUtils::HashToString(std::span<const std::byte> array, bool isLowerCase, bool withSpaces) {
    std::string text;
    for (std::size_t i = 0; i < array.size(); ++i) {
        const auto byte = std::to_integer<int>(array[i]);
        text += isLowerCase ? fmt::format("{:02x}", byte) : fmt::format("{:02X}", byte);
        if (withSpaces && i % 4 == 3) text += ' ';
    }
    return text;
}

std::string HashUtils::GetHashDefaultEncoding(std::span<const std::byte> source, HashAlgorithmType type) {
    return HashToString(Create(type)(source), true, false);
}

std::string HashUtils::GetHashUnicodeEncoding(std::string_view source, HashAlgorithmType type) {
    std::wstring_convert<std::codecvt_utf8_utf16<char16_t>, char16_t> convert;
    const std::u16string text = convert.from_bytes(source.data(), source.data() + source.size());
    return GetHashDefaultEncoding(std::as_bytes(std::span(text)), type);
}

std::optional<std::vector<std::optional<Bytes>>> HashUtils::GetHashAllFilesInDirectory(const fs::path& path,
                                                                                       HashAlgorithmType type) {
    if (!fs::is_directory(path)) return std::nullopt;
    std::vector<std::optional<Bytes>> hashes;
    for (const auto& entry : fs::directory_iterator(path))
        if (!entry.is_directory()) hashes.push_back(hashOfFile(entry.path(), type));
    return hashes;
}

bool HashUtils::CompareFilesByHash(const fs::path& filePath0, const fs::path& filePath1, HashAlgorithmType type) {
    const auto hash = hashOfFile(filePath0, type);
    return hash && hash == hashOfFile(filePath1, type);
}

bool HashUtils::CompareByteHash(std::span<const std::byte> a1, std::span<const std::byte> a2) {
    return std::equal(a1.begin(), a1.end(), a2.begin(), a2.end());
}

}  // namespace quillora::data_management
