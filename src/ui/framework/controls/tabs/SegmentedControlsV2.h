#pragma once

#include "ui/framework/controls/tabs/SegmentedControlsV2Item.h"

namespace quillora::ui {

struct SegmentedControlsSetupV2 {
    struct SegmentedControlsSetupItemV2 {
        std::string Title;
        std::optional<std::string> Badge = std::nullopt;
    };
    std::vector<SegmentedControlsSetupItemV2> Segments;
    std::function<void(int)> OnClick;  ///< gets the segment's index
    int Selection = 0;
    bool Subscribed = true;  ///< clicks are reported
};

/// A row of equally wide segments, of which one is selected. A click only reports; the owner answers with
/// `SelectControl`:
///
///     _tabs->Init({{{"Daily"}, {"Weekly", "3"}}, [this](int tab) { _tabs->SelectControl(tab, true); }});
///     _tabs->SelectControl(0, false);
class SegmentedControlsV2 : public engine::Component {
public:
    /// May be called again, with any other segments. The selection that `SelectControl` compares with stays.
    void Init(SegmentedControlsSetupV2 settings);
    void Subscribe() { _settings.Subscribed = true; }
    void Unsubscribe() { _settings.Subscribed = false; }
    void SelectControl(int index, bool animated);
    /// Without a value the badge is hidden. An index outside the segments is ignored.
    void SetControlBadge(int index, const std::optional<std::string>& value, bool animated);
    void SetPanelState(bool isOn) { _root->setActive(isOn); }
    /// Fits the row to its present width. It happens by itself before the next picture.
    void OnRotate();

protected:
    void onRectChanged() override { OnRotate(); }

private:
    void OnClick(int index);
    void LayOut();
    void PlaceSelection(bool animated);
    void ColorSeparators();
    int Count() const { return static_cast<int>(_items.size()); }

    engine::Ref<engine::Object> _root;
    engine::TemplateOf<engine::Image> _separator;
    engine::Ref<engine::RectTransform> _separatorParent;
    engine::TemplateOf<SegmentedControlsV2Item> _item;
    engine::Ref<engine::RectTransform> _itemParent;
    engine::Ref<engine::RectTransform> _selection;  ///< the plate behind the selected segment
    float _changeSelectionDurationIn = 0.1f, _changeSelectionDuration = 0.3f;
    SegmentedControlsColorSetup _colorSetup;

    SegmentedControlsSetupV2 _settings;
    std::vector<engine::Ref<SegmentedControlsV2Item>> _items, _spareItems;
    std::vector<engine::Ref<engine::Image>> _separators,
        _spareSeparators;     ///< each stands behind the segment of its index
    int _current = 0;         ///< the segment that looks selected
    int _selectedIndex = -1;  ///< the one that `SelectControl` selected
    engine::Animation _selectionMove{this};

    REFLECT(SegmentedControlsV2, (engine::Component), _root, _separator, _separatorParent, _item, _itemParent,
            _selection, _changeSelectionDurationIn, _changeSelectionDuration, _colorSetup)
};

}  // namespace quillora::ui
