/*
 * Applies the theme when the component is enabled and when the theme changes, and skips the work
 * while the theme number equals the last one applied.
 */
#include "ui/framework/themes/ThemedComponent.h"

namespace quillora::ui {

void ThemedComponent::onEnabled() {
    _themeChanged = ThemeManager::OnThemeChanged.subscribe(this, &ThemedComponent::Apply);
    Apply();
}

void ThemedComponent::Initialize() {
    if (!std::exchange(_isInitialized, true)) OnInitialize();
}

void ThemedComponent::Apply() {
    Initialize();
    const int theme = ThemeManager::ThemeStatic();
    if (theme == _theme) return;
    OnApply();
    _theme = theme;
}

}  // namespace quillora::ui
