#pragma once

#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_core/packages/PackageValidators.h"
#include "modules/events_core/packages/SubControllerPackages.h"

namespace quillora::events {

/// The base of an event type's validators. `Check` reads the package and ends in one of two ways:
///
///     const auto texts = Load<LocalizationTextFiles>("Texts.asset");
///     if (!texts) return Reject("Has no Localization");
///     Accept();
///     _register(texts);
class CommonEventPackageValidator : public ICommonEventPackageValidator {
public:
    struct Subject {
        MasterConfigEventPackage Package;
        SubControllerPackages& Packages;
        /// Tells analytics what is wrong with the package.
        std::function<void(const std::string& message)> Report;
        std::uint32_t EventId = 0;
    };

    explicit CommonEventPackageValidator(Subject subject) : _subject(std::move(subject)) {}

    bool IsPackageValidated() const final { return _isValidated; }
    bool IsPackageValid() const final { return _isValid; }
    void Validate() final {
        if (!_isTerminated) Check();
    }
    /// The package will come again.
    void ResetFlags() { _isValidated = _isValid = false; }
    /// Its event is over: nothing is read or registered any more.
    void Terminate() { _isTerminated = true; }

protected:
    virtual void Check() = 0;

    void Accept() { _isValidated = _isValid = true; }
    void Reject(const std::string& message);
    /// The two halves of `Reject`, for a package that has several chances.
    void Report(const std::string& message) const { _subject.Report(message); }
    void FailLogic();

    const MasterConfigEventPackage& Package() const { return _subject.Package; }
    /// Of a bundle; none when it is missing or bad.
    template <class T>
    auto Load(std::string_view name) const {
        return _subject.Packages.GetBundleResource<T>(Package().PackageType, Package().PackageId, _subject.EventId,
                                                      name);
    }
    /// What is wrong, unless the paths name as many different assets of the bundle.
    std::optional<std::string> FindMissing(const std::vector<std::string>& paths) const;
    /// Of a resource package; empty when it is missing.
    Bytes LoadBytes(std::string_view name) const {
        return _subject.Packages.GetQlrResourceBytes(Package().PackageType, Package().PackageId, name);
    }

private:
    const Subject _subject;
    bool _isValidated = false, _isValid = false, _isTerminated = false;
};

}  // namespace quillora::events
