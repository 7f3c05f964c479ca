/*
 * Looks for a font group that lists the code and reports a handled exception when there is none.
 * Nothing is remembered, so asking again for the same missing code reports it again.
 */
#include "localization/languages/LocalizationSettingsChecker.h"

#include "localization/LocalizationAnalytics.h"

namespace quillora::localization {

bool LocalizationSettingsChecker::HasFontForCode(const std::string& code) const {
    if (_fontsSettings->GetFontFileMeta(code)) return true;
    LocalizationAnalytics::SendHandledException("LocalizationSettingsChecker", ExceptionReason::invalid_value,
                                                "TmpFontsControllerSettings",
                                                fmt::format("HasFontForCode {} - false. Need to fix settings", code));
    return false;
}

}  // namespace quillora::localization
