#pragma once

#include <functional>
#include <optional>

#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace quillora::ui {

/// The colours of a row of segments: the common ones, those of the given theme keys, or just what the template says.
struct SegmentedControlsColorSetup {
    bool NeedUpdateColors = true, UseDefaultKeys = true;
    engine::Color SeparatorColor, TextSelectedColor, TextDeselectedColor, BadgeColor, BadgeTextColor;
    std::string SeparatorKey, TextSelectedKey, TextDeselectedKey, BadgeKey, BadgeTextKey;

    /// Takes them from the theme.
    void Apply();

    REFLECT(SegmentedControlsColorSetup, (), NeedUpdateColors, UseDefaultKeys, SeparatorColor, TextSelectedColor,
            TextDeselectedColor, BadgeColor, BadgeTextColor, SeparatorKey, TextSelectedKey, TextDeselectedKey, BadgeKey,
            BadgeTextKey)
};

struct SegmentedControlsV2ItemSetup {
    bool IsOn = false;
    std::function<void()> OnClick;
    std::string Text;
    std::optional<std::string> BadgeValue;
    float SelectionDuration = 0.3f, SelectionDurationIn = 0.1f;
    float MinScale = 0.9f;  ///< of the titles under a finger
    SegmentedControlsColorSetup Colors;
};

class SegmentedControlsV2Badge : public engine::Component {
public:
    /// Without a value it is hidden.
    void Setup(const std::optional<std::string>& value, const SegmentedControlsColorSetup& colors);

private:
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::Image> _background;

    REFLECT(SegmentedControlsV2Badge, (engine::Component), _text, _background)
};

/// One segment: two titles on top of each other, of which the selection shows one, and perhaps a badge.
class SegmentedControlsV2Item : public engine::Component,
                                public engine::PointerDownHandler,
                                public engine::PointerOverHandler {
public:
    void Init(SegmentedControlsV2ItemSetup setup);
    void SetBadge(const std::optional<std::string>& value);
    void SetSelection(bool selected, bool animated);

    void onPointerDown(const engine::PointerEvent& event) override;
    void onPointerExit(const engine::PointerEvent& event) override;

protected:
    virtual engine::Motion TextAnimationDown();
    virtual engine::Motion TextAnimationUp();
    void onDisabled() override;

private:
    engine::Motion ScaleTexts(float factor, float seconds);

    engine::Ref<engine::Label> _selectedText, _deselectedText;
    engine::Ref<engine::Button> _button;
    engine::TemplateOf<SegmentedControlsV2Badge> _badgeTemplate;
    engine::Ref<engine::Object> _badgeParent;

    SegmentedControlsV2ItemSetup _settings;
    engine::Ref<SegmentedControlsV2Badge> _badge;
    bool _selectionIsOn = false;
    engine::Animation _selection{this}, _press{this};

    REFLECT(SegmentedControlsV2Item, (engine::Component), _selectedText, _deselectedText, _button, _badgeTemplate,
            _badgeParent)
};

}  // namespace quillora::ui
