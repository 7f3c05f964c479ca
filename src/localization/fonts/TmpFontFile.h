#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/text/FontAsset.h"

namespace quillora::localization {

/// What a text is for; the current language's fonts say how it looks.
enum class ProjectFontStyle {
    BodyDefault,
    BodyBold,
    BodyItalic,
    BodyBoldItalic,
    BodyBlack,
    CalloutDefault,
    CalloutBold,
    CalloutItalic,
    CalloutBoldItalic,
    CalloutBlack,
    Caption1Default,
    Caption1Bold,
    Caption1Italic,
    Caption1BoldItalic,
    Caption2Default,
    Caption2Bold,
    Caption2Italic,
    Caption2BoldItalic,
    Caption3Medium,
    FootnoteDefault,
    FootnoteBold,
    FootnoteItalic,
    FootnoteBoldItalic,
    FootnoteMedium,
    LargeTitleDefault,
    LargeTitleBold,
    ExtraTitleBold,
    HeadlineBold,
    HeadlineBoldItalic,
    SubheadlineDefault,
    SubheadlineBold,
    SubheadlineItalic,
    SubheadlineBoldItalic,
    Title1Default,
    Title1Bold,
    Title2Default,
    Title2Bold,
    Title3Default,
    Title3Bold
};
ENUM_NAMES(ProjectFontStyle, BodyDefault, BodyBold, BodyItalic, BodyBoldItalic, BodyBlack, CalloutDefault, CalloutBold,
           CalloutItalic, CalloutBoldItalic, CalloutBlack, Caption1Default, Caption1Bold, Caption1Italic,
           Caption1BoldItalic, Caption2Default, Caption2Bold, Caption2Italic, Caption2BoldItalic, Caption3Medium,
           FootnoteDefault, FootnoteBold, FootnoteItalic, FootnoteBoldItalic, FootnoteMedium, LargeTitleDefault,
           LargeTitleBold, ExtraTitleBold, HeadlineBold, HeadlineBoldItalic, SubheadlineDefault, SubheadlineBold,
           SubheadlineItalic, SubheadlineBoldItalic, Title1Default, Title1Bold, Title2Default, Title2Bold,
           Title3Default, Title3Bold)

/// How texts of one style look in one group of languages.
struct TmpFont {
    ProjectFontStyle Style = ProjectFontStyle::BodyDefault;
    engine::Ref<engine::FontAsset> Asset;
    int FontSize = 0;
    float LineSpace = 0, CharSpace = 0;  ///< in hundredths of the font size

    REFLECT(TmpFont, (), Style, Asset, FontSize, LineSpace, CharSpace)
};
/// For those who only read it.
using ITmpFont = const TmpFont;

/// The fonts of one group of languages.
class TmpFontFile : public engine::Settings {
public:
    std::vector<TmpFont> Fonts;

    REFLECT(TmpFontFile, (engine::Settings), Fonts)
};

}  // namespace quillora::localization
