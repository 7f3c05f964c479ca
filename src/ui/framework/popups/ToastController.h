/*
 * Declares a toast and the settings it is filled from. The toast works on its own copy of the
 * settings, which OnInit stores and OnLanguageChange updates in part. Showing and hiding report
 * their end through callbacks, and the virtual Configure steps let a subclass change single parts
 * of the layout.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "localization/components/LocalizedTmpFont.h"

namespace quillora::ui {

/// What a toast says, in the player's language.
struct ToastControllerSettings {
    ToastControllerSettings() = default;
    /// `overrideColors`: the present theme's colours in place of the template's.
    ToastControllerSettings(std::string titleText, std::string descriptionText, std::function<void()> onClickEvent,
                            bool overrideColors);
    // Takes the colours from the caller and always turns the override on. All are of one type, so
    // a wrong order compiles: title and description come before the close button.
    ToastControllerSettings(std::string titleText, std::string descriptionText, std::function<void()> onClickEvent,
                            engine::Color backgroundColor, engine::Color backgroundIconColor,
                            engine::Color iconOfflineColor, engine::Color titleColor, engine::Color descriptionColor,
                            engine::Color closeButtonBackgroundColor, engine::Color closeButtonCrossIconColor);

    std::string TitleText, DescriptionText;
    // Read only when OverrideColors is set.
    engine::Color BackgroundColor, BackgroundIconColor, IconOfflineColor, TitleColor, DescriptionColor,
        CloseButtonBackgroundColor, CloseButtonCrossIconColor;
    // May be empty; the close button then does nothing.
    std::function<void()> OnClickEvent;
    bool OverrideColors = false;
};

/// A small card that drops in from above and leaves again. Whoever shows it decides when, and places it first:
///
///     toast.OnInit(settings);
///     toast.PlayShow([&] { toast.OnSubscribe(); }, true);
class ToastController : public engine::Component {
public:
    // The toast must be at its final place, as this is where the position is remembered.
    virtual void OnInit(const ToastControllerSettings& settings);
    /// The close button answers from now on. It only calls the settings' action.
    virtual void OnSubscribe();
    virtual void OnUnsubscribe();
    // Without animation onComplete is called before this returns.
    virtual void PlayShow(std::function<void()> onComplete, bool needAnimation);
    // onComplete comes first, and then the object is made inactive.
    virtual void PlayHide(std::function<void()> onComplete, bool needAnimation);
    virtual void OnUnload() { _animation.stop(); }
    virtual void OnOrientationChanged();
    // Replaces both texts; colours and click action stay.
    virtual void OnLanguageChange(std::string title, std::string description);
    engine::RectTransform& Rect() const { return rect(); }

protected:
    virtual void ConfigureColors();
    virtual void ConfigureText();
    virtual void ConfigureTextArabic();
    virtual void ConfigureLayoutWidth();
    // Measures the labels, so an override has to count on text and width being set already.
    virtual void ConfigureLayoutHeight();
    virtual void OnCloseClick();

    ToastControllerSettings Settings;

private:
    void Play(engine::Vec2 place, float alpha, std::function<void()> onCompleted);

    engine::Ref<engine::Image> _background, _iconOfflineBackground, _buttonCloseBackground, _iconOffline, _iconClose;
    engine::Ref<engine::Label> _title, _description;
    engine::Ref<localization::LocalizedTmpFont> _titleLocalizedTmpFont, _descriptionLocalizedTmpFont;
    engine::Ref<engine::Button> _closeButton;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    float _tabletContentWidth = 355, _titleMinHeight = 22, _minimalHeight = 90;
    float _spaceBeforeTexts = 12, _spaceBetweenTexts = 4, _spaceAfterTexts = 12;
    // Moves aim at this place and not at one relative to the present position, so interrupted
    // moves do not add up to a drift.
    engine::Vec2 _startAnchoredPosition;
    engine::Animation _animation{this};

    REFLECT(ToastController, (engine::Component), _background, _iconOfflineBackground, _buttonCloseBackground,
            _iconOffline, _iconClose, _title, _description, _titleLocalizedTmpFont, _descriptionLocalizedTmpFont,
            _closeButton, _canvasGroup, _tabletContentWidth, _titleMinHeight, _minimalHeight, _spaceBeforeTexts,
            _spaceBetweenTexts, _spaceAfterTexts)
};

}  // namespace quillora::ui
