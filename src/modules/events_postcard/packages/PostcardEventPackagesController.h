#pragma once

#include "modules/events_core/packages/CommonEventPackagesController.h"
#include "modules/events_postcard/data/PostcardEventMetaData.h"
#include "modules/events_postcard/packages/PostcardValidators.h"

namespace quillora::postcard {

/// An event's four packages. One that turns out to be broken is fetched again in the next session.
class PostcardEventPackagesController : public events::CommonEventPackagesController {
public:
    using Validator = std::shared_ptr<events::CommonEventPackageValidator>;

    PostcardEventPackagesController(events::SubControllerPackages& service,
                                    std::shared_ptr<events::AnalyticsEventMeta> meta,
                                    const PostcardEventPackagesData& packages,
                                    std::map<events::EventPackageType, Validator> validators);

    const PostcardValidatorLevels& ValidatorLevels() const;
    /// Nothing more is downloaded or registered.
    void Terminate();

private:
    const std::map<events::EventPackageType, Validator> _ownValidators;
};

}  // namespace quillora::postcard
