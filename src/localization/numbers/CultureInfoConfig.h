#pragma once

#include <fmt/format.h>

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace quillora::localization {

enum class SeparatorType { NumberGroupSeparator, NumberDecimalSeparator };
ENUM_NAMES(SeparatorType, NumberGroupSeparator, NumberDecimalSeparator)

struct SeparatorInfo {
    SeparatorType type = SeparatorType::NumberGroupSeparator;
    std::string separator;

    REFLECT(SeparatorInfo, (), type, separator)
};

struct CultureInfoData {
    std::vector<std::string> languageCodes;
    std::vector<SeparatorInfo> separators;

    /// All codes, such as "de,fr".
    std::string languageCode() const { return fmt::format("{}", fmt::join(languageCodes, ",")); }

    REFLECT(CultureInfoData, (), languageCodes, separators)
};

/// How numbers are written in languages where it differs from English. Several entries may serve one language.
class CultureInfoConfig : public engine::Settings {
public:
    std::vector<CultureInfoData> CulturesInfo;

    /// Empty when nothing is said of it.
    std::string GetSeparator(const std::string& languageCode, SeparatorType type) const;

    REFLECT(CultureInfoConfig, (engine::Settings), CulturesInfo)
};

}  // namespace quillora::localization
