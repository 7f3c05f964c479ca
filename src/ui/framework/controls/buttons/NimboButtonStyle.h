#pragma once

#include <map>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "localization/fonts/TmpFontFile.h"

namespace quillora::ui {

/// `None`: never shown yet.
enum class NimboButtonState { None, Normal, Pressed, Disabled };
ENUM_NAMES(NimboButtonState, None, Normal, Pressed, Disabled)

struct NimboButtonColors {
    engine::Color Background{1, 1, 1, 0}, Shadow{1, 1, 1, 0}, Text{1, 1, 1, 0};

    friend bool operator==(const NimboButtonColors&, const NimboButtonColors&) = default;
};

/// Colours for each state of a kind of button, by their keys in the theme.
class NimboButtonStyle : public engine::Settings {
public:
    enum class ButtonStyle { None, Filled, Elevated, Tonal, Text };
    struct ButtonColorsData {
        std::string BackgroundColorKey, TextColorKey;
        std::string ShadowColorKey;  ///< empty: no shadow

        REFLECT(NimboButtonStyle::ButtonColorsData, (), BackgroundColorKey, TextColorKey, ShadowColorKey)
    };

    ButtonStyle Style = ButtonStyle::None;
    ButtonColorsData NormalColors;
    /// A pressed button has its normal colours with `PressedColorsAlpha`, and `PressedColors` are not used.
    bool UseNormalColorsWithAlpha = true;
    float PressedColorsAlpha = 0.8f;
    ButtonColorsData PressedColors, DisabledColors;

    virtual const ButtonColorsData& GetButtonColorsData(NimboButtonState state) const;
    /// Looked up once for each theme, for all buttons of this style.
    virtual const NimboButtonColors& GetButtonColors(NimboButtonState state, int actualTheme);

private:
    std::map<NimboButtonState, NimboButtonColors> _buttonColorsCached;
    int _cachedTheme = -1;

    REFLECT(NimboButtonStyle, (engine::Settings), Style, NormalColors, UseNormalColorsWithAlpha, PressedColorsAlpha,
            PressedColors, DisabledColors)
};
ENUM_NAMES(NimboButtonStyle::ButtonStyle, None, Filled, Elevated, Tonal, Text)

/// The measures of a size of button, in canvas units.
class NimboButtonLayout : public engine::Settings {
public:
    enum class ButtonLayoutType { None, Small, Medium, Large };

    ButtonLayoutType Layout = ButtonLayoutType::Large;
    int Height = 50, TextHeight = 22;
    int TextPadding = 24;  ///< free room left and right of the text
    float BackgroundPixelPerUnitMultiplier = 1, ShadowPixelPerUnitMultiplier = 1;
    localization::ProjectFontStyle FontStyle = localization::ProjectFontStyle::BodyBlack;

private:
    REFLECT(NimboButtonLayout, (engine::Settings), Layout, Height, TextHeight, TextPadding,
            BackgroundPixelPerUnitMultiplier, ShadowPixelPerUnitMultiplier, FontStyle)
};
ENUM_NAMES(NimboButtonLayout::ButtonLayoutType, None, Small, Medium, Large)

}  // namespace quillora::ui
