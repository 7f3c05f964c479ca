/*
 * Implements the rows of the profile window: whether they are shown, their colours and their
 * height. Initialize must come first, as the rest reads the settings through Model. ShowLogic then
 * paints a button and fits it to its text, and UpdateLayout checks availability and fits it again.
 * Rows with a group background wait for PostUpdateLayout, when their neighbours have settled. A
 * press runs the item's own action and then the controller's.
 */
#include "ui/widgets/profile/MeWindowControls.h"

#include "core/screen/ScreenUtils.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"
#include "ui/widgets/common/Theme.h"
#include "ui/widgets/profile/MeWindowGroupsController.h"

namespace quillora::widgets {

using enum ui::UiElementsThemeColorKey;

namespace {

float FitHeight(engine::Label& label) {
    // Changes the label too: it gets the height its text asks for, from which the callers work out
    // the row's.
    label.rect().setHeight(label.preferredSize().y);
    return label.rect().height();
}

}  // namespace

void ShowKey(localization::LocalizedTmpTextField& field, const std::string& key) {
    field.object().setActive(!key.empty());
    if (key.empty()) return;
    field.SetKeyProperty(key);
    field.Start();
}

void MeWindowControl::Initialize(MeWindowElementModel& model) {
    Model = &model;
    OnInitialize();
}

void MeWindowControl::ShowLogic() {
    object().setActive(true);
    _isShown = true;
}

void MeWindowControl::HideLogic() {
    object().setActive(false);
    _isShown = false;
}

void MeWindowControl::UpdateLayout() {
    // Without an availability function the row stays as it was set. Otherwise it changes only when
    // the two differ: available but hidden shows it, shown but unavailable hides it.
    if (!Settings().GetControlAvailabilityFunc || Model->IsAvailable() == IsShown()) return;
    IsShown() ? HideLogic() : ShowLogic();
}

void MeWindowControl::ConfigureHeight() {
    rect().setHeight(Settings().Height);
}

void MeWindowControl::SetColor(const engine::Ref<engine::Graphic>& graphic, ui::UiElementsThemeColorKey key) {
    Paint(graphic, key);
}

// ---- Buttons

void MeWindowControlButton::Select() {
    Selected = true;
    SetSelectedColors();
}

void MeWindowControlButton::Deselect() {
    Selected = false;
    SetDeselectedColors();
}

void MeWindowControlButton::SetSelectedColors() {
    SetColor(_backgroundImage, me_window_tablet_selected_color);
    SetColor(_titleTextTmp, me_window_title_text_selected);
}

void MeWindowControlButton::SetDeselectedColors() {
    SetColor(_backgroundImage, me_window_button_background);
    SetColor(_titleTextTmp, me_window_title_text);
}

void MeWindowControlButton::OnButtonClick() {
    // The action may remove this row and its item. After it only the local reference is used, and
    // that is tested again first.
    const engine::Ref<MeWindowElementModel> model = Model;
    if (const auto press = Settings().PressActionDefault) press(*model);
    if (model && model->PressActionInner) model->PressActionInner(*model);
}

void MeWindowControlButton::ConfigureChevron() {
    _chevron->setActive(!core::ScreenUtils::IsTablet());
}

// ---- The common row

void MeWindowControlDefaultButton::OnInitialize() {
    ConfigureHeight();
    ConfigureText();
    ConfigureIcon();
    ConfigureIconBackColor();
    ConfigureChevron();
}

void MeWindowControlDefaultButton::ConfigureText() {
    ShowKey(*_titleText, Settings().LocalizationKeyTitle);
}

void MeWindowControlDefaultButton::ShowLogic() {
    MeWindowControlButton::ShowLogic();
    SetDeselectedColors();
    ConfigureGroupBackground();
    ConfigureButtonHeightFromTextSize();
}

void MeWindowControlDefaultButton::UpdateLayout() {
    MeWindowControlButton::UpdateLayout();
    Model->GroupsController.UpdateGroupLineVisibility(*Model);
    ConfigureButtonHeightFromTextSize();
}

void MeWindowControlDefaultButton::ConfigureGroupBackground() {
    const MeWindowGroupsController& groups = Model->GroupsController;
    // A single row is both the first and the last of its group, so this has to be asked first.
    if (groups.IsOneVisibleElementInGroup(*Model)) return SetRoundedAsOne();
    if (groups.IsFirstVisibleElement(*Model)) return SetRoundedAsFirst();
    if (groups.IsLastVisibleElement(*Model)) return SetRoundedAsLast();
    SetRoundedAsMiddle();
}

void MeWindowControlDefaultButton::SetBackground(const engine::Ref<engine::Sprite>& sprite, bool isUpsideDown) {
    _backgroundImage->setSprite(sprite);
    _backgroundImage->setType(engine::Image::Type::Sliced);
    // The last row uses the first one's picture mirrored: a scale of -1 turns its round corners to
    // the bottom. The other case sets 1 again, for a row that was last before.
    _backgroundImage->rect().setScale({1, isUpsideDown ? -1.f : 1.f, 1});
}

void MeWindowControlDefaultButton::ConfigureButtonHeightFromTextSize() {
    // With the default values a text 20 high gives 42, raised to the minimum of 44; one 40 high
    // gives 62.
    rect().setHeight(std::max(_minButtonHeight, FitHeight(*_titleTextTmp) + _paddingVertical));
}

// ---- The big one

void MeWindowControlBigButton::OnInitialize() {
    ConfigureHeight();
    ConfigureTitleText();
    ConfigureIcon();
    ConfigureChevron();
    ConfigureSubtitleText();
    ConfigureTextWidth();
}

void MeWindowControlBigButton::ConfigureTitleText() {
    ShowKey(*_titleText, Settings().LocalizationKeyTitle);
}

void MeWindowControlBigButton::ConfigureSubtitleText() {
    ShowKey(*_subtitleText, Settings().LocalizationKeySubtitile);
}

void MeWindowControlBigButton::ConfigureTextWidth() {
    const float right = core::ScreenUtils::IsTablet() ? _textContainerRightTablet : _textContainerRightPhone;
    // Measured inwards from the right edge, hence the minus. By default phones keep 52 free, where
    // the chevron is shown, and tablets 16.
    _textContainer->setOffsetMax({-right, _textContainer->offsetMax().y});
}

void MeWindowControlBigButton::ShowLogic() {
    MeWindowControlButton::ShowLogic();
    SetDeselectedColors();
    ConfigureButtonHeightFromTextSize();
}

void MeWindowControlBigButton::UpdateLayout() {
    MeWindowControlButton::UpdateLayout();
    ConfigureButtonHeightFromTextSize();
}

void MeWindowControlBigButton::ConfigureButtonHeightFromTextSize() {
    float texts = FitHeight(*_titleTextTmp);
    // A hidden subtitle takes neither height nor space. By default, a title of 30 and a subtitle
    // of 20 make 58 and the row 90; the title alone makes the row 62, raised to 82.
    if (_subtitleText->object().active()) texts += _spaceBetweenTexts + FitHeight(*_subtitleTextTmp);
    _textContainer->setHeight(texts);
    rect().setHeight(std::max(_minButtonHeight, texts + _paddingVertical));
}

}  // namespace quillora::widgets
