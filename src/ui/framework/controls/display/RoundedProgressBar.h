#pragma once

#include "engine/base/Event.h"
#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"

namespace quillora::ui {

/// A ring that fills clockwise from the top, with round ends and a text in its middle. Progress goes from 0 to 1.
class RoundedProgressBar : public engine::Component {
public:
    /// With the progress as a percentage in the middle.
    void SetProgress(float progress) { SetProgress(progress, false, false, {}); }
    void SetProgress(float progress, bool isOnlyProgress, bool isCustomTextValue, const std::string& value);
    void SetProgressValue(float progress) { SetProgress(progress, true, false, {}); }
    void SetTextValue(std::string text) { _value->setText(std::move(text)); }
    /// Fits all parts to the minimum width that the layout element asks for.
    void UpdateSize();

protected:
    void onCreated() override { SetProgress(0); }

private:
    engine::Ref<engine::RectTransform> _back, _progress;
    engine::Ref<engine::RectTransform> _static, _dynamic;  ///< the ends: at the top, and where the filling has come to
    engine::Ref<engine::Image> _progressImage;
    engine::Ref<engine::Label> _value;
    bool _isFontSizeAdjusting = false;
    float _fontSizeScale = 0.3f;  ///< of the ring's width

    REFLECT(RoundedProgressBar, (engine::Component), _back, _progress, _static, _dynamic, _progressImage, _value,
            _isFontSizeAdjusting, _fontSizeScale)
};

/// Counts the seconds in a ring's middle while the ring fills.
class ProgressBarAnimation : public engine::Component {
public:
    engine::Event<int> OnCurrentSeconds;  ///< each new second

    void Play(int totalSeconds, int startSeconds);
    void Stop();
    bool IsPlay() const { return _isAnimationPlaying; }
    void UpdateCurrentValue(int currentSeconds);
    /// Only ever longer.
    void UpdateMaximumValue(int totalSeconds);

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    void StartAnimations();
    void Fill(float from, float seconds);
    void Tick();

    engine::Ref<RoundedProgressBar> _target;
    engine::Animation _count{this}, _ring{this};
    int _currentSeconds = 0, _totalSeconds = 0;
    bool _isAnimationPlaying = false;
    float _ringValue = 0;

    REFLECT(ProgressBarAnimation, (engine::Component), _target)
};

/// The hand of a small clock: a quarter turn each second.
class DynamicTimer : public engine::Component {
protected:
    void onEnabled() override;
    void onDisabled() override { _turning.stop(); }

private:
    engine::Ref<engine::RectTransform> _arrowDynamic;
    float _quarterDuration = 0.3f, _quarterDelay = 0.7f;  ///< seconds
    engine::Ease _quarterEase = engine::outSine;
    bool _isIndependentUpdate = true;  ///< goes on while the game's time stands still
    engine::Animation _turning{this};

    REFLECT(DynamicTimer, (engine::Component), _arrowDynamic, _quarterDuration, _quarterDelay, _quarterEase,
            _isIndependentUpdate)
};

}  // namespace quillora::ui
