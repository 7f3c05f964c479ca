#pragma once

#include "engine/base/Pattern.h"

namespace quillora::localization {

class ILocalizationFileProvider;

/// Writes numbers as the current language does: 1.234.567 in German. Digits are always 0 to 9.
class CultureNumberFormatter {
public:
    explicit CultureNumberFormatter(const ILocalizationFileProvider& provider) : _provider(provider) {}
    /// Takes over the current language.
    void ConfigureCultureInfo();

    /// "N0" is a whole number in groups of three digits; see engine::formatNumber for others.
    template <class T>
        requires std::is_arithmetic_v<T>
    std::string FormatNumber(T number, std::string_view pattern) const {
        return engine::formatNumber(engine::patternValue(number), pattern, _actualCultureInfo);
    }

private:
    const ILocalizationFileProvider& _provider;
    engine::NumberMarks _actualCultureInfo;
};

}  // namespace quillora::localization
