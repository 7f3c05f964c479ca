#pragma once

#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

/// A running event's configuration has changed: `updates` become those of its packages that differ from the `current`
/// ones. True when that changed anything.
bool PreparePackageUpdates(std::span<const MasterConfigEventPackage> current,
                           std::vector<MasterConfigEventPackage>& updates,
                           std::span<const MasterConfigEventPackage> configured);

}  // namespace quillora::events
