/*
 * Draws one segment and its badge, and takes the colours for the row from the theme. `Init`
 * prepares an item for new settings, also one used before, and `SetSelection` swaps or cross-fades
 * its two titles. Two animations run independently: `_selection` fades the titles, `_press` scales
 * them under a finger. The button's click only calls the given callback; the look changes when
 * `SetSelection` is called.
 */
#include "ui/framework/controls/tabs/SegmentedControlsV2Item.h"

#include "core/di/ProjectContext.h"
#include "ui/framework/controls/buttons/PressButton.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/controls/settings/UiElementsTheme.h"
#include "ui/framework/controls/tabs/SegmentedControls.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

void SegmentedControlsColorSetup::Apply() {
    // Without this flag the colours stay as they were set in the template.
    if (!NeedUpdateColors) return;
    using Key = UiElementsThemeColorKey;
    // Each colour is looked up under the common key or the setup's own one, and written into the
    // field passed by reference.
    const auto take = [this](engine::Color& color, std::string_view standard, std::string_view own) {
        ThemeManager::GetColorStatic(UseDefaultKeys ? standard : own, color);
    };
    take(SeparatorColor, engine::enumName(Key::segmented_controls_separator), SeparatorKey);
    take(TextSelectedColor, engine::enumName(CommonThemeColor::CalloutText), TextSelectedKey);
    take(TextDeselectedColor, engine::enumName(Key::segmented_controls_deselect_text), TextDeselectedKey);
    take(BadgeColor, engine::enumName(Key::segmented_controls_counter_bg), BadgeKey);
    take(BadgeTextColor, engine::enumName(Key::segmented_controls_counter_text), BadgeTextKey);
}

void SegmentedControlsV2Badge::Setup(const std::optional<std::string>& value,
                                     const SegmentedControlsColorSetup& colors) {
    // Without a value the old text and colours stay on the hidden badge; they are set anew as soon
    // as there is a value again.
    object().setActive(value.has_value());
    if (!value) return;
    _text->setText(*value);
    _text->setColor(colors.BadgeTextColor);
    _background->setColor(colors.BadgeColor);
}

void SegmentedControlsV2Item::Init(SegmentedControlsV2ItemSetup setup) {
    // The item may be reused while its titles still fade, and that fade would go on over the new
    // state.
    _selection.stop();
    _settings = std::move(setup);
    _selectionIsOn = _settings.IsOn;
    const SegmentedControlsColorSetup& colors = _settings.Colors;
    for (const auto& text : {_selectedText, _deselectedText}) text->setText(_settings.Text);
    _selectedText->setColor(colors.TextSelectedColor);
    _deselectedText->setColor(colors.TextDeselectedColor);
    // The colours just set carry their own alpha for both titles, so the choice of the visible one
    // has to come after them.
    if (_selectionIsOn)
        Swap(*_selectedText, colors.TextSelectedColor.a, *_deselectedText);
    else
        Swap(*_deselectedText, colors.TextDeselectedColor.a, *_selectedText);
    SetBadge(_settings.BadgeValue);
    // `Init` can run repeatedly on the same item; without clearing, one click would also call the
    // earlier callbacks.
    _button->onClick.clear();
    _button->onClick.subscribe(this, _settings.OnClick);
}

void SegmentedControlsV2Item::SetBadge(const std::optional<std::string>& value) {
    // The badge is made only when a value first needs it. After that the same one is kept, and
    // hidden while there is no value. Its colours come from `_settings`, so `Init` must have run.
    if (!value && !_badge) return;
    if (!_badge) _badge = &_badgeTemplate.instantiate(_badgeParent.get());
    _badge->Setup(value, _settings.Colors);
}

void SegmentedControlsV2Item::SetSelection(bool selected, bool animated) {
    // Asking for the present state does nothing, so a running fade is not restarted.
    if (std::exchange(_selectionIsOn, selected) == selected) return;
    _selection.stop();
    engine::Label& appearing = selected ? *_selectedText : *_deselectedText;
    engine::Label& leaving = selected ? *_deselectedText : *_selectedText;
    const float alpha = selected ? _settings.Colors.TextSelectedColor.a : _settings.Colors.TextDeselectedColor.a;
    if (!animated) return Swap(appearing, alpha, leaving);
    _selection.play(CrossFade(appearing, alpha, leaving, _settings.SelectionDuration, Constants::DefaultCurve));
    // The press has shrunk the titles of the segment that was not yet selected; now they grow back
    // while they fade.
    if (selected) _press.play(TextAnimationUp());
}

void SegmentedControlsV2Item::onPointerDown(const engine::PointerEvent&) {
    if (!_selectionIsOn) _press.play(TextAnimationDown());
}
void SegmentedControlsV2Item::onPointerExit(const engine::PointerEvent&) {
    // During a fade the scale is left alone: if the segment was just selected, `SetSelection` has
    // already started the way back to full size.
    if (!_selection.isActive()) _press.play(TextAnimationUp());
}
void SegmentedControlsV2Item::onDisabled() {
    // A press cut off halfway would leave the titles small when the item is shown again.
    _press.stop();
    for (const auto& text : {_selectedText, _deselectedText})
        if (text) text->rect().setScale(ScaleKeepingSides(text->rect(), 1));
}

engine::Motion SegmentedControlsV2Item::TextAnimationDown() {
    engine::Ref<UiElementsController> service;
    const bool shrinks = core::ProjectContext::TryGetInstance(service) && service->Settings &&
                         service->Settings->EnableSegmentedControlsScaleAnimation;
    // When the service, its settings or the flag is missing, the target is 1, so titles at full
    // size stay as they are. Otherwise they go to `MinScale`, by default 0.9.
    return ScaleTexts(shrinks ? _settings.MinScale : 1, _settings.SelectionDurationIn);
}
engine::Motion SegmentedControlsV2Item::TextAnimationUp() {
    return ScaleTexts(1, _settings.SelectionDuration);
}

engine::Motion SegmentedControlsV2Item::ScaleTexts(float factor, float seconds) {
    // Both titles get the same target, so the one that appears after a swap has the same scale as
    // the one that leaves.
    const engine::Vec3 target = ScaleKeepingSides(_deselectedText->rect(), factor);
    return engine::sequence()
        .append(scale(_selectedText, target).over(seconds).ease(Constants::DefaultCurve))
        .join(scale(_deselectedText, target).over(seconds).ease(Constants::DefaultCurve));
}

}  // namespace quillora::ui
