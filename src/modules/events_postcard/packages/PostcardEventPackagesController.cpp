/*
 * Ties an event's package validators to its downloads: a failed check clears the validator's flags
 * and has that package downloaded again. A map of the validators is kept besides the one given to
 * the base, so that they can be terminated together with the downloads.
 */
#include "modules/events_postcard/packages/PostcardEventPackagesController.h"

namespace quillora::postcard {

PostcardEventPackagesController::PostcardEventPackagesController(
    events::SubControllerPackages& service, std::shared_ptr<events::AnalyticsEventMeta> meta,
    const PostcardEventPackagesData& packages, std::map<events::EventPackageType, Validator> validators)
    : _ownValidators(std::move(validators)) {
    // Subscribed before Initialize, so that a failure raised from then on finds its handler. The
    // handler holds a raw pointer, because a shared one stored in the validator's own signal would
    // keep the validator alive.
    for (const auto& [type, validator] : _ownValidators)
        validator->Fail.subscribe(this, [this, type, failed = validator.get()] {
            failed->ResetFlags();
            GetPackageFileController(type)->ReDownloadBrokenPackage(true);
        });
    Initialize(service, std::move(meta), packages.Current, packages.Update,
               Validators(_ownValidators.begin(), _ownValidators.end()));
}

const PostcardValidatorLevels& PostcardEventPackagesController::ValidatorLevels() const {
    return static_cast<const PostcardValidatorLevels&>(*GetPackageValidator(events::EventPackageType::Levels));
}

void PostcardEventPackagesController::Terminate() {
    StopDownload();
    for (const auto& [type, validator] : _ownValidators) validator->Terminate();
}

}  // namespace quillora::postcard
