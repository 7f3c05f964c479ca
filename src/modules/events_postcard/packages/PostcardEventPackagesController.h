#pragma once

#include "modules/events_core/packages/CommonEventPackagesController.h"
#include "modules/events_postcard/packages/PostcardValidators.h"

namespace quillora::postcard {

/// An event's four packages. One that turns out to be broken is fetched again in the next session.
class PostcardEventPackagesController : public events::CommonEventPackagesController {
public:
    PostcardEventPackagesController(PostcardEvent& ev, std::shared_ptr<events::AnalyticsEventMeta> meta);

    const PostcardValidatorLevels& ValidatorLevels() const;
    /// Nothing more is downloaded or registered.
    void Terminate();

private:
    std::vector<std::shared_ptr<events::CommonEventPackageValidator>> _ownValidators;
};

}  // namespace quillora::postcard
