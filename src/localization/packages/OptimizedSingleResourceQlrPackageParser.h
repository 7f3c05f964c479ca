#pragma once

#include <cstdint>
#include <exception>
#include <filesystem>
#include <functional>
#include <iosfwd>
#include <span>
#include <string>

#include "engine/base/Reflect.h"
#include "localization/packages/QlrFormat.h"

namespace quillora::packages {

enum class QlrFailReason : std::uint8_t {
    None,
    InvalidResourceName,
    InvalidPackageName,
    PackageNotFound,
    PackageBytesAreNull,
    PackageStreamIsNull,
    ResourceNotFound = 254,  ///< the package is sound and lacks it
    Exception = 255
};
ENUM_NAMES(QlrFailReason, None, InvalidResourceName, InvalidPackageName, PackageNotFound, PackageBytesAreNull,
           PackageStreamIsNull, ResourceNotFound, Exception)

struct QlrFailMessage {
    QlrFailReason Reason = QlrFailReason::None;
    std::string Exception;  ///< what went wrong, with that reason

    std::string GetAsStringMessage() const;  ///< empty for no failure
};

/// Takes one resource out of a package without holding anything else of it. False comes with the reason.
struct OptimizedSingleResourceQlrPackageParser {
    // From a file, from bytes, or from the present position of a stream; by the resource's name or by the hash of it.
    static bool TryGetBytes(const std::filesystem::path& package, std::uint32_t hash, Bytes& bytes,
                            QlrFailMessage& fail);
    static bool TryGetBytes(std::span<const std::byte> package, std::uint32_t hash, Bytes& bytes, QlrFailMessage& fail);
    static bool TryGetBytes(std::istream* package, std::uint32_t hash, Bytes& bytes, QlrFailMessage& fail);
    template <class Package>
    static bool TryGetBytes(const Package& package, const std::string& name, Bytes& bytes, QlrFailMessage& fail) {
        std::uint32_t hash;
        bytes.clear();
        return TryGetHash(name, hash, fail) && TryGetBytes(package, hash, bytes, fail);
    }

    /// The same as text.
    template <class Package, class Resource>
    static bool TryGetString(const Package& package, const Resource& resource, std::string& text, QlrFailMessage& fail,
                             TextEncoding encoding = TextEncoding::Utf8) {
        Bytes bytes;
        const bool found = TryGetBytes(package, resource, bytes, fail);
        text = TextOf(bytes, encoding);
        return found;
    }

private:
    static bool TryGetHash(const std::string& name, std::uint32_t& hash, QlrFailMessage& fail);
};

}  // namespace quillora::packages
