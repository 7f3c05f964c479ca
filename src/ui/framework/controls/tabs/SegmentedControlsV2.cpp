/*
 * Keeps a row of equally wide segments, the separators between them and the plate that marks the
 * selected one. `Init` stores the settings, brings the numbers of items and separators into line,
 * colours them and puts the plate in place without animation. A click travels from an item to
 * `OnClick` and on to the owner's callback, and the selection moves only when `SelectControl` is
 * called. Items, separators and plate all follow `_current`, so it is changed before they are
 * drawn again.
 */
#include "ui/framework/controls/tabs/SegmentedControlsV2.h"

#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/controls/tabs/SegmentedControls.h"

namespace quillora::ui {

namespace {

/// Brings the parts in use to the wanted number: takes spare ones first, in the order they were put aside, and makes
/// the rest. False when the number was right already.
template <class Part>
bool Resize(std::vector<engine::Ref<Part>>& used, std::vector<engine::Ref<Part>>& spare, int count,
            const engine::TemplateOf<Part>& templateOf, const engine::Ref<engine::RectTransform>& parent) {
    const auto wanted = static_cast<std::size_t>(count);
    if (used.size() == wanted) return false;
    while (used.size() < wanted && !spare.empty()) {
        spare.front()->object().setActive(true);
        used.push_back(spare.front());
        spare.erase(spare.begin());
    }
    while (used.size() < wanted) used.emplace_back(&templateOf.instantiate(&parent->object()));
    // With five parts used, three wanted and no spares, parts 3 and 4 are hidden and put aside; a
    // later growth to four brings part 3 back first.
    for (std::size_t i = wanted; i < used.size(); ++i) {
        used[i]->object().setActive(false);
        spare.push_back(used[i]);
    }
    used.resize(wanted);
    return true;
}

}  // namespace

void SegmentedControlsV2::Init(SegmentedControlsSetupV2 settings) {
    _settings = std::move(settings);
    _current = _settings.Selection;
    const int count = static_cast<int>(_settings.Segments.size());
    // Has to come before the separators are coloured and before the items get their copy of the
    // colours.
    _colorSetup.Apply();

    const int separators = count > 2 ? count - 1 : 0;  // two segments need none
    // Both results are stored before they are combined: inside the `||` below, a change of
    // separators would skip the resizing of the items, which the loop then indexes.
    const bool otherSeparators = Resize(_separators, _spareSeparators, separators, _separator, _separatorParent);
    const bool otherItems = Resize(_items, _spareItems, count, _item, _itemParent);
    if (otherSeparators || otherItems) LayOut();
    ColorSeparators();
    for (int i = 0; i < count; ++i) {
        const auto& segment = _settings.Segments[i];
        _items[i]->Init({.IsOn = i == _current,
                         .OnClick = [this, i] { OnClick(i); },
                         .Text = segment.Title,
                         .BadgeValue = segment.Badge,
                         .SelectionDuration = _changeSelectionDuration,
                         .SelectionDurationIn = _changeSelectionDurationIn,
                         .Colors = _colorSetup});
    }
    PlaceSelection(false);
}

void SegmentedControlsV2::OnClick(int index) {
    const auto report = _settings.OnClick;  // a copy: it may call `Init`
    // `Subscribed` is read at each click, so `Subscribe` and `Unsubscribe` take effect without
    // touching the items.
    if (_settings.Subscribed && report) report(index);
}

void SegmentedControlsV2::LayOut() {
    const float width = _itemParent->width() / static_cast<float>(Count());
    for (int i = 0; i < Count(); ++i) {
        _items[i]->rect().setAnchoredPosition({width * static_cast<float>(i), 0});
        _items[i]->rect().setSizeDelta({width, 0});
    }
    // One separator fewer than segments gives the same step as the segments have if both parents
    // are equally wide: with 300 units, three segments start at 0, 100 and 200, and two separators
    // stand at 100 and 200.
    const float step = _separatorParent->width() / static_cast<float>(_separators.size() + 1);
    for (std::size_t i = 0; i < _separators.size(); ++i)
        _separators[i]->rect().setAnchoredPosition({step * static_cast<float>(i + 1), 0});
}

void SegmentedControlsV2::ColorSeparators() {
    for (int i = 0; i < static_cast<int>(_separators.size()); ++i) {
        FadeSeparator(*_separators[i], 0, 0, {});
        const engine::Color color = _colorSetup.SeparatorColor;
        _separators[i]->setColor(Touches(i, _current) ? color.withAlpha(0) : color);
    }
}

void SegmentedControlsV2::PlaceSelection(bool animated) {
    if (_items.empty()) return;
    const float width = _selection->parent()->width() / static_cast<float>(Count());
    const float place = width * static_cast<float>(_current);
    _selection->setSizeDelta({width, 0});
    // A move still under way would otherwise go on changing the position set below. The width
    // changes at once; only the position is animated.
    _selectionMove.stop();
    if (animated)
        _selectionMove.play(moveX(_selection, place).over(_changeSelectionDuration).ease(Constants::DefaultCurve));
    else
        _selection->setAnchoredPosition({place, 0});
}

void SegmentedControlsV2::SelectControl(int index, bool animated) {
    // The index is remembered even when the call ends here. It must be that of an existing
    // segment, as it is used on `_items` without a check.
    if (std::exchange(_selectedIndex, index) == index || index == _current) return;
    const int before = std::exchange(_current, index);
    const float seconds = animated ? _changeSelectionDuration : 0;
    // Only separators beside the old or the new segment change. One that touches both stays
    // hidden, because the new segment decides its alpha.
    for (int i = 0; i < static_cast<int>(_separators.size()); ++i)
        if (Touches(i, before) || Touches(i, index))
            FadeSeparator(*_separators[i], Touches(i, index) ? 0 : _colorSetup.SeparatorColor.a, seconds,
                          Constants::DefaultCurve);
    _items[before]->SetSelection(false, animated);
    _items[index]->SetSelection(true, animated);
    PlaceSelection(animated);
}

// Changes the item alone, not the stored settings, and ignores the last argument: the badge
// changes at once.
void SegmentedControlsV2::SetControlBadge(int index, const std::optional<std::string>& value, bool) {
    if (index >= 0 && index < Count()) _items[index]->SetBadge(value);
}

void SegmentedControlsV2::OnRotate() {
    // The rect can change before `Init` has made any items, and the width is divided by their
    // number.
    if (_items.empty()) return;
    LayOut();
    PlaceSelection(false);
}

}  // namespace quillora::ui
