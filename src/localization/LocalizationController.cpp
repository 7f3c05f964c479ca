/*
 * Looks up texts in the main provider and the additional ones, and switches the language for both.
 * Each switch updates providers and number format before the event is raised, so that subscribers
 * find everything in the new language.
 */
#include "localization/LocalizationController.h"

#include "engine/base/Log.h"

namespace quillora::localization {

engine::Ref<LocalizationControllerBase> LocalizationControllerBase::_Instance;

// The formatter refers to the provider now owned by `_provider`, which therefore must stay
// declared before it.
LocalizationControllerBase::LocalizationControllerBase(std::unique_ptr<ILocalizationFileProvider> provider)
    : _provider(std::move(provider)), _numberFormatter(*_provider) {}

void LocalizationControllerBase::Initialize() {
    // The flag is set before the work, so a subscriber that calls this again during the event
    // returns at once.
    if (std::exchange(_isInitialized, true)) return;
    _numberFormatter.ConfigureCultureInfo();
    _onLanguageChange.raise();
}

std::string LocalizationControllerBase::GetValueByKey(std::string_view key, bool useAdditionalAsFallback) const {
    std::string value;
    if (_provider->TryGetValue(key, value) || !useAdditionalAsFallback) return value;
    // Only a key that both sources lack is logged, and an empty key is passed over silently.
    if (!_providersManager.TryGetValueByKey(key, value) && !key.empty())
        engine::Log::warning(fmt::format("No text has the key \"{}\"", key));
    return value;
}

// Here the additional providers come first and the main texts second. A missing text gives an
// empty string without a warning.
std::string LocalizationControllerBase::GetValueByKey(std::string_view key, const std::string& providerType,
                                                      bool useMainAsFallback) const {
    std::string value;
    if (!_providersManager.TryGetValueByKey(key, providerType, value) && useMainAsFallback)
        _provider->TryGetValue(key, value);
    return value;
}

void LocalizationControllerBase::SetLanguage(const std::string& code) {
    if (code.empty() || code == GetActual()) return;
    _provider->SetActualLocalization(code);
    _providersManager.SetLanguageCode(code);
    _numberFormatter.ConfigureCultureInfo();
    _onLanguageChange.raise();
}

bool LocalizationControllerBase::TryAddAdditionalProvider(std::shared_ptr<IAdditionalLocalizationProvider> provider) {
    // The order matters: null is ruled out before the call, and the pointer is moved away only at
    // the end.
    return provider && provider->HasAnyLanguageFile() && _providersManager.AddProvider(std::move(provider));
}

engine::Ref<LocalizationController> LocalizationController::Instance() {
    // Null while there is no instance, or when it is of another class.
    return dynamic_cast<LocalizationController*>(_Instance.get());
}

void LocalizationController::Initialize() {
    // Set before the base raises its event, so that subscribers can already use `Instance()`.
    _Instance = this;
    LocalizationControllerBase::Initialize();
}

LocalizationListener::LocalizationListener(engine::Ref<LocalizationControllerBase> controller)
    : _controller(controller ? std::move(controller) : LocalizationControllerBase::Instance()) {
    _controller->OnLanguageChange().subscribe(this, [this] { _localizationChanged.raise(_controller->GetActual()); });
}

}  // namespace quillora::localization
