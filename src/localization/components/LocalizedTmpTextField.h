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
    bool NeedPreserveTags = false;    ///< in texts with tags for the label
    bool NeedFixLinesOrder = false;   ///< for texts from right to left of several lines
    bool NeedFixLinesOrderDynamically = false;  ///< again when the width changes
    bool UseHinduIfPossible = true;

    const std::string& KeyProperty() const { return _key; }
    /// Shows the key's text at once.
    void SetKeyProperty(std::string key);

protected:
    void OnLanguageChange() override { UpdateTextValue(); }
    void OnTextComponentsUpdate() override { UpdateTextValue(); }
    void UpdateFonts() override;
    void onRectChanged() override;

private:
    void UpdateTextValue();
    void FixArabicLinesOrder(const std::string& text = {});

    std::string _key;
    std::string _arabicTextWithoutBreaks;
    float _previousTransformWidth = 0;
    bool _hasDelayedLinesOrderFix = false;
    ArabicTaggedString _taggedString;

    REFLECT(LocalizedTmpTextField, (LocalizedTmpComponent), _key, NeedUpdateFonts, NeedArabicFix, NeedArabicScaleInverse,
            NeedInversePosition, NeedPreserveTags, NeedFixLinesOrder, NeedFixLinesOrderDynamically, UseHinduIfPossible)
};

/// The same with the label's own right-to-left mode, which breaks lines rightly by itself. The better choice for new
/// templates.
class LocalizedTmpTextFieldV2 : public LocalizedTmpComponent {
public:
    bool NeedArabicFix = true;  ///< joins the letters of languages from right to left
    bool NeedScaleInverse = true;
    bool NeedInversePosition = false;
    bool NeedPreserveTags = false;

    const std::string& Key() const { return _key; }
    /// Shows the key's text at once.
    void SetKey(std::string key);

protected:
    void OnLanguageChange() override { UpdateTextValue(); }
    void OnTextComponentsUpdate() override { UpdateTextValue(); }

private:
    void UpdateTextValue();

    std::string _key;

    REFLECT(LocalizedTmpTextFieldV2, (LocalizedTmpComponent), _key, NeedArabicFix, NeedScaleInverse, NeedInversePosition,
            NeedPreserveTags)
};

}  // namespace quillora::localization
