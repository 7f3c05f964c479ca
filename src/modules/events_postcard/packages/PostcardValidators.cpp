/*
 * Checks what the packages contain and passes good content to the registrar. The Resources and
 * Localization checks reject at the first fault, while the Levels check may fall back on the
 * default segment before it fails. All three call Accept before they register. The banner uses the
 * shared banner validator and supplies only the registering step.
 */
#include "modules/events_postcard/packages/PostcardValidators.h"

#include "modules/events_core/toolkit/CommonEventBannerValidator.h"
#include "modules/events_postcard/balance/BalanceHelper.h"
#include "modules/events_postcard/packages/PostcardEventPackagesRegistrar.h"
#include "modules/events_postcard/ui/PostcardEventBanner.h"
#include "sound/SoundEngineSettings.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::postcard {

std::shared_ptr<events::CommonEventPackageValidator> CreateBannerValidator(
    events::CommonEventPackageValidator::Subject subject, PostcardEventPackagesRegistrar& registrar) {
    // The registrar is captured by reference and used when the content passes, so it must outlive
    // the validator.
    return std::make_shared<events::CommonEventBannerValidator<PostcardEventBannerData, PostcardEventBanner>>(
        std::move(subject), "PostcardEventBannerData.asset", [&registrar](const auto& content) {
            registrar.RegisterBanner(content.Banner.asset(), content.Texts, content.Themes);
        });
}

void PostcardValidatorResources::Check() {
    const auto bundle = Load<PostcardEventBundleData>("PostcardEventBundleData.asset");
    if (!bundle) return Reject("Has no BundleData");
    // An unset path is told apart from an absent file: this loop names the field, and FindMissing
    // below deals with the files.
    for (const auto& [path, name] : {std::pair{bundle->UiSceneSettingsPath, "UiSceneSettingsPath"},
                                     {bundle->ThemesPath, "ThemesPath"},
                                     {bundle->SoundsPath, "SoundsPath"},
                                     {bundle->TutorialsPath, "TutorialsPath"},
                                     {bundle->EventScreenSettingsPath, "EventScreenPath"},
                                     {bundle->RewardsPath, "RewardsPath"},
                                     {bundle->FinishContentLosePath, "FinishContentLosePath"},
                                     {bundle->PostcardsPath, "postcards path"}})
        if (path.empty()) return Reject(fmt::format("Has no {}", name));
    // Covers all eight paths before any of them is loaded, so that files which this check never
    // loads, such as the tutorials and rewards, are looked for too.
    if (const auto missing = FindMissing({bundle->UiSceneSettingsPath, bundle->ThemesPath, bundle->SoundsPath,
                                          bundle->TutorialsPath, bundle->RewardsPath, bundle->FinishContentLosePath,
                                          bundle->PostcardsPath, bundle->EventScreenSettingsPath}))
        return Reject(*missing);

    // Only these three are loaded, since the registrar takes them as objects. The other paths
    // travel on inside the bundle.
    const auto sceneSettings = Load<ui::UiSceneSettingsBase>(bundle->UiSceneSettingsPath);
    if (!sceneSettings) return Reject("Has no SceneSettings");
    const auto themes = Load<events::CommonEventThemesProviderSimpleScriptableStrings>(bundle->ThemesPath);
    if (!themes) return Reject("Has no Themes");
    const auto sounds = Load<sound::SoundEngineSettingsScriptable>(bundle->SoundsPath);
    if (!sounds) return Reject("Has no Sounds");
    // Comes before the registration, which calls back into the event at once; the package has been
    // accepted by then.
    Accept();
    _registrar.RegisterResources(bundle, sceneSettings, themes, *sounds);
}

void PostcardValidatorLocalization::Check() {
    const auto texts = Load<localization::LocalizationTextFiles>("PostcardLocalizationFiles_Full.asset");
    if (!texts) return Reject("Has no Localization");
    const auto swaps = Load<PostcardLocalizationKeysSwapDictionary>("PostcardLocalizationSwapDictData.asset");
    if (!swaps) return Reject("Has no swap dict");
    // A dictionary that loads can still fail its own validation, and then the texts aren't
    // registered either.
    if (std::string error; !swaps->Validate(error)) return Reject("swap dict error: " + error);
    Accept();
    _registrar.RegisterLocalization(texts, swaps);
}

// Suppose the event is in segment 3 and the default is another one. If the balance for 3 is
// unusable, the default is tried, and the registrar is given the default's number instead of 3, so
// the segment always matches the balance. An event already in the default segment isn't read a
// second time.
void PostcardValidatorLevels::Check() {
    std::uint8_t segment = _event.GetSegment();
    auto balance = TryReadAndValidateBalances(segment);
    if (!balance && segment != BalanceHelper::DefaultSegment) {
        segment = BalanceHelper::DefaultSegment;
        balance = TryReadAndValidateBalances(segment);
    }
    if (!balance) return FailLogic();
    Accept();
    _registrar.RegisterLevels(std::move(*balance), segment);
}

// Every failure ends in an empty result, but they are told differently: missing bytes and broken
// rules go to Report, while bytes that can't be deserialized go to the event's ReportUnreadable.
std::optional<PostcardEventBalanceData> PostcardValidatorLevels::TryReadAndValidateBalances(
    std::uint8_t segment) const {
    const std::string path = BalanceHelper::GetBalancePath(segment);
    const Bytes bytes = LoadBytes(path);
    if (bytes.empty()) {
        Report("balance bytes are null. path: " + path);
        return std::nullopt;
    }
    std::optional<PostcardEventBalanceData> balance;
    std::string error;
    if (!PostcardBalanceSerializer::TryDeserialize(bytes, balance, &error)) {
        _event.ReportUnreadable(fmt::format("cant deserialize. path: {} e: {}", path, error));
        return std::nullopt;
    }
    const std::uint32_t stagesCount = _event.StagesCount();
    error = PostcardEventBalanceDataExt::FindErrors(balance);
    // The error is tested first, so the balance is dereferenced only when no fault was found in
    // it. With 5 stages expected, a balance of 4 is refused; with 0 expected, 4 is accepted.
    if (error.empty() && stagesCount != 0 && stagesCount != balance->Stages.size()) error = "wrong-stages-count";
    if (error.empty()) return balance;
    Report(fmt::format("path: {}. error: {}", path, error));
    return std::nullopt;
}

}  // namespace quillora::postcard
