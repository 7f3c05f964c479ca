#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "localization/languages/LocalizationLanguage.h"
#include "localization/numbers/CultureNumberFormatter.h"
#include "localization/texts/ILocalizationFileProvider.h"

namespace quillora::localization {

/// The game's texts in the current language:
///
///     label.setText(localization->GetValueByKey("common_ok"));
///
/// Language codes are lower case without separators: "ptbr" for pt-BR.
class ILocalizationController {
public:
    virtual ~ILocalizationController() = default;
    /// After every change of the language.
    virtual engine::Event<>& OnLanguageChange() = 0;
    virtual ILocalizationFileProvider& Provider() const = 0;
    virtual const CultureNumberFormatter& NumberFormatter() const = 0;
    /// Once; later calls do nothing.
    virtual void Initialize() = 0;

    /// Empty when no text has the key.
    virtual std::string GetValueByKey(std::string_view key) const = 0;
    /// By the name of an enumeration's member.
    template <class E>
        requires std::is_enum_v<E>
    std::string GetValueByKey(E key) const {
        return GetValueByKey(engine::enumName(key));
    }

    virtual std::vector<std::string> GetLanguagesList() const = 0;        ///< every code of every file
    virtual std::vector<std::string> GetLanguagesListUnique() const = 0;  ///< one code for each file
    virtual std::vector<LocalizationLanguage> GetLanguages() const = 0;
    virtual std::vector<LocalizationLanguage> GetLanguagesUnique() const = 0;
    virtual std::string GetActual() const = 0;  ///< the current language's code
    virtual std::string GetDefault() const = 0;
    virtual bool IsExist(std::string_view code) const = 0;

    /// Whether the current language is written from right to left.
    virtual bool IsArabic() const = 0;
    /// Whether texts from right to left show Arabic-Indic digits.
    virtual bool UseHindu() const = 0;
    virtual bool UseHijriCalendar() const = 0;

    /// Also takes codes as others write them, such as "pt-BR". A language that there isn't selects the default one.
    virtual void SetLanguage(const std::string& code) = 0;

    REFLECT(ILocalizationController, ())
};

}  // namespace quillora::localization
