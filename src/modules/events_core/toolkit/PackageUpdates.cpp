#include "modules/events_core/toolkit/PackageUpdates.h"

namespace quillora::events {

namespace {

using Package = MasterConfigEventPackage;

bool AreEqual(const Package* a, const Package* b) {
    return a && b ? *a == *b : a == b;
}

}  // namespace

bool PreparePackageUpdates(std::span<const Package> current, std::vector<Package>& updates,
                           std::span<const Package> configured) {
    using enum EventPackageType;
    bool isChanged = false;
    for (const EventPackageType type : {Banner, Resources, Localization, Levels}) {
        const Package* wanted = GetPackage(configured, type);
        if (AreEqual(wanted, GetPackage(current, type))) wanted = nullptr;
        if (AreEqual(wanted, GetPackage(updates, type))) continue;
        std::erase_if(updates, [&](const Package& update) { return update.Type() == type; });
        if (wanted) updates.push_back(*wanted);
        isChanged = true;
    }
    return isChanged;
}

}  // namespace quillora::events
