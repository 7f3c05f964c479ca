#pragma once

#include "localization/texts/AdditionalProvidersManager.h"
#include "localization/texts/LocalizationTextFileProviderBase.h"

namespace quillora::localization {

/// The texts of a module in files of their own. It follows the game's language as far as the files have it.
class AdditionalLocalizationTextFileProvider : public LocalizationTextFileProviderBase,
                                               public IAdditionalLocalizationProvider {
public:
    AdditionalLocalizationTextFileProvider(std::string type, std::string internalName,
                                           engine::Ref<ILocalizationFiles> localizationFiles, int priority)
        : LocalizationTextFileProviderBase(std::move(localizationFiles)),
          _providerPriority(priority),
          _providerName(std::move(type)),
          _internalName(std::move(internalName)) {}

    /// Chooses the first language. Once; later calls do nothing.
    void Initialize(const std::string& code);

    int ProviderPriority() const override { return _providerPriority; }
    const std::string& ProviderName() const override { return _providerName; }
    const std::string& InternalName() const override { return _internalName; }
    bool HasAnyLanguageFile() const override { return !Files().empty(); }
    void SetLanguageCode(const std::string& code) override { TryUpdateLanguageCode(code); }
    bool HasLanguageCode(const std::string& code) const override { return AnyFileHasCode(code); }
    bool TryGetValue(std::string_view key, std::string& value) const override { return TryGetValueByKey(key, value); }

private:
    const int _providerPriority;
    const std::string _providerName, _internalName;
    bool _isInitialized = false;

    REFLECT(AdditionalLocalizationTextFileProvider, (engine::Tracked, IAdditionalLocalizationProvider))
};

}  // namespace quillora::localization
