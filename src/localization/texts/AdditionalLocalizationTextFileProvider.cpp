/*
 * Settles the default code, then passes the given one on as a list of one, once per object.
 */
#include "localization/texts/AdditionalLocalizationTextFileProvider.h"

namespace quillora::localization {

void AdditionalLocalizationTextFileProvider::Initialize(const std::string& code) {
    if (std::exchange(_isInitialized, true)) return;
    ConfigureDefaultCode();
    ParseLanguageCodes({code});
}

}  // namespace quillora::localization
