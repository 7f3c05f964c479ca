#pragma once

#include "ui/widgets/rate_us/RateUsFontsController.h"
#include "ui/widgets/rate_us/RateUsLocalization.h"
#include "ui/widgets/rate_us/RateUsLogicController.h"
#include "ui/widgets/rate_us/RateUsResourcesManager.h"

namespace quillora::widgets {

/// Chooses the window's texts and fonts. It downloads its own, which speak more languages than the game; while
/// anything of them is missing, the game's will do.
class RateUsLocalizationFacade : public engine::Tracked {
public:
    struct Services {
        engine::Ref<data_management::IDataProvider> DataProvider;
        engine::Ref<qgas::ResourcesProvider> ResourcesProvider;
        engine::Ref<localization::ILanguageDetector> LanguageDetector;
        engine::Ref<localization::LocalizationControllerBase> ProjectLocalization;
        engine::Ref<localization::TmpFontsControllerBase> ProjectFonts;
        engine::Ref<localization::CultureInfoConfig> CultureInfoConfig;
        engine::Ref<RateUsFontsSettings> FontsSettings;
        engine::Ref<platform::IConfigController> ConfigController;
    };

    explicit RateUsLocalizationFacade(Services services);
    /// The texts are downloaded once the configuration wants the game's own window.
    void Initialize(engine::Ref<RateUsLogicController> rules, engine::Ref<RateUsConfig> defaultConfig);

    /// The game's language, which goes before the device's. It is kept for the next run.
    void SetPreferredLanguage(const std::string& code);
    void ResetPreferredLanguage();

    /// Right before the window opens; then it reads the following.
    void SelectLocalizationController();
    RateUsLocalizationListener& LocalizationListener() { return _listener; }
    const engine::Ref<localization::LocalizationControllerBase>& CurrentController() const {
        return _currentController;
    }
    const engine::Ref<localization::TmpFontsControllerBase>& CurrentFontsController() const {
        return _currentFontsController;
    }

private:
    bool ShouldUseCustomLocalization();
    void TryToInitializeRateUsLocalization();
    void OnLoadSuccess(RateUsLocalizationConfig& config);
    void OnLoadFail();
    void InitializeModuleLocalization(RateUsLocalizationConfig& config);
    void SelectModuleLanguage();
    bool HasLocalizationForCode(const std::string& code) const;
    void UseModuleLocalization() { Use(_moduleLocalization.get(), _moduleFonts.get()); }
    void UseProjectLocalization() { Use(_services.ProjectLocalization, _services.ProjectFonts); }
    void Use(engine::Ref<localization::LocalizationControllerBase> texts,
             engine::Ref<localization::TmpFontsControllerBase> fonts);

    const Services _services;
    engine::Ref<RateUsLogicController> _rules;
    engine::Ref<RateUsConfig> _defaultConfig;

    RateUsResourcesManager _resourcesManager;
    bool _isLoading = false;
    std::unique_ptr<RateUsLocalizationController> _moduleLocalization;
    std::unique_ptr<RateUsFontsController> _moduleFonts;
    bool _moduleHasLanguage = false;

    RateUsLocalizationListener _listener;
    engine::Ref<localization::LocalizationControllerBase> _currentController;
    engine::Ref<localization::TmpFontsControllerBase> _currentFontsController;
};

}  // namespace quillora::widgets
