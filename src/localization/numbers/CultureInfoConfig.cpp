/*
 * Searches the entries in order for a separator of the wanted type.
 */
#include "localization/numbers/CultureInfoConfig.h"

#include "localization/languages/Codes.h"

namespace quillora::localization {

std::string CultureInfoConfig::GetSeparator(const std::string& languageCode, SeparatorType type) const {
    for (const CultureInfoData& culture : CulturesInfo) {
        if (!Contains(culture.languageCodes, languageCode)) continue;
        // An entry that has the language but not this type doesn't end the search, so a language's
        // two separators may stand in different entries.
        for (const SeparatorInfo& info : culture.separators)
            if (info.type == type) return info.separator;
    }
    return {};
}

}  // namespace quillora::localization
