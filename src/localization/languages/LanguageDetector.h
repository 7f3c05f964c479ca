#pragma once

#include <string>
#include <vector>

#include "localization/languages/LocalizationLanguage.h"

namespace quillora::localization {

/// The languages that the device's owner prefers, the first one most.
class ILanguageDetector {
public:
    virtual ~ILanguageDetector() = default;
    /// For each language "zh_Hans" and "zh_CN", as far as the parts are known, and "zh".
    virtual std::vector<std::string> GetLocalizationCodes() const = 0;
    virtual std::vector<LocalizationLanguage> GetLanguages() const = 0;

    REFLECT(ILanguageDetector, ())
};

class LanguageDetector : public engine::Tracked, public ILanguageDetector {
public:
    explicit LanguageDetector(engine::Ref<platform::INimboUtils> utils) : _utils(std::move(utils)) {}
    std::vector<std::string> GetLocalizationCodes() const override;
    std::vector<LocalizationLanguage> GetLanguages() const override;

private:
    engine::Ref<platform::INimboUtils> _utils;

    REFLECT(LanguageDetector, (engine::Tracked, ILanguageDetector))
};

}  // namespace quillora::localization
