/*
 * Turns a button state into colours: `GetButtonColorsData` picks the theme keys, and
 * `GetButtonColors` looks them up and keeps the result for each state until it is called with
 * another theme.
 */
#include "ui/framework/controls/buttons/NimboButtonStyle.h"

#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

const NimboButtonStyle::ButtonColorsData& NimboButtonStyle::GetButtonColorsData(NimboButtonState state) const {
    if (state == NimboButtonState::Disabled) return DisabledColors;
    return state == NimboButtonState::Pressed && !UseNormalColorsWithAlpha ? PressedColors : NormalColors;
}

const NimboButtonColors& NimboButtonStyle::GetButtonColors(NimboButtonState state, int actualTheme) {
    // The number of the theme is stored and compared in one step. Clearing the map ends the life
    // of references returned earlier; adding another state does not.
    if (std::exchange(_cachedTheme, actualTheme) != actualTheme) _buttonColorsCached.clear();
    const auto [place, isNew] = _buttonColorsCached.try_emplace(state);
    NimboButtonColors& colors = place->second;
    if (!isNew) return colors;

    const ButtonColorsData& keys = GetButtonColorsData(state);
    ThemeManager::GetColorStatic(keys.BackgroundColorKey, colors.Background);
    ThemeManager::GetColorStatic(keys.TextColorKey, colors.Text);
    if (!keys.ShadowColorKey.empty()) ThemeManager::GetColorStatic(keys.ShadowColorKey, colors.Shadow);
    if (state == NimboButtonState::Pressed && UseNormalColorsWithAlpha) {
        colors.Background.a = colors.Text.a = PressedColorsAlpha;
        // The shadow only gets fainter: with 0.8, an alpha of 1 becomes 0.8 and 0.3 stays 0.3.
        if (!keys.ShadowColorKey.empty()) colors.Shadow.a = std::min(colors.Shadow.a, PressedColorsAlpha);
    }
    return colors;
}

}  // namespace quillora::ui
