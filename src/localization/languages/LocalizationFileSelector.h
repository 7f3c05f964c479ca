#pragma once

#include <array>

#include "localization/texts/LocalizationFiles.h"

namespace quillora::localization {

/// Finds the language file that suits a device's language best.
struct LocalizationFileSelector {
    /// How closely two languages match, the closest first.
    enum class Tier { Equals, CodeAndScript, CodeAndCountry, OnlyOneCode, Code, Count };
    using PreferredFiles = std::array<ILocalizationTextFile*, static_cast<std::size_t>(Tier::Count)>;

    /// For each tier the last file with a language that matches so and not more closely; none where there is none.
    static PreferredFiles SelectPreferredFiles(LocalizationLanguage language,
                                               const std::vector<ILocalizationTextFile*>& files);
    /// None when no file has the language.
    static ILocalizationTextFile* SelectPreferredFile(const LocalizationLanguage& language,
                                                      const std::vector<ILocalizationTextFile*>& files);
};

}  // namespace quillora::localization
