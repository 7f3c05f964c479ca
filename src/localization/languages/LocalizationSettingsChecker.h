#pragma once

#include <string>

#include "localization/fonts/TmpFontsControllerSettings.h"

namespace quillora::localization {

/// A language can only be shown when there are fonts for it.
class LocalizationSettingsChecker {
public:
    explicit LocalizationSettingsChecker(engine::Ref<TmpFontsControllerSettings> fontsSettings)
        : _fontsSettings(std::move(fontsSettings)) {}
    /// Reports it when there is none.
    bool HasFontForCode(const std::string& code) const;

private:
    engine::Ref<TmpFontsControllerSettings> _fontsSettings;
};

}  // namespace quillora::localization
