#pragma once

#include <string>
#include <vector>

#include "core/di/Initialize.h"

namespace quillora::game {

/// What the game's data asks about the languages it is played in. A locale is a code such as "en-US".
class ILocaleProvider : public virtual core::IVInitialize {
public:
    /// In the order in which they are offered.
    virtual std::vector<std::string> SupportedLocaleCodes() const = 0;
    /// By the languages that the device's owner prefers.
    virtual std::string GetPreferredLocale() const = 0;
    /// All that are the same language as this one; none for an unknown locale.
    virtual std::vector<std::string> GetLocalesInLanguageGroup(const std::string& locale) const = 0;

    REFLECT(ILocaleProvider, (core::IVInitialize))
};

}  // namespace quillora::game
