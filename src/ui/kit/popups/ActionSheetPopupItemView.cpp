/*
 * Fills one row of the sheet with its divider and translated title.
 */
#include "ui/kit/popups/ActionSheetPopupItemView.h"

#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"

namespace quillora::kit {

void ActionSheetPopupItemView::SetParams(bool isDividerActive, const std::string& titleKey) {
    _divider->setActive(isDividerActive);
    const auto texts = localization::LocalizationController::Instance();
    const std::string title = texts->GetValueByKey(titleKey);
    // Only Arabic titles pass through ArabicFixer, with the digit setting of the same controller;
    // others are used as found.
    _button->SetTitle(texts->IsArabic() ? localization::ArabicFixer::Fix(title, false, texts->UseHindu()) : title);
}

}  // namespace quillora::kit
