#pragma once

#include "localization/arabic/ArabicTaggedString.h"
#include "localization/components/LocalizedTmpComponent.h"

namespace quillora::localization {

/// Shows the text of a key in the current language:
///
///     "Label": {}, "LocalizedTmpTextField": { "key": "common_ok", "FontStyle": "BodyBold" }
class LocalizedTmpTextField : public LocalizedTmpComponent {
public:
    bool NeedUpdateFonts = true;
    bool NeedArabicFix = true;  ///< joins the letters of languages from right to left and puts them in visual order
    bool NeedArabicScaleInverse = true;
    bool NeedInversePosition = false;
    bool NeedPreserveTags = false;              ///< in texts with tags for the label
    bool NeedFixLinesOrder = false;             ///< for texts from right to left of several lines
    bool NeedFixLinesOrderDynamically = false;  ///< again when the width changes
    bool UseHinduIfPossible = true;

    const std::string& KeyProperty() const { return _key; }
    /// Shows the key's text at once.
    void SetKeyProperty(std::string key);

    /// Shows the text again.
    void UpdateTextValue();

protected:
    void OnLanguageChange() override { UpdateTextValue(); }
    void OnTextComponentsUpdate() override { UpdateTextValue(); }
    void UpdateFonts() override;
    void onRectChanged() override;

private:
    void FixArabicLinesOrder(const std::string& text = {});

    std::string _key;
    std::string _arabicTextWithoutBreaks;
    float _previousTransformWidth = 0;
    bool _hasDelayedLinesOrderFix = false;
    ArabicTaggedString _taggedString;

    REFLECT(LocalizedTmpTextField, (LocalizedTmpComponent), _key, NeedUpdateFonts, NeedArabicFix,
            NeedArabicScaleInverse, NeedInversePosition, NeedPreserveTags, NeedFixLinesOrder,
            NeedFixLinesOrderDynamically, UseHinduIfPossible)
};

}  // namespace quillora::localization
