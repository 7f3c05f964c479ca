/*
 * Looks up texts, prepares them for drawing and puts them on labels. The usual path is Translate,
 * then Shaped, then ShowText or ShowLines; without a localization controller the language counts
 * as not Arabic and translations are empty.
 */
#include "ui/widgets/common/Texts.h"

#include "core/extensions/Drawable.h"
#include "engine/object/Object.h"
#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"
#include "localization/arabic/TMProTextExt.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::widgets {

using localization::LocalizationControllerBase;

bool IsArabic() {
    const auto texts = LocalizationControllerBase::Instance();
    return texts && texts->IsArabic();
}

std::string Translate(std::string_view key) {
    const auto texts = LocalizationControllerBase::Instance();
    return texts ? texts->GetValueByKey(key) : std::string();
}

std::string Shaped(std::string_view text) {
    if (!IsArabic()) return ShapedWithNames(text);
    // The controller isn't checked again here, because IsArabic has just answered true and does so
    // only when there is one.
    return localization::ArabicFixer::Fix(extensions::Drawable(text), false,
                                          LocalizationControllerBase::Instance()->UseHindu());
}

void ShowText(engine::Label& label, std::string text) {
    // The font comes before the text, so that a measurement right afterwards uses the right one.
    if (auto* font = label.get<localization::LocalizedTmpFont>()) font->Start();
    label.setText(std::move(text));
}

void ShowLines(engine::Label& label, std::string text) {
    ShowText(label, std::move(text));
    localization::TMProTextExt::FixArabicLines(label, IsArabic());
}

}  // namespace quillora::widgets
