/*
 * Shows an amount in the badge and switches between two faces, the usual one and one that offers
 * an ad. The data drives both: Initialize or SetData stores it and UpdateLayout shows it at once,
 * while UpdateAmount rolls from the old text to the new one. The roll needs two labels; when it
 * ends, BadgeText holds the text again and BadgeTextAnimation is unseen. Without data the badge
 * and the faces are left as they are.
 */
#include "ui/framework/controls/buttons/NimboBoosterButton.h"

#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

using engine::Motion;
using engine::Playing;
using engine::Vec2;

// Looked up in the theme at the time of the call, so the result holds only until the theme
// changes.
NimboBoosterButtonColors NimboBoosterButtonColorsDescription::Colors() const {
    NimboBoosterButtonColors colors;
    ThemeManager::GetColorStatic(AccentColor, colors.AccentColor);
    ThemeManager::GetColorStatic(BackgroundColor, colors.BackgroundColor);
    ThemeManager::GetColorStatic(Text, colors.Text);
    ThemeManager::GetColorStatic(TextBadge, colors.TextBadge);
    return colors;
}

void NimboBoosterButton::PrepareToShow() {
    // The flag is set first because UpdateLayout and UpdateStyle call this method again; without
    // it they would never return.
    if (std::exchange(_isInitialized, true)) return;
    Subscribe({LocalizedText, LocalizedBadgeText, LocalizedBadgeTextAnimation});
    UpdateLayout();
    UpdateStyle(ButtonState::Normal);
    BadgeTextAnimation->setAlpha(0);
}

void NimboBoosterButton::Initialize(NimboBoosterButtonData data) {
    if (_isInitialized) return;
    // Stored before PrepareToShow, whose layout already reads it. Once the button is prepared,
    // only SetData brings new data.
    _data = std::make_shared<NimboBoosterButtonData>(std::move(data));
    PrepareToShow();
}

void NimboBoosterButton::SetData(NimboBoosterButtonData data) {
    _data = std::make_shared<NimboBoosterButtonData>(std::move(data));
    UpdateLayout();
}

std::string NimboBoosterButton::GetAmountLocalizedValue(int amount) const {
    // With AdBackground, an amount of 0 is replaced by AdIncreaseAmount: if that is 3, 3 is
    // formatted, while an amount of 2 is formatted as 2. Normal shows the ad text at 0 only if
    // ShowAdOnZero is set.
    switch (_data->ButtonLayout) {
        case ButtonLayout::AdBackground:
            return amount == 0 ? _data->Formatter->GetAmountLocalized(_data->AdIncreaseAmount, true)
                               : _data->Formatter->GetAmountLocalized(amount, false);
        case ButtonLayout::Normal:
            if (amount == 0 && _data->ShowAdOnZero) return std::string(Constants::Ad);
            return _data->Formatter->GetAmountLocalized(amount, false);
    }
    throw std::out_of_range("ButtonLayout");
}

void NimboBoosterButton::UpdateLayout() {
    PrepareToShow();
    if (!_data) return;
    // A running roll must end first, as its end handler writes the same text and widths that are
    // set below.
    _updateBadge.complete();
    BadgeText->setText(GetAmountLocalizedValue(_data->Amount));
    FitWidth(*BadgeText);
    SetBadgeWidth(BadgeText->rect().width());
    FitWidth(*Text);
    ShowFace();
}

bool NimboBoosterButton::OffersAd() const {
    return _data->ButtonLayout == ButtonLayout::AdBackground && _data->Amount == 0;
}

void NimboBoosterButton::ShowFace() {
    const float ad = OffersAd() ? 1 : 0;
    Background->setAlpha(1 - ad);
    BackgroundAd->setAlpha(ad);
    IconAd->setAlpha(ad);
}

Motion NimboBoosterButton::FadeToFace(float duration) {
    // Reads the stored amount now, so the caller has to store the new one before it asks for this
    // motion.
    const float ad = OffersAd() ? 1 : 0;
    const auto turn = [&](engine::Image& image, float alpha) {
        return fade(&image, alpha).over(duration).ease(Constants::DefaultCurve);
    };
    return engine::sequence()
        .append(turn(*Background, 1 - ad))
        .join(turn(*BackgroundAd, ad))
        .join(turn(*IconAd, ad))
        .linkedTo(this)
        .taggedWith(&object())
        .onEnded([this] { ShowFace(); });
}

