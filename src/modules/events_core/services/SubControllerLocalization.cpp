/*
 * Ties each event's texts to the game's localization controller under a name made from the event's
 * type and id. A provider is created first and registered in a second step; look-ups and removals
 * build the same name again, so they need no handle to the provider. Adding and look-ups need
 * Initialize to have run, while removal copes without it.
 */
#include "modules/events_core/services/SubControllerLocalization.h"

#include "localization/arabic/ArabicFixer.h"
#include "modules/events_core/services/LocalizationUtils.h"

namespace quillora::events {

std::shared_ptr<SubControllerLocalization::Provider> SubControllerLocalization::CreateAdditionalProvider(
    std::uint32_t eventType, std::uint32_t eventId, engine::Ref<localization::ILocalizationFiles> localizationFiles,
    const ProviderOptions& options) const {
    auto provider = std::make_shared<Provider>(LocalizationUtils::GetProviderName(eventType, eventId),
                                               LocalizationUtils::GetProviderPart(options.Part).Name,
                                               std::move(localizationFiles), options.Priority);
    if (options.WithInitialize) provider->Initialize(_localization->GetActual());
    return provider;
}

bool SubControllerLocalization::TryAddLocalizationEvent(std::shared_ptr<Provider> provider) const {
    return _localization->TryAddAdditionalProvider(std::move(provider));
}

bool SubControllerLocalization::TryRemoveLocalizationEvent(std::uint32_t eventType, std::uint32_t eventId,
                                                           std::string_view part) const {
    // Without a controller nothing can have been added through this object, so there is nothing to
    // remove.
    if (!_localization) return true;
    const std::string name = LocalizationUtils::GetProviderName(eventType, eventId);
    const auto [partName, isMain] = LocalizationUtils::GetProviderPart(part);
    // The presence check comes first, so false is left for one case: the provider is there and
    // couldn't be removed.
    if (isMain) return !_localization->HasProvider(name) || _localization->TryRemoveProvider(name);
    return !_localization->HasProvider(name, partName) || _localization->TryRemoveProvider(name, partName);
}

std::string SubControllerLocalization::GetTranslation(std::string_view key, std::uint32_t eventType,
                                                      std::uint32_t eventId, TranslationOptions options) const {
    const std::string text = _localization->GetValueByKey(key, LocalizationUtils::GetProviderName(eventType, eventId),
                                                          options.UseGeneralAsFallback);
    // The fixer runs only for Arabic; other languages get the text as it was found.
    return options.WithFix && IsArabic() ? localization::ArabicFixer::Fix(text, false, UseHindu()) : text;
}

}  // namespace quillora::events
