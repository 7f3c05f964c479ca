#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"

namespace quillora::localization {

/// What windows need to know of the language.
class ILocalizationListener {
public:
    virtual ~ILocalizationListener() = default;
    /// With the code of the new language.
    virtual engine::Event<const std::string&>& LocalizationChanged() = 0;
    virtual std::string GetLanguageCode() const = 0;
    virtual std::string GetDefaultLanguageCode() const = 0;
    /// Whether the current language is written from right to left.
    virtual bool IsArabic() const = 0;

    REFLECT(ILocalizationListener, ())
};

}  // namespace quillora::localization
