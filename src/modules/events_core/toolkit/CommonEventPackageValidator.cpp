/*
 * Holds the failing side of a package check and a search for assets that a bundle lacks. `Reject`
 * reports and then fails, while `FindMissing` only returns the reason and leaves the verdict to
 * its caller.
 */
#include "modules/events_core/toolkit/CommonEventPackageValidator.h"

namespace quillora::events {

void CommonEventPackageValidator::Reject(const std::string& message) {
    Report(message);
    FailLogic();
}

void CommonEventPackageValidator::FailLogic() {
    // Set before the event, because a listener may call `ResetFlags`, and its change must last.
    _isValidated = true;
    Fail.raise();
}

std::optional<std::string> CommonEventPackageValidator::FindMissing(const std::vector<std::string>& paths) const {
    Dictionary<std::string, bool> resources;
    for (const std::string& path : paths) {
        // As a key, a repeated path would merge with the first and go unnoticed.
        if (resources.find(path)) return path + " is named twice";
        resources[path] = false;
    }
    if (!_subject.Packages.TryCheckBundleResourcesExists(Package().PackageType, Package().PackageId, _subject.EventId,
                                                         resources))
        return "TryCheckBundleResourcesExists return false";
    for (const auto& [path, exists] : resources)
        if (!exists) return path + " is not exist";
    return std::nullopt;
}

}  // namespace quillora::events
