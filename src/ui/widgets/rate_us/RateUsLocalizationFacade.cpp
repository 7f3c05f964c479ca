/*
 * Decides whether the rating window speaks through its own downloaded texts and fonts or through
 * the game's. The game's are in use from construction on. Once the configuration wants the custom
 * window, the texts are loaded, the module's controllers are built from them and a language is
 * selected. `SelectLocalizationController` then makes the final choice just before the window
 * opens, from `_moduleHasLanguage` and the state of the fonts.
 */
#include "ui/widgets/rate_us/RateUsLocalizationFacade.h"

#include "localization/languages/Codes.h"

namespace quillora::widgets {

// `services` has been moved from by the time the manager is built, so the manager takes its
// provider from the field.
RateUsLocalizationFacade::RateUsLocalizationFacade(Services services)
    : _services(std::move(services)), _resourcesManager(_services.ResourcesProvider) {
    UseProjectLocalization();
}

void RateUsLocalizationFacade::Initialize(engine::Ref<RateUsLogicController> rules,
                                          engine::Ref<RateUsConfig> defaultConfig) {
    _rules = std::move(rules);
    _defaultConfig = std::move(defaultConfig);
    if (ShouldUseCustomLocalization()) return TryToInitializeRateUsLocalization();
    // Each later update may get here again; the check in `TryToInitializeRateUsLocalization` keeps
    // it from loading twice.
    _services.ConfigController->ConfigUpdated().subscribe(this, [this] {
        if (ShouldUseCustomLocalization()) TryToInitializeRateUsLocalization();
    });
}

bool RateUsLocalizationFacade::ShouldUseCustomLocalization() {
    // More than a lookup: it also recomputes the ends of the pauses and saves the counter of lost
    // games.
    const RateUsConfig config = _rules->GetConfigFromNative(*_defaultConfig);
    return config.IsEnabled && config.CustomUiForAndroid;
}

void RateUsLocalizationFacade::TryToInitializeRateUsLocalization() {
    // The exchange sets the flag and tests it in one step: the first caller sees false and goes
    // on, a second sees true and leaves. Both callbacks clear it, so a load can be tried again
    // after a failure.
    if (_moduleLocalization || std::exchange(_isLoading, true)) return;
    _resourcesManager.LoadTextLocalization(
        RateUsConstants::TextsResourceId, [this](RateUsLocalizationConfig& config) { OnLoadSuccess(config); },
        [this] { OnLoadFail(); });
}

void RateUsLocalizationFacade::OnLoadSuccess(RateUsLocalizationConfig& config) {
    _isLoading = false;
    InitializeModuleLocalization(config);
    UseModuleLocalization();
    SelectModuleLanguage();
}

void RateUsLocalizationFacade::OnLoadFail() {
    _isLoading = false;
    UseProjectLocalization();
}

void RateUsLocalizationFacade::InitializeModuleLocalization(RateUsLocalizationConfig& config) {
    auto provider = std::make_unique<RateUsLocalizationTextFileProvider>(&config, _services.LanguageDetector,
                                                                         _services.CultureInfoConfig);
    provider->Initialize();
    _moduleLocalization = std::make_unique<RateUsLocalizationController>(std::move(provider));
    // Before the fonts, which ask this controller for its language as soon as they are
    // initialized.
    _moduleLocalization->Initialize();
    _moduleFonts = std::make_unique<RateUsFontsController>(_moduleLocalization.get(), _services.FontsSettings,
                                                           _services.ResourcesProvider);
    _moduleFonts->Initialize();
}

void RateUsLocalizationFacade::SetPreferredLanguage(const std::string& code) {
    // Stored first, because the selection reads it from there. If the texts haven't arrived yet,
    // `OnLoadSuccess` applies it later.
    _services.DataProvider->SetValue(RateUsConstants::RatePreferredLanguageCode, code);
    SelectModuleLanguage();
}

void RateUsLocalizationFacade::ResetPreferredLanguage() {
    _services.DataProvider->Delete(RateUsConstants::RatePreferredLanguageCode);
    SelectModuleLanguage();
}

void RateUsLocalizationFacade::SelectModuleLanguage() {
    if (!_moduleLocalization) return;
    std::vector<std::string> wanted = _services.LanguageDetector->GetLocalizationCodes();
    // The preferred code goes before the device's. With "pl" preferred, a device of "de" and "en",
    // and texts in "en" and "de", the choice is "de".
    wanted.insert(wanted.begin(),
                  _services.DataProvider->GetValue<std::string>(RateUsConstants::RatePreferredLanguageCode));
    const auto code =
        std::ranges::find_if(wanted, [this](const std::string& one) { return HasLocalizationForCode(one); });
    _moduleHasLanguage = code != wanted.end();
    // When nothing matches, the module keeps its language, but the false flag makes the window use
    // the game's texts.
    if (_moduleHasLanguage) _moduleLocalization->SetLanguage(*code);
}

bool RateUsLocalizationFacade::HasLocalizationForCode(const std::string& code) const {
    if (code.empty()) return false;
    std::vector<std::string> parts;
    const std::string whole = localization::LocalizationTextFileProviderBase::FormatLangCode(code, parts);
    const std::vector<std::string> spoken = _moduleLocalization->GetLanguagesList();
    // The first part of the code is enough: if the parts begin with "pt", texts in "pt" serve a
    // regional variant that has none of its own.
    return localization::Contains(spoken, whole) || (!parts.empty() && localization::Contains(spoken, parts.front()));
}

void RateUsLocalizationFacade::SelectLocalizationController() {
    // The flag becomes true only after the module has been built, so `_moduleFonts` isn't touched
    // before it exists.
    if (_moduleHasLanguage && _moduleFonts->IsFontReady())
        UseModuleLocalization();
    else
        UseProjectLocalization();
}

void RateUsLocalizationFacade::Use(engine::Ref<localization::LocalizationControllerBase> texts,
                                   engine::Ref<localization::TmpFontsControllerBase> fonts) {
    // Has to precede the move below, which empties `texts`.
    _listener.SetLocalizationController(texts);
    _currentController = std::move(texts);
    _currentFontsController = std::move(fonts);
}

}  // namespace quillora::widgets
