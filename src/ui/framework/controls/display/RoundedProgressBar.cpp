/*
 * Draws ring progress, counts seconds in the ring, and turns a clock hand. The counting component
 * runs two animations side by side, one for the number and one for the filling, and both work from
 * the same current and total seconds, which must be set before they start. Being disabled stops
 * both but keeps the playing flag, and being enabled again reads that flag to start them anew.
 */
#include "ui/framework/controls/display/RoundedProgressBar.h"

#include "engine/ui/LayoutGroup.h"

namespace quillora::ui {

void RoundedProgressBar::SetProgress(float progress, bool isOnlyProgress, bool isCustomTextValue,
                                     const std::string& value) {
    // Negative degrees turn clockwise: a progress of 0.25 gives -90, which keeps this end at the
    // edge of the filling.
    _dynamic->setRotation(-360 * progress);
    _progressImage->setFillAmount(progress);
    // Leaves the text alone, so that the seconds written by the animation are not replaced by a
    // percentage.
    if (isOnlyProgress) return;
    // The cast cuts off the fraction: 0.999 shows 99%, not 100%.
    SetTextValue(isCustomTextValue ? value : fmt::format("{}%", static_cast<int>(progress * 100)));
}

void RoundedProgressBar::UpdateSize() {
    constexpr float WidthOfEnds = 11.33333f;  // in the ring's width, as its picture is drawn
    auto& element = *get<engine::LayoutElement>();
    const float width = element.minWidth();
    element.setMinHeight(width);
    for (engine::RectTransform* part : {&rect(), _back.get(), _progress.get()}) part->setSize({width, width});
    for (const auto& end : {_static, _dynamic}) end->setSize({width / WidthOfEnds, width / WidthOfEnds});
    if (_isFontSizeAdjusting) _value->setFontSize(width * _fontSizeScale);
}

void ProgressBarAnimation::Play(int totalSeconds, int startSeconds) {
    _totalSeconds = totalSeconds;
    _currentSeconds = startSeconds;
    _target->SetTextValue(std::to_string(startSeconds));
    // Leaves before the division below, which a total of 0 would break; the ring shows as full.
    if (totalSeconds <= 0) {
        _target->SetProgressValue(1);
        return Stop();
    }
    _target->SetProgressValue(static_cast<float>(startSeconds) / static_cast<float>(totalSeconds));
    if (!_isAnimationPlaying && _target->object().activeInHierarchy()) StartAnimations();
}

void ProgressBarAnimation::StartAnimations() {
    _count.play(engine::sequence().wait(1).call([this] { Tick(); }).forever().unscaled());
    const auto total = static_cast<float>(_totalSeconds);
    Fill(static_cast<float>(_currentSeconds) / total, total);
    _isAnimationPlaying = true;
}

void ProgressBarAnimation::Fill(float from, float seconds) {
    _ring.play(engine::tween(from, 1.f,
                             [this](float value) {
                                 _ringValue = value;
                                 _target->SetProgressValue(value);
                             })
                   .over(seconds)
                   .ease(engine::linear));
}

void ProgressBarAnimation::Tick() {
    ++_currentSeconds;
    OnCurrentSeconds.raise(_currentSeconds);
    _target->SetTextValue(std::to_string(_currentSeconds));
    // Comes last, so that the final second is still reported and shown.
    if (_currentSeconds == _totalSeconds) Stop();
}

void ProgressBarAnimation::Stop() {
    _isAnimationPlaying = false;
    _count.stop();
    _ring.stop();
}

void ProgressBarAnimation::UpdateCurrentValue(int currentSeconds) {
    _currentSeconds = currentSeconds;
    const auto total = static_cast<float>(_totalSeconds);
    if (_ring.isActive()) Fill(static_cast<float>(currentSeconds) / total, total);
}

void ProgressBarAnimation::UpdateMaximumValue(int totalSeconds) {
    if (totalSeconds <= _totalSeconds) return;
    // Keeps the ring where it is when the total grows: at 0.5 of 10 seconds 5 have passed, so with
    // a new total of 20 it fills from 0.5 to 1 in the remaining 15.
    const float passed = _ringValue * static_cast<float>(_totalSeconds);
    _totalSeconds = totalSeconds;
    if (_ring.isActive()) Fill(_ringValue, static_cast<float>(totalSeconds) - passed);
}

void ProgressBarAnimation::onEnabled() {
    if (_isAnimationPlaying && !_count.isActive() && !_ring.isActive()) StartAnimations();
}
void ProgressBarAnimation::onDisabled() {
    _count.stop();
    _ring.stop();
}

void DynamicTimer::onEnabled() {
    _arrowDynamic->setRotation(0);
    engine::Sequence turn = engine::sequence();
    // Each quarter waits and then turns, 0.7 + 0.3 = 1 second by default. The last angle is the
    // starting one, so the repeat begins without a jump.
    for (const float angle : {-90.f, -180.f, -270.f, 0.f}) {
        turn.wait(_quarterDelay);
        turn.append(rotateNearest(_arrowDynamic, angle).over(_quarterDuration).ease(_quarterEase));
    }
    turn.forever();
    if (_isIndependentUpdate) turn.unscaled();
    _turning.play(std::move(turn));
}

}  // namespace quillora::ui
