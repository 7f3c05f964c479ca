/*
 * Narrows the shared controller of checked packages to postcard events by giving typed access to
 * the validator of the Levels package.
 */
#pragma once

#include "modules/events_core/toolkit/CommonEventCheckedPackages.h"
#include "modules/events_postcard/packages/PostcardValidators.h"

namespace quillora::postcard {

/// An event's four packages.
class PostcardEventPackagesController : public events::CommonEventCheckedPackages {
public:
    using CommonEventCheckedPackages::CommonEventCheckedPackages;

    const PostcardValidatorLevels& ValidatorLevels() const {
        // The cast is unchecked, so the validator given for Levels must be a
        // PostcardValidatorLevels.
        return static_cast<const PostcardValidatorLevels&>(*GetPackageValidator(events::EventPackageType::Levels));
    }
};

}  // namespace quillora::postcard
