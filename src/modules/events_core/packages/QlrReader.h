#pragma once

#include "modules/events_core/packages/InternalPackagesDev.h"
#include "storage/Bytes.h"

namespace quillora::events {

/// Reads single resources, by the hash of their name, out of the packages that are resource packages. Empty for what
/// isn't there; a damaged package is reported too.
struct QlrReader {
    static Bytes GetBytes(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash);
    static std::string GetString(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash);
    static Bytes GetInternal(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash,
                             const std::vector<InternalQlrPackageDev>& packages);
};

}  // namespace quillora::events
