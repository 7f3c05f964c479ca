#include "modules/events_core/packages/CommonEventPackagesController.h"

#include "platform/utils/NimboUtils.h"

// A validator or a listener may end the event, and this controller with it: hence the looks at `self`.
namespace quillora::events {

void CommonEventPackagesController::Initialize(SubControllerPackages& packages,
                                               std::shared_ptr<AnalyticsEventMeta> analyticsEventMeta,
                                               Packages originalPackages, Packages updatePackages,
                                               Validators validators, std::vector<CrossValidator> crossValidators,
                                               engine::Ref<platform::INimboUtils> nimboUtils) {
    _validators = std::move(validators);
    _crossValidators = std::move(crossValidators);
    _nimboUtils = std::move(nimboUtils);
    for (const MasterConfigEventPackage& package : originalPackages) {
        auto& file = _filesControllers[package.Type()];
        if (file) continue;
        file =
            std::make_unique<File>(package, GetPackage(updatePackages, package.Type()), packages, analyticsEventMeta);
        Follow(*file);
    }
    for (const auto& [type, validator] : _validators)
        validator->Fail.subscribe(this, [this] {
            _hasInvalid = true;
            ValidationFailReceived.raise();
        });
    for (const CrossValidator& cross : _crossValidators)
        cross.Validator->Fail.subscribe(this, [this] {
            _hasCrossInvalid = true;
            CrossValidationFailReceived.raise();
        });
}

void CommonEventPackagesController::Follow(File& file) {
    file.DownloadFinished.subscribe(this, [this, type = file.MainPackage().Type()] { OnPackageDownloaded(type); });
    file.ProblemReceived.subscribe(this, &CommonEventPackagesController::OnDownloadProblemReceived);
    file.ProblemAttemptReceived.subscribe(this, [this](auto reason) { DownloadAttemptFailReceived.raise(reason); });
}

void CommonEventPackagesController::ForEachFile(void (File::*operation)()) {
    const engine::Ref self(this);
    for (const auto& [type, file] : _filesControllers) {
        std::invoke(operation, *file);
        if (!self) return;
    }
}

void CommonEventPackagesController::SetNewUpdates(Packages updatePackages) {
    for (const auto& [type, file] : _filesControllers) file->StartDownloadUpdates(GetPackage(updatePackages, type));
}

void CommonEventPackagesController::AllowValidations() {
    _isValidationAllowed = true;
    std::vector<EventPackageType> types;
    for (const auto& [type, file] : _filesControllers) types.push_back(type);
    TryValidate(types);
}

bool CommonEventPackagesController::IsAllDownloadRequestFinished() const {
    return std::ranges::all_of(_filesControllers, [](auto& file) { return file.second->IsDownloadRequestFinished(); });
}

bool CommonEventPackagesController::IsAllDownloaded() const {
    return std::ranges::all_of(_filesControllers, [](auto& file) { return file.second->IsDownloaded(); });
}

bool CommonEventPackagesController::IsAnyMissingFor(PackageCallbackReason reason) const {
    return std::ranges::any_of(_filesControllers, [&](auto& file) { return file.second->Problem() == reason; });
}

bool CommonEventPackagesController::IsHaveSpaceToDownload() const {
    std::int64_t needed = 0;
    for (const auto& [type, file] : _filesControllers)
        if (!file->IsDownloaded()) needed += file->MainPackage().SizeBytes;
    return !_nimboUtils || _nimboUtils->GetAvailableDiskMemoryBytes() >= needed;
}

bool CommonEventPackagesController::IsAllPackagesValid() const {
    return std::ranges::all_of(_validators, [](auto& validator) { return validator.second->IsPackageValid(); });
}

bool CommonEventPackagesController::IsAllCrossValid() const {
    return std::ranges::all_of(_crossValidators, [](auto& cross) { return cross.Validator->IsValid(); });
}

CommonEventPackageFileController* CommonEventPackagesController::GetPackageFileController(EventPackageType type) const {
    const auto found = _filesControllers.find(type);
    return found == _filesControllers.end() ? nullptr : found->second.get();
}

ICommonEventPackageValidator* CommonEventPackagesController::GetPackageValidator(EventPackageType type) const {
    const auto found = _validators.find(type);
    return found == _validators.end() ? nullptr : found->second.get();
}

void CommonEventPackagesController::OnPackageDownloaded(EventPackageType type) {
    const engine::Ref self(this);
    PackageDownloaded.raise(type);
    if (self && _isValidationAllowed) TryValidate({type});
}

void CommonEventPackagesController::OnDownloadProblemReceived(PackageCallbackReason reason) {
    using enum PackageCallbackReason;
    (reason == NoSpace ? _hasSpaceError : reason == NoInternet ? _hasOfflineError : _hasOtherError) = true;
    DownloadFailReceived.raise(reason);
}

void CommonEventPackagesController::TryValidate(const std::vector<EventPackageType>& types) {
    const engine::Ref self(this);
    bool isAnyValid = false;
    for (const auto& [type, validator] : Validators(_validators)) {
        if (std::ranges::count(types, type) == 0 || validator->IsPackageValidated()) continue;
        if (!GetPackageFileController(type)->IsDownloaded()) continue;
        validator->Validate();
        if (!self) return;
        isAnyValid |= validator->IsPackageValid();
    }
    if (isAnyValid) TryCrossValidateAll();
}

void CommonEventPackagesController::TryCrossValidateAll() {
    const engine::Ref self(this);
    const auto isValid = [this](EventPackageType type) {
        const ICommonEventPackageValidator* validator = GetPackageValidator(type);
        return validator && validator->IsPackageValid();
    };
    for (const CrossValidator& cross : GetCrossValidators())
        if (self && !cross.Validator->IsValidated() && std::ranges::all_of(cross.Types, isValid))
            cross.Validator->Validate();
}

}  // namespace quillora::events
