#pragma once

#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

/// A running event's configuration has changed: those of its packages that differ from the `current` ones.
std::vector<MasterConfigEventPackage> GetPackageUpdates(std::span<const MasterConfigEventPackage> current,
                                                        std::span<const MasterConfigEventPackage> configured);

}  // namespace quillora::events
