#pragma once

#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/common/text/LabelText.h"

namespace quillora::preparation {

/// How many levels of a reward are done: a bar and a text.
class EventPreparationWidgetProgress : public engine::Component {
public:
    engine::CanvasGroup& Group() const { return *_canvasGroup; }

    void Configure(int points, int target, const std::string& text) {
        _target = target;
        _progress->setWidth(WidthOf(points));
        SetText(text);
    }
    /// As it was written.
    void SetText(const std::string& text) { modules::ShowWritten(*_text, text); }
    /// Of the reward that it was configured for.
    engine::Sequence GetSetProgressSequence(int points, float duration) const {
        const engine::Vec2 size(WidthOf(points), _progress->sizeDelta().y);
        return engine::sequence().append(engine::resize(_progress, size).over(duration).ease(engine::inOutSine));
    }

private:
    float WidthOf(int points) const {
        return _target > 0 ? _progressBar->width() * static_cast<float>(points) / static_cast<float>(_target) : 0;
    }

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::RectTransform> _progressBar, _progress;  ///< the whole, and what is filled of it
    int _target = 0;

    REFLECT(EventPreparationWidgetProgress, (engine::Component), _canvasGroup, _text, _progressBar, _progress)
};

}  // namespace quillora::preparation
