#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"

#include "modules/events_core/packages/PackagesUtils.h"
#include "modules/events_core/packages/SubControllerPackages.h"

namespace quillora::events {

using Selector = CommonEventPackagesInitialSelector;

namespace {

void Discard(const MasterConfigEventPackage* package, SubControllerPackages& packages,
             std::vector<MasterConfigEventPackage>* packagesToRemove) {
    if (!packagesToRemove)
        packages.RemovePackage(package);
    else if (package)
        packagesToRemove->push_back(*package);
}

}  // namespace

Selector::Selection Selector::SelectPackages(std::span<const Package> currentPackages,
                                             std::span<const Package> updatePackages,
                                             std::span<const Package> configPackages, SubControllerPackages& packages,
                                             const std::vector<EventPackageType>& ignorePackageTypes, bool autoRemove) {
    Selection selection;
    std::vector<Package>* toRemove = autoRemove ? nullptr : &selection.ToRemove;
    for (const Package& config : configPackages) {
        const Package* current = GetPackage(currentPackages, config.Type());
        const Package* update = GetPackage(updatePackages, config.Type());
        if (std::ranges::count(ignorePackageTypes, config.Type()) > 0) {
            if (current) selection.Current.push_back(*current);
            Discard(update, packages, toRemove);
            continue;
        }
        const Choice choice = ApplyPackageUpdate(current, update, config, packages, toRemove);
        selection.Current.push_back(choice.Current);
        if (choice.Update) selection.Update.push_back(*choice.Update);
    }
    return selection;
}

Selector::Choice Selector::ApplyPackageUpdate(const Package* current, const Package* update, const Package& config,
                                              SubControllerPackages& packages, std::vector<Package>* packagesToRemove) {
    if (!current) return {config};
    const auto discard = [&](const Package* package) {
        // The same version under another address, or as a damaged record names it, has the configured one's file.
        if (package && PackagesUtils::MetaOf(*package) != PackagesUtils::MetaOf(config))
            Discard(package, packages, packagesToRemove);
    };
    const auto isDownloaded = [&](const Package* package) { return packages.IsPackageDownloaded(package, true); };
    const auto canStandIn = [&](const Package* package) {
        return package && package->PackageId == config.PackageId && isDownloaded(package);
    };

    if (*current == config) {
        if (isDownloaded(current) || (update && update->PackageId != config.PackageId))
            discard(update);
        else if (canStandIn(update))
            return {*update, config};
        return {config};
    }

    if (update && *update != config) discard(canStandIn(update) ? std::exchange(current, update) : update);
    if (!isDownloaded(&config) && canStandIn(current)) return {*current, config};
    discard(current);
    return {config};
}

}  // namespace quillora::events
