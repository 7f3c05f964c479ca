/*
 * Dresses a push button in its style, layout and press animation, taking the shared ones where the
 * template doesn't override them. Initialize fetches them once, and the style and layout updates
 * call it themselves, so they don't depend on the button having started. Later, a change of theme
 * brings the colours anew and a change of width the layout.
 */
#include "ui/framework/controls/buttons/NimboAnimatedButton.h"

#include "core/di/ProjectContext.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

void NimboAnimatedButton::onStarted() {
    Initialize();
    UpdateLayout();
    UpdateStyle(State() == NimboButtonState::None ? NimboButtonState::Normal : State());
}

void NimboAnimatedButton::Initialize() {
    // Set at the start, so later calls return here and the theme is subscribed to only once.
    if (std::exchange(_isInitialized, true)) return;
    ThemeManager::OnThemeChanged.subscribe(this, &NimboAnimatedButton::OnThemeChanged);
    engine::Ref<UiElementsController> controller;
    if (!core::ProjectContext::TryGetInstance(controller)) return;
    if (!Animation && EnableAnimations) Animation = controller->ButtonAnimation;
    if (!OverrideStyle && EnableStyleUpdate) StyleSettings = controller->Settings->GetButtonStyle(Style);
    if (!OverrideLayout && EnableLayoutUpdate) LayoutSettings = controller->Settings->GetButtonLayouts(LayoutType);
    // Taken now, before a press can change the colours that the template gave.
    if (!StyleSettings) CacheDefaultColors();
}

void NimboAnimatedButton::CacheDefaultColors() {
    const NimboButtonColors normal{Background->color(), Shadow ? Shadow->color() : engine::Color::clear(),
                                   Text->color()};
    NimboButtonColors pressed = normal;
    // Pressed differs from normal in alpha alone; a missing shadow stays clear in both.
    pressed.Background.a = pressed.Text.a = 0.8f;
    if (Shadow) pressed.Shadow.a = 0.8f;
    _defaultColors = {normal, pressed};
}

NimboButtonColors NimboAnimatedButton::GetButtonColors(NimboButtonState state) {
    if (StyleSettings) return StyleSettings->GetButtonColors(state, ThemeManager::ThemeStatic());
    if (!_defaultColors) CacheDefaultColors();
    // Only two sets are kept, so Disabled gets the normal colours here.
    return state == NimboButtonState::Pressed ? _defaultColors->Pressed : _defaultColors->Normal;
}

void NimboAnimatedButton::SetColors(const NimboButtonColors& colors) {
    Background->setColor(colors.Background);
    Text->setColor(colors.Text);
    if (Shadow) Shadow->setColor(colors.Shadow);
}

void NimboAnimatedButton::UpdateStyle(NimboButtonState state) {
    Initialize();
    if (EnableStyleUpdate && StyleSettings) SetColors(GetButtonColors(state));
}

void NimboAnimatedButton::UpdateLayout() {
    Initialize();
    if (!EnableLayoutUpdate || !LayoutSettings) return;
    const NimboButtonLayout& layout = *LayoutSettings;
    if (LocalizedText) LocalizedText->SetProjectFontStyle(layout.FontStyle);
    Root->setHeight(static_cast<float>(layout.Height));
    // The padding is taken off both sides: a root 200 wide with a padding of 16 leaves 168 for the
    // text.
    Text->rect().setSize({Root->width() - 2.f * layout.TextPadding, static_cast<float>(layout.TextHeight)});
    Background->setPixelsPerUnitMultiplier(layout.BackgroundPixelPerUnitMultiplier);
    if (Shadow) Shadow->setPixelsPerUnitMultiplier(layout.ShadowPixelPerUnitMultiplier);
}

void NimboAnimatedButton::onRectChanged() {
    // Only the width counts, so the height that UpdateLayout gives to Root doesn't call for
    // another layout.
    if (!Root || engine::nearlyEqual(Root->width(), _width)) return;
    _width = Root->width();
    UpdateLayout();
}

// Needs an Animation; ShowsPresses answers false while there is none.
void NimboAnimatedButton::TransitionTo(NimboButtonState state, bool instant) {
    switch (state) {
        case NimboButtonState::Pressed:
            Animation->TransitionToPressed(*this, instant);
            break;
        case NimboButtonState::Disabled:
            Animation->TransitionToDisabled(*this, instant);
            break;
        default:
            Animation->TransitionToNormal(*this, instant);
    }
}

}  // namespace quillora::ui
