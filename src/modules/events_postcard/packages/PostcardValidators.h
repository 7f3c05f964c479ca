#pragma once

// One for each package. What a good one holds goes to a registrar.

#include "modules/events_core/toolkit/CommonEventPackageValidator.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"

namespace quillora::postcard {

class PostcardEventPackagesRegistrar;

class PostcardValidatorBase : public events::CommonEventPackageValidator {
public:
    PostcardValidatorBase(Subject subject, PostcardEventPackagesRegistrar& registrar)
        : CommonEventPackageValidator(std::move(subject)), _registrar(registrar) {}

protected:
    PostcardEventPackagesRegistrar& _registrar;
};

std::shared_ptr<events::CommonEventPackageValidator> CreateBannerValidator(
    events::CommonEventPackageValidator::Subject subject, PostcardEventPackagesRegistrar& registrar);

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
    /// What it asks the event.
    struct Questions {
        std::function<std::uint8_t()> GetSegment;
        /// That the balance must have; 0 while any number will do.
        std::function<std::uint32_t()> StagesCount;
        /// Tells analytics that a balance can't be read.
        std::function<void(const std::string& message)> ReportUnreadable;
    };

    PostcardValidatorLevels(Subject subject, PostcardEventPackagesRegistrar& registrar, Questions questions)
        : PostcardValidatorBase(std::move(subject), registrar), _event(std::move(questions)) {}

    /// Reports why there is none.
    std::optional<PostcardEventBalanceData> TryReadAndValidateBalances(std::uint8_t segment) const;

private:
    void Check() override;

    const Questions _event;
};

}  // namespace quillora::postcard
