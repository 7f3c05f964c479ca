/*
 * Lays out a toast from its settings, moves it in and out, and lays it out again when the screen
 * or the language changes. The place it has at OnInit is its home, and both directions are
 * reckoned from there. The Configure steps depend on each other: width and text have to be set
 * before the height is measured, and the Arabic step comes after that. Showing and hiding share
 * one animation, which is stopped before either begins.
 */
#include "ui/framework/popups/ToastController.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "localization/arabic/TMProTextExt.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/framework/transitions/AnimationUtils.h"

namespace quillora::ui {

using Action = std::function<void()>;
using engine::Color;
using engine::Vec2;

namespace {

constexpr float Duration = 0.3f;
// With its home at y -20, a toast starts its way in at 122 and returns there when it hides.
constexpr Vec2 AboveItsPlace{0, 142};

}  // namespace

ToastControllerSettings::ToastControllerSettings(std::string titleText, std::string descriptionText,
                                                 Action onClickEvent, bool overrideColors)
    : TitleText(std::move(titleText)),
      DescriptionText(std::move(descriptionText)),
      OnClickEvent(std::move(onClickEvent)),
      OverrideColors(overrideColors) {
    // Without the override the colours keep their defaults, and ConfigureColors does not read
    // them.
    if (!overrideColors) return;
    // The colours are looked up once, here; settings made before a change of theme keep the old
    // ones.
    ThemeManager::GetColorStatic("toast_background", BackgroundColor);
    ThemeManager::GetColorStatic("toast_offline_icon_background", BackgroundIconColor);
    ThemeManager::GetColorStatic("toast_offline_icon", IconOfflineColor);
    ThemeManager::GetColorStatic("toast_cross_icon_background", CloseButtonBackgroundColor);
    ThemeManager::GetColorStatic("toast_cross_icon", CloseButtonCrossIconColor);
    ThemeManager::GetColorStatic("toast_title_text", TitleColor);
    ThemeManager::GetColorStatic("toast_description_text", DescriptionColor);
}

ToastControllerSettings::ToastControllerSettings(std::string titleText, std::string descriptionText,
                                                 Action onClickEvent, Color backgroundColor, Color backgroundIconColor,
                                                 Color iconOfflineColor, Color titleColor, Color descriptionColor,
                                                 Color closeButtonBackgroundColor, Color closeButtonCrossIconColor)
    : TitleText(std::move(titleText)),
      DescriptionText(std::move(descriptionText)),
      BackgroundColor(backgroundColor),
      BackgroundIconColor(backgroundIconColor),
      IconOfflineColor(iconOfflineColor),
      TitleColor(titleColor),
      DescriptionColor(descriptionColor),
      CloseButtonBackgroundColor(closeButtonBackgroundColor),
      CloseButtonCrossIconColor(closeButtonCrossIconColor),
      OnClickEvent(std::move(onClickEvent)),
      OverrideColors(true) {}

void ToastController::OnInit(const ToastControllerSettings& settings) {
    Settings = settings;
    // Has to be read while the toast is at its home. After an animated hide it rests 142 higher,
    // so it must be placed again before another OnInit.
    _startAnchoredPosition = rect().anchoredPosition();
}

void ToastController::OnSubscribe() {
    _closeButton->onClick.subscribe(this, &ToastController::OnCloseClick);
}
void ToastController::OnUnsubscribe() {
    _closeButton->onClick.unsubscribe(this, &ToastController::OnCloseClick);
}
void ToastController::OnCloseClick() {
    // A copy is called, so the action may replace the settings or destroy the toast while it runs.
    if (const Action onClick = Settings.OnClickEvent) onClick();
}

// ---- Coming and going

void ToastController::PlayShow(Action onComplete, bool needAnimation) {
    object().setActive(true);
    ConfigureLayoutWidth();
    ConfigureText();
    ConfigureLayoutHeight();
    ConfigureTextArabic();
    ConfigureColors();
    // Needed above all without animation: a hide still under way would go on changing the place
    // and alpha set below.
    _animation.stop();
    if (needAnimation) {
        rect().setAnchoredPosition(_startAnchoredPosition + AboveItsPlace);
        _canvasGroup->setAlpha(0);
        return Play(_startAnchoredPosition, 1, std::move(onComplete));
    }
    rect().setAnchoredPosition(_startAnchoredPosition);
    _canvasGroup->setAlpha(1);
    if (onComplete) onComplete();
}

void ToastController::PlayHide(Action onComplete, bool needAnimation) {
    _animation.stop();
    const auto finish = [this, onComplete = std::move(onComplete)] {
        // onComplete may destroy the toast. The reference tells afterwards whether there is still
        // an object to switch off.
        const engine::Ref<ToastController> self = this;
        if (onComplete) onComplete();
        if (self) object().setActive(false);
    };
    if (needAnimation) return Play(_startAnchoredPosition + AboveItsPlace, 0, finish);
    // Without animation the hidden toast rests at its home, not above it; PlayShow sets place and
    // alpha anew in either case.
    rect().setAnchoredPosition(_startAnchoredPosition);
    _canvasGroup->setAlpha(0);
    finish();
}

void ToastController::Play(Vec2 place, float alpha, Action onCompleted) {
    constexpr engine::Ease Curve = AnimationUtils::CreateCurve(0.64f, 0.04f, 0.35f, 1);
    // Place and alpha run together for the same time, so the callback comes when both have
    // arrived. An empty callback is replaced by one that does nothing.
    _animation.play(engine::sequence()
                        .append(engine::move(*this, place).over(Duration).ease(Curve))
                        .join(engine::fade(_canvasGroup, alpha).over(Duration).ease(Curve))
                        .onCompleted(onCompleted ? std::move(onCompleted) : [] {}));
}

// ---- What it shows

void ToastController::OnOrientationChanged() {
    // The plain text is set again first, because ConfigureTextArabic has rewritten what the labels
    // hold and must not work on its own result.
    ConfigureText();
    ConfigureLayoutWidth();
    ConfigureLayoutHeight();
    ConfigureTextArabic();
}

// The new texts are kept in the settings, so that a later turn of the screen sets them and not the
// old ones. The width does not depend on the text and is left alone.
void ToastController::OnLanguageChange(std::string title, std::string description) {
    Settings.TitleText = std::move(title);
    Settings.DescriptionText = std::move(description);
    ConfigureText();
    ConfigureLayoutHeight();
    ConfigureTextArabic();
}

void ToastController::ConfigureText() {
    _titleLocalizedTmpFont->Start();
    _descriptionLocalizedTmpFont->Start();
    _title->setText(Settings.TitleText);
    _description->setText(Settings.DescriptionText);
}

void ToastController::ConfigureTextArabic() {
    const auto localization = localization::LocalizationController::Instance();
    if (!localization || !localization->IsArabic()) return;
    for (const auto& label : {_title, _description})
        if (!label->text().empty()) localization::TMProTextExt::FixArabicLines(*label, true);
}

void ToastController::ConfigureLayoutWidth() {
    constexpr float Height = 70;
    if (!core::ScreenUtils::IsTablet()) return;
    // With both anchors at one point the size delta is the size itself. The height of 70 is
    // passing: ConfigureLayoutHeight follows in each caller and sets the final one.
    rect().setAnchors({0.5f, 1}, {0.5f, 1});
    rect().setSizeDelta({_tabletContentWidth, Height});
}

// With the default spaces, a title of 18 is raised to 22 and the description starts at -(22 + 12 +
// 4) = -38. A description of 60 makes 12 + 22 + 4 + 60 + 12 = 110; one of 20 makes 70, which is
// raised to 90.
void ToastController::ConfigureLayoutHeight() {
    const float title = std::max(_title->preferredSize().y, _titleMinHeight);
    const float description = _description->preferredSize().y;
    engine::RectTransform& text = _description->rect();
    _title->rect().setHeight(title);
    text.setAnchoredPosition({text.anchoredPosition().x, -(title + _spaceBeforeTexts + _spaceBetweenTexts)});
    text.setHeight(description);
    const float content = _spaceBeforeTexts + title + _spaceBetweenTexts + description + _spaceAfterTexts;
    rect().setHeight(std::max(_minimalHeight, content));
}

void ToastController::ConfigureColors() {
    // The toast then keeps the colours it has, including those that earlier settings gave it.
    if (!Settings.OverrideColors) return;
    _background->setColor(Settings.BackgroundColor);
    _iconOfflineBackground->setColor(Settings.BackgroundIconColor);
    _buttonCloseBackground->setColor(Settings.CloseButtonBackgroundColor);
    _iconOffline->setColor(Settings.IconOfflineColor);
    _iconClose->setColor(Settings.CloseButtonCrossIconColor);
    _title->setColor(Settings.TitleColor);
    _description->setColor(Settings.DescriptionColor);

    // Its background is seen only while it is pressed.
    const Color pressed = Settings.CloseButtonBackgroundColor, clear = pressed.withAlpha(0);
    _closeButton->setTints({clear, clear, pressed, clear, clear, 0});
    _closeButton->updateState();
}

}  // namespace quillora::ui
