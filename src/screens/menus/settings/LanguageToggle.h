#pragma once

#include "engine/draw/Image.h"
#include "engine/ui/Toggle.h"
#include "localization/components/LocalizedTmpTextFieldV2.h"
#include "shell/locales/LocaleSettings.h"

namespace quillora::menus {

/// One language in the list: its flag, its name, and a mark while it is the chosen one.
class LanguageToggle : public engine::Component {
public:
    void Init(const shell::LocaleSettings& localeSettings, engine::ToggleGroup& toggleGroup);
    /// `callback`: it has been turned on.
    void Subscribe(std::function<void()> callback);
    void Unsubscribe() { _toggle->onValueChanged.clear(); }
    void SetOn() { _toggle->setIsOn(true); }

    // By its place in the list.
    void SetTopToggleBackground();
    void SetMiddleToggleBackground();
    void SetBottomToggleBackground();

private:
    engine::Ref<engine::Toggle> _toggle;
    engine::Ref<engine::Image> _flagImage, _backgroundImage;
    engine::Ref<localization::LocalizedTmpTextFieldV2> _localedLabel;
    engine::Ref<engine::Sprite> _middleToggleBackgroundSprite, _edgeToggleBackgroundSprite;
    float _edgePixelsPerUnitMultiplier = 12.5f;

    REFLECT(LanguageToggle, (engine::Component), _toggle, _flagImage, _backgroundImage, _localedLabel,
            _middleToggleBackgroundSprite, _edgeToggleBackgroundSprite, _edgePixelsPerUnitMultiplier)
};

}  // namespace quillora::menus
