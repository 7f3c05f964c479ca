/*
 * Copies the provider's separators into the marks that FormatNumber uses, so a later change of
 * language shows only after another call.
 */
#include "localization/numbers/CultureNumberFormatter.h"

#include "localization/texts/ILocalizationFileProvider.h"

namespace quillora::localization {

void CultureNumberFormatter::ConfigureCultureInfo() {
    const auto orEnglish = [&](SeparatorType type, const char* english) {
        const std::string separator = _provider.GetSeparator(type);
        // Each mark falls back by itself.
        return separator.empty() ? english : separator;
    };
    _actualCultureInfo = {.group = orEnglish(SeparatorType::NumberGroupSeparator, ","),
                          .decimal = orEnglish(SeparatorType::NumberDecimalSeparator, ".")};
}

}  // namespace quillora::localization
