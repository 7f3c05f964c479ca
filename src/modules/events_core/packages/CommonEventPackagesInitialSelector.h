#pragma once

#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

class SubControllerPackages;

/// Decides, when an event is made, which version of each package it uses in this run and which one waits for the next.
struct CommonEventPackagesInitialSelector {
    using Package = MasterConfigEventPackage;

    struct Selection {
        /// In the order of the configuration. An ignored type that had none has none.
        std::vector<Package> Current;
        std::vector<Package> Update;
        /// Empty with `autoRemove`.
        std::vector<Package> ToRemove;
    };

    /// From what the event has saved and what its configuration names now. Ignored types keep their current package and
    /// lose their update.
    static Selection SelectPackages(std::span<const Package> currentPackages, std::span<const Package> updatePackages,
                                    std::span<const Package> configPackages, SubControllerPackages& packages,
                                    const std::vector<EventPackageType>& ignorePackageTypes = {},
                                    bool autoRemove = true);

    struct Choice {
        Package Current;
        std::optional<Package> Update;
    };
    /// The rule for one type. Without `packagesToRemove`, what is no longer needed is removed at once.
    static Choice ApplyPackageUpdate(const Package* current, const Package* update, const Package& config,
                                     SubControllerPackages& packages, std::vector<Package>* packagesToRemove);
};

}  // namespace quillora::events
