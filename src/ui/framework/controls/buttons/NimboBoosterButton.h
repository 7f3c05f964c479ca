#pragma once

#include "ui/framework/controls/buttons/BadgeButton.h"
#include "ui/framework/controls/display/AmountFormatter.h"

namespace quillora::ui {

struct NimboBoosterButtonData;

struct NimboBoosterButtonColors {
    engine::Color AccentColor = engine::Color::clear(), BackgroundColor = engine::Color::clear(),
                  Text = engine::Color::clear(), TextBadge = engine::Color::clear();
};
struct NimboBoosterButtonColorsDescription {
    NimboButtonState State = NimboButtonState::Normal;
    UiElementsThemeColorKey AccentColor{}, BackgroundColor{}, Text{}, TextBadge{};

    NimboBoosterButtonColors Colors() const;

    REFLECT(NimboBoosterButtonColorsDescription, (), State, AccentColor, BackgroundColor, Text, TextBadge)
};

/// The button for something the player uses up. Its badge says how much there is:
///
///     _hint->SetData({NimboBoosterButton::ButtonLayout::AdBackground, false, hints, 3});
///     _hint->UpdateAmount(hints - 1, false);
class NimboBoosterButton : public BadgeButton {
public:
    /// With `AdBackground`, a button with nothing left offers an advertisement for more.
    enum class ButtonLayout { Normal, AdBackground };

    engine::Ref<engine::Image> BackgroundAd, IconAd;
    engine::Ref<engine::Label> BadgeText;
    engine::Ref<engine::Label> BadgeTextAnimation;  ///< the new number, while it rolls in
    engine::Ref<localization::LocalizedTmpComponent> LocalizedBadgeText, LocalizedBadgeTextAnimation;
    std::vector<NimboBoosterButtonColorsDescription> ColorsDescriptions;

    ButtonState State() const { return PressState(); }
    void SetState(ButtonState state) { SetPressState(state); }
    /// None before the first `SetData` or `Initialize`.
    const NimboBoosterButtonData* Data() const { return _data.get(); }
    void SetData(NimboBoosterButtonData data);
    /// Only the first time; the button does it by itself before it is seen, without data.
    void Initialize(NimboBoosterButtonData data);

    /// Rolls the number over: upwards or downwards.
    engine::Playing UpdateAmount(int newAmount, bool moveUp);
    /// What the badge says of an amount.
    virtual std::string GetAmountLocalizedValue(int amount) const;

    void UpdateLayout() override;
    using BadgeButton::UpdateStyle;
    void UpdateStyle(ButtonState state) override;
    virtual void UpdateStyle(const NimboBoosterButtonColors& colors);
    virtual NimboBoosterButtonColors GetButtonColors(ButtonState state) {
        return ColorsOf(state, ColorsDescriptions, _colors);
    }

protected:
    void PrepareToShow() override;
    engine::Motion UpdateColors(ButtonState state, float duration, bool instant) override;
    void OnThemeChanged() override;

private:
    // The ordinary face or the one for advertisements.
    void ShowFace();
    engine::Motion FadeToFace(float duration);
    bool OffersAd() const;

    std::shared_ptr<NimboBoosterButtonData> _data;
    std::map<ButtonState, NimboBoosterButtonColors> _colors;
    engine::Animation _updateBadge{this};
    bool _isInitialized = false;

    REFLECT(NimboBoosterButton, (BadgeButton), BackgroundAd, IconAd, BadgeText, BadgeTextAnimation, LocalizedBadgeText,
            LocalizedBadgeTextAnimation, ColorsDescriptions)
};
ENUM_NAMES(NimboBoosterButton::ButtonLayout, Normal, AdBackground)

struct NimboBoosterButtonData {
    NimboBoosterButton::ButtonLayout ButtonLayout = NimboBoosterButton::ButtonLayout::Normal;
    bool ShowAdOnZero = false;  ///< `Normal` says "Ad" in place of 0
    int Amount = 0;
    int AdIncreaseAmount = 0;  ///< what an advertisement gives
    std::shared_ptr<IAmountFormatter> Formatter = std::make_shared<AmountFormatter>();
};

}  // namespace quillora::ui
