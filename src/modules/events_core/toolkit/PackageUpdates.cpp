/*
 * Compares two package lists type by type and copies out the configured packages that are new or
 * differ from those in use.
 */
#include "modules/events_core/toolkit/PackageUpdates.h"

namespace quillora::events {

std::vector<MasterConfigEventPackage> GetPackageUpdates(std::span<const MasterConfigEventPackage> current,
                                                        std::span<const MasterConfigEventPackage> configured) {
    using enum EventPackageType;
    std::vector<MasterConfigEventPackage> updates;
    for (const EventPackageType type : {Banner, Resources, Localization, Levels}) {
        const auto *wanted = GetPackage(configured, type), *used = GetPackage(current, type);
        // A type that `configured` no longer has yields nothing, so a removed package is not
        // reported.
        if (wanted && !(used && *used == *wanted)) updates.push_back(*wanted);
    }
    return updates;
}

}  // namespace quillora::events
