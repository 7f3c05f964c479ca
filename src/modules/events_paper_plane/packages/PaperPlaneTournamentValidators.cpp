/*
 * Checks that an event's package holds what its type needs and passes the loaded content to the
 * registrar. CreateValidator picks the validator by the package's type, and that validator's Check
 * loads the assets and either rejects with a reason or accepts and registers. Nothing reaches the
 * registrar from a package that fails, because registration is the last step of each Check here.
 * The banner goes through the shared banner validator and comes back by a callback.
 */
#include "modules/events_paper_plane/packages/PaperPlaneTournamentValidators.h"

#include "modules/events_core/toolkit/CommonEventBannerValidator.h"
#include "modules/events_core/ui/popups/PopupContent.h"
#include "modules/events_core/ui/popups/SliderPages.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentSerializer.h"
#include "modules/events_paper_plane/packages/PaperPlaneTournamentEventPackagesRegistrar.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventBanner.h"
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetController.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::paper_plane {

namespace {

using events::CommonEventPackageValidator;
using Registrar = PaperPlaneTournamentEventPackagesRegistrar;

// Adds the registrar to the common validator. The derived classes inherit this constructor and
// supply just Check.
class PaperPlaneTournamentValidatorBase : public CommonEventPackageValidator {
public:
    PaperPlaneTournamentValidatorBase(Subject subject, Registrar& registrar)
        : CommonEventPackageValidator(std::move(subject)), _registrar(registrar) {}

protected:
    // A reference, so the registrar has to live at least as long as the validator, which is handed
    // out as a shared_ptr.
    Registrar& _registrar;
};

// Loads the table of contents first, since the paths of all the other assets come from it, then
// tries each asset as the type that it must have. A single missing asset rejects the whole
// package.
class PaperPlaneTournamentValidatorResources : public PaperPlaneTournamentValidatorBase {
public:
    using PaperPlaneTournamentValidatorBase::PaperPlaneTournamentValidatorBase;

private:
    void Check() override {
        const auto bundle = Load<PaperPlaneTournamentEventBundleData>("PaperPlaneTournament_EventBundleData.asset");
        if (!bundle) return Reject("Has no BundleData");

        // The loaders of these two assign them while they test, because the registrar needs the
        // objects. For the other assets it is enough that they load; the registrar gets their
        // paths within the bundle.
        engine::Ref<ui::UiSceneSettingsBase> windows;
        Registrar::Themes themes;
        // The type travels as a std::type_identity argument so that T can be deduced, as a lambda
        // can't be called with loads<T>(). The result is a test that tells whether a path loads as
        // T.
        const auto loads = [this]<class T>(std::type_identity<T>) {
            return [this](const std::string& path) { return static_cast<bool>(Load<T>(path)); };
        };
        const struct {
            // Refers to the string inside the bundle, which stays alive until the end of Check.
            const std::string& Path;
            std::string_view Name;
            std::function<bool(const std::string& path)> Loads;
            // Takes Name unless an entry gives its own text, which works because Name is declared,
            // and so initialized, before it. For "Widget" an empty path is reported as "Has no
            // WidgetPath", and one that doesn't load as "Has no Widget".
            std::string_view Lacks = Name;  ///< in the report of one that doesn't load
        } assets[] = {{bundle->UiSceneSettingsPath, "UiSceneSettings",
                       [&](const std::string& path) { return bool(windows = Load<ui::UiSceneSettingsBase>(path)); }},
                      {bundle->ThemesPath, "Themes",
                       [&](const std::string& path) {
                           return bool(themes = Load<events::CommonEventThemesProviderSimpleScriptableStrings>(path));
                       }},
                      {bundle->TutorialPagesPath, "TutorialPages",
                       loads(std::type_identity<events::CommonTutorialSliderPagesScriptable>()), "Tutorial ages"},
                      {bundle->FinishContentLosePath, "FinishContentLose",
                       loads(std::type_identity<events::CommonFinishPopupContent>())},
                      {bundle->RewardSliderPagePath, "RewardSliderPage",
                       loads(std::type_identity<events::CommonRewardSliderPage>())},
                      {bundle->MedalSettingsPath, "MedalSettings",
                       loads(std::type_identity<PaperPlaneTournamentMedalSettings>())},
                      {bundle->WidgetContentPath, "WidgetContent",
                       loads(std::type_identity<PaperPlaneTournamentWidgetContent>())},
                      {bundle->WidgetPath, "Widget", loads(std::type_identity<PaperPlaneTournamentWidgetController>())},
                      {bundle->WalletsWidgetSettingsPath, "WalletsWidgetSettings",
                       loads(std::type_identity<PaperPlaneTournamentWalletsWidgetSettings>())},
                      {bundle->ScreenSettingsPath, "ScreenSettings",
                       loads(std::type_identity<PaperPlaneTournamentEventScreenSettingsScriptable>())},
                      {bundle->ProgressBarSettingsPath, "ProgressBarSettings",
                       loads(std::type_identity<PaperPlaneTournamentProgressBarSettings>())},
                      {bundle->PromoPopupSettingsPath, "PromoPopupSettings",
                       loads(std::type_identity<PaperPlaneTournamentPromoPopupSettingsScriptable>())}};
        // Stops at the first failure, so a report names one asset, the earliest in the table.
        for (const auto& asset : assets) {
            if (asset.Path.empty()) return Reject(fmt::format("Has no {}Path", asset.Name));
            if (!asset.Loads(asset.Path)) return Reject(fmt::format("Has no {}", asset.Lacks));
        }
        Accept();
        // Both windows and themes are set by now, since the loop gets here only if their loaders
        // have succeeded.
        _registrar.RegisterResources(bundle, windows, themes);
    }
};

// The package is good as soon as its one asset loads as text files. The texts themselves aren't
// looked into here.
class PaperPlaneTournamentValidatorLocalization : public PaperPlaneTournamentValidatorBase {
public:
    using PaperPlaneTournamentValidatorBase::PaperPlaneTournamentValidatorBase;

private:
    void Check() override {
        const auto texts =
            Load<localization::LocalizationTextFiles>("PaperPlaneTournament_LocalizationFiles_Full.asset");
        if (!texts) return Reject("Has no Localization");
        Accept();
        _registrar.RegisterLocalization(texts);
    }
};

// Checks the balance in three steps, each with its own report: the bytes are there, they can be
// deserialized, and the values pass FindErrors. A later step relies on the earlier ones.
class PaperPlaneTournamentValidatorLevels : public PaperPlaneTournamentValidatorBase {
public:
    using PaperPlaneTournamentValidatorBase::PaperPlaneTournamentValidatorBase;

private:
    void Check() override {
        const Bytes bytes = LoadBytes("PaperPlaneTournamentBalance");
        if (bytes.empty()) return Reject("Has no Balance");
        // Dereferenced below only after TryDeserialize has returned true.
        std::optional<PaperPlaneTournamentEventBalance> balance;
        std::string error;
        if (!PaperPlaneTournamentSerializer::TryDeserialize(bytes, balance, &error))
            return Reject("Can't deserialize Balance, exc: " + error);
        // An empty string means no errors. Otherwise the text is kept in the condition's variable
        // so that the report can quote it.
        if (const std::string errors = balance->FindErrors(); !errors.empty())
            return Reject("Balance validation error: " + errors);
        Accept();
        // The balance is a local passed by reference, so whoever receives it has to copy what is
        // to be kept after Check.
        _registrar.RegisterLevels(*balance);
    }
};

}  // namespace

std::shared_ptr<CommonEventPackageValidator> CreateValidator(CommonEventPackageValidator::Subject subject,
                                                             Registrar& registrar) {
    using enum events::EventPackageType;
    // The type is read before any branch moves the subject away.
    switch (subject.Package.Type()) {
        case Banner:
            return std::make_shared<events::CommonEventBannerValidator<PaperPlaneTournamentEventBannerData,
                                                                       PaperPlaneTournamentEventBanner>>(
                std::move(subject), "PaperPlaneTournament_EventBannerData.asset", [&registrar](const auto& content) {
                    // Runs with the banner's loaded content. The registrar is captured by
                    // reference, so it has to be alive then too.
                    registrar.RegisterBanner(content.Banner.asset(), content.Texts, content.Themes);
                });
        case Resources:
            return std::make_shared<PaperPlaneTournamentValidatorResources>(std::move(subject), registrar);
        case Localization:
            return std::make_shared<PaperPlaneTournamentValidatorLocalization>(std::move(subject), registrar);
        // Leaves the switch for the return below, which thereby also serves any value outside the
        // four named ones.
        case Levels:
            break;
    }
    return std::make_shared<PaperPlaneTournamentValidatorLevels>(std::move(subject), registrar);
}

}  // namespace quillora::paper_plane
