#pragma once

#include "localization/components/LocalizedTmpTextField.h"
#include "ui/widgets/profile/MeWindowElementModel.h"

namespace quillora::widgets {

/// Base of the rows of the profile window.
class MeWindowControl : public engine::Component {
public:
    void Initialize(MeWindowElementModel& model);
    bool IsShown() const { return _isShown; }

    virtual void Subscribe() {}
    virtual void Unsubscribe() {}
    virtual void ShowLogic();
    virtual void HideLogic();
    // On tablets, while its panel is open.
    virtual void Select() {}
    virtual void Deselect() {}
    /// Shows or hides the row as its item is available. `PostUpdateLayout` comes when all rows have done so.
    virtual void UpdateLayout();
    virtual void PostUpdateLayout() {}
    virtual void OnThemeChanged() {}

protected:
    virtual void OnInitialize() = 0;
    virtual void ConfigureHeight();
    const MeWindowElementSettingsBase& Settings() const { return *Model->Settings; }
    static void SetColor(const engine::Ref<engine::Graphic>& graphic, ui::UiElementsThemeColorKey key);

    engine::Ref<MeWindowElementModel> Model;

private:
    bool _isShown = false;

    REFLECT(MeWindowControl, (engine::Component))
};

/// A gap; or, with a picture and in a group, the line between two rows.
class MeWindowControlEmptySpace : public MeWindowControl {
protected:
    void OnInitialize() override { ConfigureHeight(); }

    REFLECT(MeWindowControlEmptySpace, (MeWindowControl))
};

/// Base of the rows that can be pressed.
class MeWindowControlButton : public MeWindowControl {
public:
    void Subscribe() override { _button->onClick.subscribe(this, &MeWindowControlButton::OnButtonClick); }
    void Unsubscribe() override { _button->onClick.clear(); }
    void Select() override;
    void Deselect() override;
    void OnThemeChanged() override { Selected ? SetSelectedColors() : SetDeselectedColors(); }

protected:
    using TextField = localization::LocalizedTmpTextField;

    virtual void SetSelectedColors();
    virtual void SetDeselectedColors();
    virtual void OnButtonClick();
    virtual void ConfigureIcon() { _icon->setSprite(Settings().Sprite); }
    /// Only on phones does a row lead elsewhere.
    virtual void ConfigureChevron();

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Image> _backgroundImage, _icon;
    engine::Ref<engine::Label> _titleTextTmp;
    engine::Ref<TextField> _titleText;
    engine::Ref<engine::Object> _chevron;
    bool Selected = false;

    REFLECT(MeWindowControlButton, (MeWindowControl), _button, _backgroundImage, _icon, _titleTextTmp, _titleText,
            _chevron)
};

/// An icon on a colour and a title. Its corners are round where its group ends.
class MeWindowControlDefaultButton : public MeWindowControlButton {
public:
    void ShowLogic() override;
    void UpdateLayout() override;
    void PostUpdateLayout() override { ConfigureGroupBackground(); }

protected:
    void OnInitialize() override;
    virtual void ConfigureText();
    virtual void ConfigureIconBackColor() { _iconBack->setColor(Settings().SpriteBackColor); }
    virtual void ConfigureGroupBackground();
    virtual void ConfigureButtonHeightFromTextSize();

    void SetRoundedAsOne() { SetBackground(_oneElementSprite, false); }
    void SetRoundedAsFirst() { SetBackground(_firstElementSprite, false); }
    void SetRoundedAsLast() { SetBackground(_firstElementSprite, true); }
    void SetRoundedAsMiddle() { _backgroundImage->setSprite(_middleElementSprite); }

private:
    void SetBackground(const engine::Ref<engine::Sprite>& sprite, bool isUpsideDown);

    engine::Ref<engine::Image> _iconBack;
    engine::Ref<engine::Sprite> _firstElementSprite, _middleElementSprite, _oneElementSprite;
    float _paddingVertical = 22, _minButtonHeight = 44;

    REFLECT(MeWindowControlDefaultButton, (MeWindowControlButton), _iconBack, _firstElementSprite, _middleElementSprite,
            _oneElementSprite, _paddingVertical, _minButtonHeight)
};

/// A large icon, a title and a subtitle.
class MeWindowControlBigButton : public MeWindowControlButton {
public:
    void ShowLogic() override;
    void UpdateLayout() override;
    void PostUpdateLayout() override { UpdateLayout(); }

protected:
    void OnInitialize() override;
    virtual void ConfigureTitleText();
    virtual void ConfigureSubtitleText();
    virtual void ConfigureButtonHeightFromTextSize();
    void ConfigureTextWidth();

    // For derived rows to show a count.
    engine::Ref<engine::Object> _badge;
    engine::Ref<engine::Label> _badgeText;

private:
    engine::Ref<engine::RectTransform> _textContainer;
    engine::Ref<TextField> _subtitleText;
    engine::Ref<engine::Label> _subtitleTextTmp;
    float _paddingVertical = 32, _spaceBetweenTexts = 8, _minButtonHeight = 82;
    float _textContainerRightTablet = 16, _textContainerRightPhone = 52;

    REFLECT(MeWindowControlBigButton, (MeWindowControlButton), _badge, _badgeText, _textContainer, _subtitleText,
            _subtitleTextTmp, _paddingVertical, _spaceBetweenTexts, _minButtonHeight, _textContainerRightTablet,
            _textContainerRightPhone)
};

/// Shows the key's text, or hides the field when there is no key.
void ShowKey(localization::LocalizedTmpTextField& field, const std::string& key);

}  // namespace quillora::widgets
