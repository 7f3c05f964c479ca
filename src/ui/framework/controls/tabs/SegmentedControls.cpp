/*
 * Builds a row of segments from templates and moves a plate behind the selected one. Initialising
 * replaces all segments and separators and leaves none selected; a selection then switches the
 * titles of the old and new segment, fades the separators beside them and moves the plate. The
 * selected index ties these steps together and is -1 until the first selection. Animated and
 * immediate changes end in the same state.
 */
#include "ui/framework/controls/tabs/SegmentedControls.h"

#include "engine/app/Application.h"
#include "engine/motion/Tweens.h"
#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"

namespace quillora::ui {

using engine::Ease;
using engine::Label;
using engine::RectTransform;

// The callbacks hold references to both labels, so the labels must outlive the sequence.
engine::Sequence CrossFade(Label& appearing, float alpha, Label& leaving, float seconds, Ease ease) {
    return engine::sequence()
        .append(fade(&appearing, alpha).over(seconds).ease(ease).onStarted([&appearing] {
            appearing.object().setActive(true);
        }))
        .join(
            fade(&leaving, 0).over(seconds).ease(ease).onCompleted([&leaving] { leaving.object().setActive(false); }));
}

void Swap(Label& appearing, float alpha, Label& leaving) {
    appearing.object().setActive(true);
    appearing.setAlpha(alpha);
    leaving.object().setActive(false);
    leaving.setAlpha(0);
}

void FadeSeparator(engine::Image& separator, float alpha, float seconds, Ease ease) {
    // A fade still running would otherwise go on overwriting the new alpha. It is found by the
    // separator, which is why the fade below is played on it.
    engine::app().tweens().stop(separator);
    if (seconds > 0)
        fade(&separator, alpha).over(seconds).ease(ease).play(&separator);
    else
        separator.setAlpha(alpha);
}

void SegmentedControlsItem::Init(SegmentedControlsItemSetup setup) {
    _settings = std::move(setup);
    // Both alphas must be read before the swap below sets one of them to 0. For the same reason an
    // item is initialised only once.
    _selectionAlpha = _selectedText->alpha();
    _deselectionAlpha = _deselectedText->alpha();
    _selectedText->setText(_settings.Text);
    _deselectedText->setText(_settings.Text);
    SetCounter(_settings.CounterValue, false);
    Swap(*_deselectedText, _deselectionAlpha, *_selectedText);
    _button->onClick.subscribe(this, _settings.OnClick);
}

void SegmentedControlsItem::SetCounter(int count, bool) {
    std::string text = std::to_string(count);
    if (const auto texts = localization::LocalizationControllerBase::Instance(); texts && texts->IsArabic())
        text = localization::ArabicFixer::Fix(text, false, texts->UseHindu());
    _counterText->setText(text);
    _counterObject->setActive(count != 0);
}

void SegmentedControlsItem::SetSelection(bool selected, bool animated) {
    // The exchange stores the new state and returns the old one; if they are equal, there is
    // nothing to switch.
    if (std::exchange(_selectionIsOn, selected) == selected) return;
    Label& appearing = selected ? *_selectedText : *_deselectedText;
    Label& leaving = selected ? *_deselectedText : *_selectedText;
    const float alpha = selected ? _selectionAlpha : _deselectionAlpha;
    // Brings a running fade to its end first, so that it cannot hide the title that is now to
    // appear.
    _selection.complete();
    // The single fades are linear, so that the ease of the whole sequence alone shapes the motion.
    if (animated)
        _selection.play(CrossFade(appearing, alpha, leaving, _settings.SelectionDuration, engine::linear)
                            .ease(_settings.SelectionEase));
    else
        Swap(appearing, alpha, leaving);
}

void SegmentedControls::Init(SegmentedControlsSetup settings) {
    _settings = std::move(settings);
    for (const auto& control : _controls) control->object().destroy();
    for (const auto& separator : _separators) separator->object().destroy();
    _controls.clear();
    _separators.clear();
    _selectedIndex = -1;
    _plateMove.stop();

    for (const auto& [title, counter] : _settings.Segments) {
        const int index = static_cast<int>(_controls.size());
        const auto onClick = [this, index] {
            if (const auto report = _settings.OnClick) report(index);  // a copy: it may call `Init`
        };
        _controls.emplace_back(&_item.instantiate(&_parentItems->object()));
        _controls.back()->Init({onClick, title, counter, _selectionEase, _changeSelectionDuration});
    }
    for (std::size_t i = 1; i < _controls.size(); ++i) {
        _separators.emplace_back(&_separator.instantiate(&_parentSeparators->object()));
        // Read from a fresh copy, before any fade has changed it; separators are later faded back
        // to this alpha.
        _separatorAlpha = _separators.back()->alpha();
    }
    FitPlate();
}

void SegmentedControls::FitPlate() {
    // The rectangle can change before there are segments, and the division below needs at least
    // one.
    if (_controls.empty()) return;
    // The layout must be up to date before widths and positions are read from it.
    engine::Layout::rebuildNow(_parentItems->object());
    const engine::Insets margin = _layoutGroup->padding();
    // A width of 320 with margins of 10 on both sides and 3 segments gives (320 - 20) / 3 = 100.
    _selectionRT->setWidth((_parentItems->width() - margin.left - margin.right) / static_cast<float>(_controls.size()));
    if (_selectedIndex >= 0) MovePlate(false);
}

// Needs a selected segment, since it reads the position of the one at the selected index.
void SegmentedControls::MovePlate(bool animated) {
    const float place = _controls[_selectedIndex]->rect().localPosition().x;
    const auto setX = [](RectTransform& plate, float x) {
        plate.setLocalPosition({x, plate.localPosition().y, plate.localPosition().z});
    };
    _plateMove.stop();
    if (!animated) return setX(*_selectionRT, place);
    _plateMove.play(tween(
                        _selectionRT, [](const RectTransform& plate) { return plate.localPosition().x; }, setX, place)
                        .over(_changeSelectionDuration)
                        .ease(_selectionEase));
}

void SegmentedControls::SelectControl(int index, bool animated) {
    // The index must be that of an existing segment. Selecting the same one again changes nothing.
    if (index == _selectedIndex) return;
    const int before = std::exchange(_selectedIndex, index);
    if (before >= 0) _controls[before]->SetSelection(false, animated);
    for (int i = 0; i < static_cast<int>(_separators.size()); ++i) {
        engine::Image& separator = *_separators[i];
        // Only separators beside the old or new segment change. Going from 0 to 2 among four
        // segments, separator 0 comes back while 1 and 2 fade out.
        if (!separator.object().active() || !(Touches(i, index) || (before >= 0 && Touches(i, before)))) continue;
        FadeSeparator(separator, Touches(i, index) ? 0 : _separatorAlpha, animated ? _changeSelectionDuration : 0,
                      _selectionEase);
    }
    _controls[index]->SetSelection(true, animated);
    MovePlate(animated);
}

void SegmentedControls::SetControlsItemState(int index, bool isOn) {
    if (!Contains(index)) return;
    _controls[index]->object().setActive(isOn);
    // A segment goes with the separator before it: segment 2 with separator 1. Segment 0 has none
    // before it and takes separator 0, as segment 1 does.
    if (!_separators.empty()) _separators[std::max(0, index - 1)]->object().setActive(isOn);
}

void SegmentedControls::SetControlsItemCount(int index, int count, bool animated) {
    if (Contains(index)) _controls[index]->SetCounter(count, animated);
}

}  // namespace quillora::ui
