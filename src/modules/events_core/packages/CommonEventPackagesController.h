#pragma once

#include "modules/events_core/packages/CommonEventPackageFileController.h"
#include "modules/events_core/packages/PackageValidators.h"

namespace quillora::platform {
class INimboUtils;
}

namespace quillora::events {

/// All packages of one event: has them downloaded, has each checked when it is there, and remembers what went wrong.
class CommonEventPackagesController : public engine::Tracked {
public:
    using Packages = std::span<const MasterConfigEventPackage>;
    using Validators = std::map<EventPackageType, std::shared_ptr<ICommonEventPackageValidator>>;
    struct CrossValidator {
        std::shared_ptr<ICommonEventCrossValidator> Validator;
        std::vector<EventPackageType> Types;  ///< that must be valid first
    };

    /// Of two packages of one type the first counts. What the type itself does when a validator fails, it subscribes
    /// before this. `nimboUtils` may be none.
    void Initialize(SubControllerPackages& packages, std::shared_ptr<AnalyticsEventMeta> analyticsEventMeta,
                    Packages originalPackages, Packages updatePackages, Validators validators,
                    std::vector<CrossValidator> crossValidators = {},
                    engine::Ref<platform::INimboUtils> nimboUtils = {});

    // For every package, see `CommonEventPackageFileController`.
    void StartDownload() { ForEachFile(&File::StartDownload); }
    void ForceRunLastAttempt() { ForEachFile(&File::ForceRunLastAttempt); }
    void StopDownload() { ForEachFile(&File::StopDownload); }
    void RestartDownload() { ForEachFile(&File::RestartDownload); }
    /// A type that isn't among them loses its update.
    void SetNewUpdates(Packages updatePackages);
    /// Until then packages are downloaded, but not read.
    void AllowValidations();

    bool IsAllDownloadRequestFinished() const;
    bool IsAllDownloaded() const;
    bool IsHaveSpaceToDownload() const;
    bool IsAllValid() const { return IsAllPackagesValid() && IsAllCrossValid(); }
    bool IsAllPackagesValid() const;
    bool IsAllCrossValid() const;

    /// A package isn't there for this reason, and nobody tries to get it before the next session.
    bool IsAnyMissingFor(PackageCallbackReason reason) const;
    // What has ever gone wrong: they stay set when it is mended.
    bool DownloadHasOfflineError() const { return _hasOfflineError; }
    bool DownloadHasSpaceError() const { return _hasSpaceError; }
    bool DownloadHasOtherError() const { return _hasOtherError; }
    bool ValidatorsHaveInvalid() const { return _hasInvalid; }
    bool CrossValidatorsHaveInvalid() const { return _hasCrossInvalid; }

    // None for a type that has none.
    CommonEventPackageFileController* GetPackageFileController(EventPackageType type) const;
    ICommonEventPackageValidator* GetPackageValidator(EventPackageType type) const;
    std::vector<CrossValidator> GetCrossValidators() const { return _crossValidators; }

    /// Before it is validated.
    engine::Event<EventPackageType> PackageDownloaded;
    engine::Event<PackageCallbackReason> DownloadFailReceived, DownloadAttemptFailReceived;
    engine::Event<> ValidationFailReceived, CrossValidationFailReceived;

private:
    using File = CommonEventPackageFileController;

    void Follow(File& file);
    void ForEachFile(void (File::*operation)());
    void OnPackageDownloaded(EventPackageType type);
    void OnDownloadProblemReceived(PackageCallbackReason reason);
    void TryValidate(const std::vector<EventPackageType>& types);
    void TryCrossValidateAll();

    std::map<EventPackageType, std::unique_ptr<File>> _filesControllers;
    Validators _validators;
    std::vector<CrossValidator> _crossValidators;
    engine::Ref<platform::INimboUtils> _nimboUtils;
    bool _isValidationAllowed = false;
    bool _hasOfflineError = false, _hasSpaceError = false, _hasOtherError = false;
    bool _hasInvalid = false, _hasCrossInvalid = false;
};

}  // namespace quillora::events
