#pragma once

#include "localization/components/LocalizedTmpComponent.h"

namespace quillora::localization {

/// Shows the text of a key in the current language, as LocalizedTmpTextField does, but with the label's own
/// right-to-left mode, which breaks lines rightly by itself: the better choice for new templates.
class LocalizedTmpTextFieldV2 : public LocalizedTmpComponent {
public:
    bool NeedArabicFix = true;  ///< joins the letters of languages from right to left
    bool NeedScaleInverse = true;
    bool NeedInversePosition = false;
    bool NeedPreserveTags = false;

    const std::string& Key() const { return _key; }
    /// Shows the key's text at once.
    void SetKey(std::string key);

    /// Shows the text again.
    void UpdateTextValue();

protected:
    void OnLanguageChange() override { UpdateTextValue(); }
    void OnTextComponentsUpdate() override { UpdateTextValue(); }

private:
    std::string _key;

    REFLECT(LocalizedTmpTextFieldV2, (LocalizedTmpComponent), _key, NeedArabicFix, NeedScaleInverse,
            NeedInversePosition, NeedPreserveTags)
};

}  // namespace quillora::localization
