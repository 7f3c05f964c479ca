#pragma once

#include "engine/base/Log.h"
#include "localization/packages/QlrPackageParser.h"

namespace quillora::packages {

/// Takes one resource out of a package and keeps it, but not the package.
class SingleResourceQlrPackageParser {
public:
    /// The package is a file's path, its bytes or an open stream. True also for a sound one that lacks the resource,
    /// false for a resource without content. An error is logged.
    template <class Package>
    bool Initialize(Package package, std::uint32_t hash) {
        _resourceData.reset();
        bool isRead = false;
        engine::guarded([&] {
            SimpleQlrPackageParser parser;
            if (!parser.Initialize(std::move(package))) return;
            _resourceData = parser.ResourceBytes(hash);
            isRead = !parser.ContainsHash(hash) || (_resourceData && !_resourceData->empty());
        });
        return isRead;
    }
    template <class Package>
    bool Initialize(Package package, std::string_view name) {
        return Initialize(std::move(package), HashValue::Hash(name));
    }

    const std::optional<Bytes>& TryGetResourceBytes() const { return _resourceData; }
    std::optional<std::string> TryGetResourceString(TextEncoding encoding = TextEncoding::Utf8) const {
        if (!_resourceData) return std::nullopt;
        return TextOf(*_resourceData, encoding);
    }

private:
    std::optional<Bytes> _resourceData;
};

}  // namespace quillora::packages
