#pragma once

// One for each package. What a good one holds goes to the event's registrar.

#include "modules/events_core/toolkit/CommonEventPackageValidator.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"

namespace quillora::postcard {

class PostcardEvent;

class PostcardValidatorBase : public events::CommonEventPackageValidator {
public:
    PostcardValidatorBase(Subject subject, PostcardEvent& ev)
        : CommonEventPackageValidator(std::move(subject)), _ev(ev) {}

protected:
    PostcardEvent& _ev;
};

std::shared_ptr<events::CommonEventPackageValidator> CreateBannerValidator(
    events::CommonEventPackageValidator::Subject subject, PostcardEvent& ev);

class PostcardValidatorResources : public PostcardValidatorBase {
public:
    using PostcardValidatorBase::PostcardValidatorBase;

private:
    void Check() override;
};

class PostcardValidatorLocalization : public PostcardValidatorBase {
public:
    using PostcardValidatorBase::PostcardValidatorBase;

private:
    void Check() override;
};

/// Takes the balance of the event's segment, or else the default one.
class PostcardValidatorLevels : public PostcardValidatorBase {
public:
    using PostcardValidatorBase::PostcardValidatorBase;

    /// Reports why there is none. That of a running event must have as many stages as the last one.
    std::optional<PostcardEventBalanceData> TryReadAndValidateBalances(std::uint8_t segment) const;

private:
    void Check() override;
};

}  // namespace quillora::postcard
