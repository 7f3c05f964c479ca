#pragma once

#include "modules/events_core/packages/CommonEventPackagesController.h"
#include "modules/events_core/toolkit/CommonEventPackageValidator.h"

namespace quillora::events {

/// An event's packages, each with a validator from the toolkit. One that turns out to be broken is fetched again in the
/// next session.
class CommonEventCheckedPackages : public CommonEventPackagesController {
public:
    using Validator = std::shared_ptr<CommonEventPackageValidator>;

    CommonEventCheckedPackages(SubControllerPackages& service, std::shared_ptr<AnalyticsEventMeta> meta,
                               Packages current, Packages update, std::map<EventPackageType, Validator> validators);

    /// Nothing more is downloaded or registered.
    void Terminate();
    /// What a waiting event has got, for reports: "conditions_passed,all_downloaded,banner_valid,res_valid"
    std::string Describe(bool haveConditionsPassed) const;

private:
    const std::map<EventPackageType, Validator> _ownValidators;
};

}  // namespace quillora::events
