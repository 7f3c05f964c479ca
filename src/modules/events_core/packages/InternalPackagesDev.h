#pragma once

// Packages that are built into the app while an event is being made.

#include "engine/assets/TextAsset.h"

namespace quillora::events {

struct InternalBundlePackageDev {
    std::uint32_t PackageType = 0, PackageId = 0;
    std::vector<engine::Ref<engine::Asset>> Elements;
};

struct InternalQlrPackageDev {
    std::uint32_t PackageType = 0, PackageId = 0;
    engine::Ref<engine::TextAsset> Asset;  ///< the bytes of a resource package
};

/// The first of that type and id; none when there is none.
template <class Package>
const Package* GetPackage(const std::vector<Package>& packages, std::uint32_t packageType, std::uint32_t packageId) {
    for (const Package& package : packages)
        if (package.PackageType == packageType && package.PackageId == packageId) return &package;
    return nullptr;
}

}  // namespace quillora::events
