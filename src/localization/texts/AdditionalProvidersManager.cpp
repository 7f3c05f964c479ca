/*
 * Keeps each provider in two places: under its type, in the order added, and in one list sorted by
 * priority. Adding and removing change both, so that they hold the same providers. A look-up with
 * a type walks the first, one without walks the second, and both stop at the first provider that
 * has the key.
 */
#include "localization/texts/AdditionalProvidersManager.h"

#include <algorithm>

namespace quillora::localization {

bool AdditionalProvidersManager::AddProvider(std::shared_ptr<IAdditionalLocalizationProvider> provider) {
    if (!provider || provider->ProviderName().empty() || provider->InternalName().empty()) return false;
    if (HasProvider(provider->ProviderName(), provider->InternalName())) return false;
    // Copied here, since the sorted list below takes the pointer over.
    _additionalProviders[provider->ProviderName()].push_back(provider);
    const auto isHigher = [](int priority, const auto& other) { return priority > other->ProviderPriority(); };
    // Goes before the first one of lower priority, so equals keep the order they were added in: a
    // 3 put into 5, 3, 1 lands between 3 and 1.
    _providers.insert(std::upper_bound(_providers.begin(), _providers.end(), provider->ProviderPriority(), isHigher),
                      std::move(provider));
    return true;
}

bool AdditionalProvidersManager::TryRemoveProvider(const std::string& type) {
    std::erase_if(_providers, [&](const auto& provider) { return provider->ProviderName() == type; });
    // Also true for a type whose providers were all removed by name, as its empty list still
    // stands here.
    return _additionalProviders.erase(type) > 0;
}

bool AdditionalProvidersManager::TryRemoveProvider(const std::string& type, const std::string& internalName) {
    if (!HasProvider(type, internalName)) return false;
    const auto isIt = [&](const auto& provider) {
        return provider->ProviderName() == type && provider->InternalName() == internalName;
    };
    std::erase_if(_providers, isIt);
    std::erase_if(_additionalProviders[type], isIt);
    return true;
}

bool AdditionalProvidersManager::HasProvider(const std::string& type, const std::string& internalName) const {
    const auto providers = _additionalProviders.find(type);
    return providers != _additionalProviders.end() &&
           std::any_of(providers->second.begin(), providers->second.end(),
                       [&](const auto& provider) { return provider->InternalName() == internalName; });
}

namespace {

bool Find(const auto& providers, std::string_view key, std::string& value) {
    // Cleared first, so that an old text doesn't remain when there is no provider to ask.
    value.clear();
    return std::any_of(providers.begin(), providers.end(),
                       [&](const auto& provider) { return provider->TryGetValue(key, value); });
}

}  // namespace

bool AdditionalProvidersManager::TryGetValueByKey(std::string_view key, const std::string& type,
                                                  std::string& value) const {
    const auto providers = _additionalProviders.find(type);
    if (providers != _additionalProviders.end()) return Find(providers->second, key, value);
    value.clear();
    return false;
}

bool AdditionalProvidersManager::TryGetValueByKey(std::string_view key, std::string& value) const {
    return Find(_providers, key, value);
}

void AdditionalProvidersManager::SetLanguageCode(const std::string& code) {
    // A provider added later doesn't get this code from here.
    for (const auto& provider : _providers) provider->SetLanguageCode(code);
}

}  // namespace quillora::localization
