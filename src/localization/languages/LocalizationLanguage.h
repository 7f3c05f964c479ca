#pragma once

#include <string>

#include "platform/utils/NimboUtils.h"

namespace quillora::localization {

/// A language as texts are written in it: zh with the script hans, pt with the country br. All parts are lower case and
/// may be empty.
struct LocalizationLanguage {
    std::string Code, Country, Script;

    LocalizationLanguage() = default;
    explicit LocalizationLanguage(const platform::Language& language);

    /// "ptbr", "zhhans".
    std::string ToString() const { return Code + Country + Script; }
    bool IsValid(std::string& error) const;
    friend bool operator==(const LocalizationLanguage&, const LocalizationLanguage&) = default;

    REFLECT(LocalizationLanguage, (), Code, Country, Script)
};

}  // namespace quillora::localization
