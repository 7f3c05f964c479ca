#pragma once

#include <memory>

#include "core/log/Tag.h"
#include "localization/ILocalizationController.h"
#include "localization/ILocalizationListener.h"
#include "localization/texts/AdditionalProvidersManager.h"

namespace quillora::localization {

/// The current language and its texts. Modules of the game add texts of their own, which are asked after the main ones.
class LocalizationControllerBase : public engine::Tracked, public ILocalizationController {
public:
    static inline const log::Tag LogTag{"[Localization]"};

    explicit LocalizationControllerBase(std::unique_ptr<ILocalizationFileProvider> provider);

    /// The program's one controller, for components that the service container doesn't make. None before it is ready.
    static engine::Ref<LocalizationControllerBase> Instance() { return _Instance; }

    engine::Event<>& OnLanguageChange() override { return _onLanguageChange; }
    /// Asks every localized text on the screen to show its text again.
    engine::Event<> TextComponentsUpdate;
    void UpdateTextComponents() { TextComponentsUpdate.raise(); }

    ILocalizationFileProvider& Provider() const override { return *_provider; }
    const CultureNumberFormatter& NumberFormatter() const override { return _numberFormatter; }
    void Initialize() override;

    using ILocalizationController::GetValueByKey;
    std::string GetValueByKey(std::string_view key) const override { return GetValueByKey(key, true); }
    std::string GetValueByKey(std::string_view key, bool useAdditionalAsFallback) const;
    /// From the providers of one type, such as one event's texts; then perhaps from the main texts.
    std::string GetValueByKey(std::string_view key, const std::string& providerType, bool useMainAsFallback) const;
    template <class E>
        requires std::is_enum_v<E>
    std::string GetValueByKey(E key, const std::string& providerType, bool useMainAsFallback) const {
        return GetValueByKey(engine::enumName(key), providerType, useMainAsFallback);
    }

    std::vector<std::string> GetLanguagesList() const override { return _provider->GetLanguagesList(); }
    std::vector<std::string> GetLanguagesListUnique() const override { return _provider->GetLanguagesListUnique(); }
    std::vector<LocalizationLanguage> GetLanguages() const override { return _provider->GetLanguages(); }
    std::vector<LocalizationLanguage> GetLanguagesUnique() const override { return _provider->GetLanguagesUnique(); }
    std::string GetActual() const override { return _provider->GetActualCode(); }
    std::string GetDefault() const override { return _provider->GetDefaultCode(); }
    std::string GetActualFileCode() const { return _provider->GetActualFileCode(); }
    std::vector<std::string> GetAllFileCodes() const { return _provider->GetAllFileCodes(); }
    bool IsExist(std::string_view code) const override { return _provider->IsExist(code); }
    bool IsArabic() const override { return _provider->IsArabic(); }
    bool UseHindu() const override { return _provider->UseHindu(); }
    bool UseHijriCalendar() const override { return _provider->UseHijriCalendar(); }
    void SetLanguage(const std::string& code) override;

    /// False when the provider has no files, or one of the same type and name is there already.
    bool TryAddAdditionalProvider(std::shared_ptr<IAdditionalLocalizationProvider> provider);
    bool TryRemoveProvider(const std::string& type) { return _providersManager.TryRemoveProvider(type); }
    bool TryRemoveProvider(const std::string& type, const std::string& internalName) {
        return _providersManager.TryRemoveProvider(type, internalName);
    }
    bool HasProvider(const std::string& type) const { return _providersManager.HasProvider(type); }
    bool HasProvider(const std::string& type, const std::string& internalName) const {
        return _providersManager.HasProvider(type, internalName);
    }

protected:
    static engine::Ref<LocalizationControllerBase> _Instance;

private:
    const std::unique_ptr<ILocalizationFileProvider> _provider;
    CultureNumberFormatter _numberFormatter;
    AdditionalProvidersManager _providersManager;
    bool _isInitialized = false;
    engine::Event<> _onLanguageChange;

    REFLECT(LocalizationControllerBase, (engine::Tracked, ILocalizationController))
};

/// The controller of the game itself: `Initialize` makes it the program's one.
class LocalizationController : public LocalizationControllerBase {
public:
    using LocalizationControllerBase::LocalizationControllerBase;
    static engine::Ref<LocalizationController> Instance();
    void Initialize() override;

    REFLECT(LocalizationController, (LocalizationControllerBase))
};

class LocalizationListener : public engine::Tracked, public ILocalizationListener {
public:
    /// Without a controller it follows the program's one.
    explicit LocalizationListener(engine::Ref<LocalizationControllerBase> controller = {});

    engine::Event<const std::string&>& LocalizationChanged() override { return _localizationChanged; }
    std::string GetLanguageCode() const override { return _controller->GetActual(); }
    std::string GetDefaultLanguageCode() const override { return _controller->GetDefault(); }
    bool IsArabic() const override { return _controller->IsArabic(); }

private:
    engine::Ref<LocalizationControllerBase> _controller;
    engine::Event<const std::string&> _localizationChanged;

    REFLECT(LocalizationListener, (engine::Tracked, ILocalizationListener))
};

}  // namespace quillora::localization