void NimboBoosterButton::UpdateStyle(const NimboBoosterButtonColors& colors) {
    Icon->setColor(colors.AccentColor);
    BadgeBackground->setColor(colors.AccentColor);
    Text->setColor(colors.Text);
    BadgeText->setColor(colors.TextBadge);
    // The alpha of these says what can be seen of the badge's roll and of the two faces.
    const auto keepAlpha = [](engine::Graphic& graphic, engine::Color color) {
        graphic.setColor(color.withAlpha(graphic.alpha()));
    };
    keepAlpha(*BadgeTextAnimation, colors.TextBadge);
    keepAlpha(*BackgroundAd, colors.BackgroundColor);
    keepAlpha(*IconAd, colors.AccentColor);
    keepAlpha(*Background, colors.BackgroundColor);
}

void NimboBoosterButton::UpdateStyle(ButtonState state) {
    PrepareToShow();
    UpdateStyle(GetButtonColors(state));
}

void NimboBoosterButton::OnThemeChanged() {
    // Emptied first, so that the style isn't drawn from colours found under the old theme.
    _colors.clear();
    UpdateStyle();
}

Motion NimboBoosterButton::UpdateColors(ButtonState state, float, bool) {
    // The colours change at once, whatever the duration; the empty motion leaves only the scale to
    // play in ChangePress.
    UpdateStyle(GetButtonColors(state));
    return {};
}

Playing NimboBoosterButton::UpdateAmount(int newAmount, bool moveUp) {
    _updateBadge.complete();
    if (!_data) return {};
    // Made before the amount is stored, so an unknown layout throws with the old amount still in
    // place.
    const std::string text = GetAmountLocalizedValue(newAmount);
    _data->Amount = newAmount;
    BadgeTextAnimation->setText(text);

    // The wider text counts, so that both fit while they pass each other: widths of 12 and 20 give
    // 20.
    const float textWidth = std::max(BadgeTextAnimation->preferredSize().x, BadgeText->preferredSize().x);
    const Vec2 textSize{textWidth, BadgeText->rect().height()}, badgeSize{BadgeWidth(textWidth), BadgeRect->height()};
    // With a distance of 20 and moveUp, the new text starts at -20 and the old one leaves towards
    // 20; otherwise the signs swap.
    const float start = RollDistance(*BadgeTextAnimation) * (moveUp ? -1.f : 1.f);
    BadgeTextAnimation->rect().setAnchoredPosition({0, start});
    BadgeText->setAlpha(1);
    BadgeTextAnimation->setAlpha(0);

    const auto ease = Constants::DefaultCurve;
    const float widen = Animation.BadgeSizeChangeDuration, roll = Animation.PressUpDuration;
    // The joined parts start together, so with the default times the badge has its width after
    // 0.05 seconds while the roll takes 0.3.
    return _updateBadge.play(engine::sequence()
                                 .append(resize(BadgeRect, badgeSize).over(widen).ease(ease))
                                 .join(resize(BadgeText, textSize).over(widen).ease(ease))
                                 .join(resize(BadgeTextAnimation, textSize).over(widen).ease(ease))
                                 .join(moveY(BadgeTextAnimation, 0).over(roll).ease(ease))
                                 .join(fade(BadgeTextAnimation, 1).over(roll).ease(ease))
                                 .join(moveY(BadgeText, -start).over(roll).ease(ease))
                                 .join(fade(BadgeText, 0).over(roll).ease(ease))
                                 .join(FadeToFace(roll))
                                 .taggedWith(&object())
                                 .onEnded([this, text, start, textWidth] {
                                     // The labels trade places: BadgeText takes the new text in
                                     // the middle, where the other label has just arrived, and
                                     // that one goes out of sight until the next roll.
                                     BadgeText->setText(text);
                                     BadgeText->rect().setAnchoredPosition({0, 0});
                                     BadgeTextAnimation->rect().setAnchoredPosition({0, start});
                                     SetBadgeWidth(textWidth);
                                     BadgeText->rect().setWidth(textWidth);
                                     BadgeTextAnimation->rect().setWidth(textWidth);
                                     BadgeText->setAlpha(1);
                                     BadgeTextAnimation->setAlpha(0);
                                 }));
}

}  // namespace quillora::ui
