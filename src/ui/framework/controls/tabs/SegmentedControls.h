#pragma once

#include <functional>

#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"

namespace quillora::ui {

struct SegmentedControlsSetup {
    std::vector<std::pair<std::string, int>> Segments;  ///< their titles and counters
    std::function<void(int)> OnClick;                   ///< gets the segment's index
};

struct SegmentedControlsItemSetup {
    std::function<void()> OnClick;
    std::string Text;
    int CounterValue = 0;
    engine::Ease SelectionEase;
    float SelectionDuration = 0;
};

/// One segment: two titles, of which the selection shows one, and a counter.
class SegmentedControlsItem : public engine::Component {
public:
    void Init(SegmentedControlsItemSetup setup);
    /// Hidden when it is 0.
    void SetCounter(int count, bool animated);
    void SetSelection(bool selected, bool animated);

private:
    engine::Ref<engine::Label> _selectedText, _deselectedText, _counterText;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Object> _counterObject;
    SegmentedControlsItemSetup _settings;
    bool _selectionIsOn = false;
    float _selectionAlpha = 1, _deselectionAlpha = 1;  ///< as the template has them
    engine::Animation _selection{this};

    REFLECT(SegmentedControlsItem, (engine::Component), _selectedText, _deselectedText, _counterText, _button,
            _counterObject)
};

/// The earlier row of segments, which a layout group arranges and which can hide some of them. New screens take
/// SegmentedControlsV2. A click only reports; `SelectControl` selects.
class SegmentedControls : public engine::Component {
public:
    /// Makes all segments anew. None is selected then.
    void Init(SegmentedControlsSetup settings);
    void SelectControl(int index, bool animated);
    void SetControlsPanelState(bool isOn) { _root->setActive(isOn); }
    // An index outside the segments is ignored.
    void SetControlsItemState(int index, bool isOn);
    void SetControlsItemCount(int index, int count, bool animated);

protected:
    void onRectChanged() override { FitPlate(); }

private:
    /// To the present width of a segment, and behind the selected one.
    void FitPlate();
    void MovePlate(bool animated);
    bool Contains(int index) const { return index >= 0 && index < static_cast<int>(_controls.size()); }

    engine::Ref<engine::Object> _root;
    engine::TemplateOf<SegmentedControlsItem> _item;
    engine::TemplateOf<engine::Image> _separator;
    engine::Ref<engine::RectTransform> _parentItems, _parentSeparators;
    engine::Ref<engine::RectTransform> _selectionRT;  ///< the plate behind the selected segment
    engine::Ref<engine::HorizontalLayoutGroup> _layoutGroup;
    float _changeSelectionDuration = 0.3f;
    engine::Ease _selectionEase = engine::inOutQuart;

    SegmentedControlsSetup _settings;
    std::vector<engine::Ref<SegmentedControlsItem>> _controls;
    std::vector<engine::Ref<engine::Image>> _separators;  ///< each stands behind the segment of its index
    float _separatorAlpha = 1;
    int _selectedIndex = -1;
    engine::Animation _plateMove{this};

    REFLECT(SegmentedControls, (engine::Component), _root, _item, _separator, _parentItems, _parentSeparators,
            _selectionRT, _layoutGroup, _changeSelectionDuration, _selectionEase)
};

/// Whether a separator stands beside a segment. Those beside the selected one are hidden.
constexpr bool Touches(int separator, int segment) {
    return separator == segment - 1 || separator == segment;
}
/// In place of a fade that still runs on it; without seconds at once.
void FadeSeparator(engine::Image& separator, float alpha, float seconds, engine::Ease ease);

/// Fades `appearing` in to its alpha while `leaving` fades out; only what can be seen is active.
engine::Sequence CrossFade(engine::Label& appearing, float alpha, engine::Label& leaving, float seconds,
                           engine::Ease ease);
/// The same at once.
void Swap(engine::Label& appearing, float alpha, engine::Label& leaving);

}  // namespace quillora::ui
