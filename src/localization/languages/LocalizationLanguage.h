#pragma once

#include <string>

#include "platform/utils/NimboUtils.h"

namespace quillora::localization {

/// A language as texts are written in it: zh with the script hans, pt with the country br. Parts may be empty; those
/// that are to match a device's language are in lower case.
struct LocalizationLanguage {
    std::string Code, Country, Script;

    LocalizationLanguage() = default;
    LocalizationLanguage(std::string code, std::string country, std::string script)
        : Code(std::move(code)), Country(std::move(country)), Script(std::move(script)) {}
    /// In lower case.
    explicit LocalizationLanguage(const platform::Language& language);
    void FixValues();  ///< to lower case

    /// "ptbr", "zhhans".
    std::string ToString() const { return Code + Country + Script; }
    bool IsValid(std::string& error) const;
    friend bool operator==(const LocalizationLanguage&, const LocalizationLanguage&) = default;

    REFLECT(LocalizationLanguage, (), Code, Country, Script)
};

}  // namespace quillora::localization
