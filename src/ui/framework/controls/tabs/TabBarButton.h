#pragma once

#include <functional>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "localization/components/LocalizedTmpComponent.h"
#include "ui/framework/controls/settings/UiElementsTheme.h"

namespace quillora::ui {

enum class TabBarButtonType {
    // clang-format off
    Empty, Main, DailyChallenge, Statistic, CustomButton1, CustomButton2, CustomButton3, Meta, Me
    // clang-format on
};
ENUM_NAMES(TabBarButtonType, Empty, Main, DailyChallenge, Statistic, CustomButton1, CustomButton2, CustomButton3, Meta,
           Me)

/// One tab of the bar: a picture and a caption.
class TabBarButton : public engine::Component {
public:
    TabBarButtonType Type = TabBarButtonType::Empty;
    engine::Ref<engine::Label> Text;

    /// Whether it is the selected tab; it colours its graphics.
    virtual bool State() const { return _state; }
    virtual void SetState(bool selected);
    /// The caption has its text, and tells of changes, from now on.
    virtual void Initialize();
    const engine::Ref<localization::LocalizedTmpComponent>& TextField() const { return _textField; }

    virtual void OnSubscribe(std::function<void(TabBarButtonType)> onClick);
    virtual void OnUnsubscribe() { _button->onClick.clear(); }

    // How the bar places it.
    virtual void SetWidth(float width) { rect().setWidth(width); }
    virtual void SetXPosition(float x) { rect().setAnchoredPosition({x, rect().anchoredPosition().y}); }
    /// As high as the bar, measured from its left edge.
    virtual void SetCommonLayoutParameters();
    /// The caption beside the picture.
    virtual void UpdateLayoutForTablet();

private:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Image> _icon;
    std::vector<engine::Ref<engine::Graphic>> _graphics;
    engine::Ref<localization::LocalizedTmpComponent> _textField;  ///< none: that of the caption's object
    float _minPadding = 8;                                        ///< on tablets, left and right
    float _spaceBetweenIconAndText = 8;
    UiElementsThemeColorKey _enabledColorKey = UiElementsThemeColorKey::tab_bar_enable,
                            _disabledColorKey = UiElementsThemeColorKey::tab_bar_disable;
    bool _state = false;

    REFLECT(TabBarButton, (engine::Component), Type, Text, _button, _icon, _graphics, _textField, _minPadding,
            _spaceBetweenIconAndText, _enabledColorKey, _disabledColorKey)
};

}  // namespace quillora::ui
