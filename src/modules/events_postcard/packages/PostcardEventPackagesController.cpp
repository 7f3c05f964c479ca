#include "modules/events_postcard/packages/PostcardEventPackagesController.h"

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

using events::CommonEventPackageValidator;
using events::EventPackageType;

namespace {

std::shared_ptr<CommonEventPackageValidator> CreateValidator(PostcardEvent& ev, EventPackageType type) {
    const auto report = [&ev, type](const std::string& message) {
        PostcardAnalytics::PackageInvalid(ev.AnalyticsEventMeta(), ev.Package(type), message);
    };
    const CommonEventPackageValidator::Subject subject{ev.Package(type), ev.Controller().Packages(), report,
                                                       ev.EventId()};
    if (type == EventPackageType::Banner) return CreateBannerValidator(subject, ev);
    if (type == EventPackageType::Resources) return std::make_shared<PostcardValidatorResources>(subject, ev);
    if (type == EventPackageType::Localization) return std::make_shared<PostcardValidatorLocalization>(subject, ev);
    return std::make_shared<PostcardValidatorLevels>(subject, ev);
}

}  // namespace

PostcardEventPackagesController::PostcardEventPackagesController(PostcardEvent& ev,
                                                                 std::shared_ptr<events::AnalyticsEventMeta> meta) {
    Validators validators;
    for (const EventPackageType type : PackageTypes) {
        const auto& validator = _ownValidators.emplace_back(CreateValidator(ev, type));
        validator->Fail.subscribe(this, [this, type, failed = validator.get()] {
            failed->ResetFlags();
            GetPackageFileController(type)->ReDownloadBrokenPackage(true);
        });
        validators[type] = validator;
    }
    const PostcardEventPackagesData& packages = ev.MetaData().PackagesData;
    Initialize(ev.Controller().Packages(), std::move(meta), packages.Current, packages.Update, std::move(validators));
    PackageDownloaded.subscribe(this, [&ev](EventPackageType) { PostcardAnalytics::StateWait(ev); });
}

const PostcardValidatorLevels& PostcardEventPackagesController::ValidatorLevels() const {
    return static_cast<const PostcardValidatorLevels&>(*GetPackageValidator(EventPackageType::Levels));
}

void PostcardEventPackagesController::Terminate() {
    StopDownload();
    for (const auto& validator : _ownValidators) validator->Terminate();
}

}  // namespace quillora::postcard
