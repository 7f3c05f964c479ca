#pragma once

#include "localization/packages/QlrPackageParser.h"

namespace quillora::packages {

/// Takes one resource out of a package and keeps it, but not the package.
class SingleResourceQlrPackageParser {
public:
    /// The package is a file's path, its bytes or an open stream. True also for a sound one that lacks the resource,
    /// false for a resource without content.
    template <class Package>
    bool Initialize(Package package, std::uint32_t hash) {
        SimpleQlrPackageParser parser;
        if (!parser.Initialize(std::move(package))) return false;
        if (!parser.ContainsHash(hash)) return true;
        _resourceData = parser.ResourceBytes(hash);
        return _resourceData && !_resourceData->empty();
    }
    template <class Package>
    bool Initialize(Package package, std::string_view name) {
        return Initialize(std::move(package), HashValue::Hash(name));
    }

    const std::optional<Bytes>& TryGetResourceBytes() const { return _resourceData; }
    std::optional<std::string> TryGetResourceString() const {
        if (!_resourceData) return std::nullopt;
        return std::string(reinterpret_cast<const char*>(_resourceData->data()), _resourceData->size());
    }

private:
    std::optional<Bytes> _resourceData;
};

}  // namespace quillora::packages
