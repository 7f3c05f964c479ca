#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::localization {

/// Texts that a module of the game brings along. A module may have several providers of its type, each with a name.
class IAdditionalLocalizationProvider {
public:
    virtual ~IAdditionalLocalizationProvider() = default;
    /// The higher one is asked first.
    virtual int ProviderPriority() const = 0;
    virtual const std::string& ProviderName() const = 0;  ///< its type
    virtual const std::string& InternalName() const = 0;
    virtual bool HasAnyLanguageFile() const = 0;
    virtual void SetLanguageCode(const std::string& code) = 0;
    virtual bool HasLanguageCode(const std::string& code) const = 0;
    virtual bool TryGetValue(std::string_view key, std::string& value) const = 0;

    REFLECT(IAdditionalLocalizationProvider, ())
};

class AdditionalProvidersManager {
public:
    /// False without a type or name, or when the type has one of that name.
    bool AddProvider(std::shared_ptr<IAdditionalLocalizationProvider> provider);
    bool TryRemoveProvider(const std::string& type);
    /// The type stays known, also when this was its last provider.
    bool TryRemoveProvider(const std::string& type, const std::string& internalName);
    bool HasProvider(const std::string& type) const { return _additionalProviders.contains(type); }
    bool HasProvider(const std::string& type, const std::string& internalName) const;

    /// The providers of the type, in the order they were added.
    bool TryGetValueByKey(std::string_view key, const std::string& type, std::string& value) const;
    /// All providers.
    bool TryGetValueByKey(std::string_view key, std::string& value) const;
    void SetLanguageCode(const std::string& code);

private:
    using Providers = std::vector<std::shared_ptr<IAdditionalLocalizationProvider>>;

    std::map<std::string, Providers> _additionalProviders;  // by type
    Providers _providers;                                   // the highest priority first
};

}  // namespace quillora::localization
