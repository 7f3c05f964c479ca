#pragma once

#include <optional>

#include "engine/motion/Routine.h"
#include "engine/ui/ScrollView.h"

namespace quillora::ui {

/// Shows the player parts of a content that scrolls, where something is about to happen, and then its top again:
///
///     ui::GuidedScroll _guide{this, _scrollView, 0.3f};
///     ...
///     co_await _guide.ShowPart(&widget.rect());
///     co_await _guide.ReturnToTop();
class GuidedScroll {
public:
    /// `view` is a field of the owner, whose template sets it later. Each way takes so many seconds.
    GuidedScroll(const engine::Component* owner, const engine::Ref<engine::ScrollView>& view, float duration)
        : _view(view), _duration(duration), _scrolling(owner) {}

    /// As near to the window's middle as can be.
    engine::Routine ShowPart(engine::Ref<engine::RectTransform> part);
    /// If a part has been shown: after a moment to look at it, unless the player scrolls meanwhile.
    engine::Routine ReturnToTop();
    /// The content stays where it is.
    void Stop();
    /// Where the player has left the content, to come back to: its top as long as only this has moved it.
    float PlayersPlace() const;
    /// Wherever the content is now, it is the player's.
    void HandBack() { _shownAt.reset(); }

private:
    engine::Routine ScrollTo(float position);

    const engine::Ref<engine::ScrollView>& _view;
    const float _duration;
    engine::Animation _scrolling;
    std::optional<float> _shownAt;  ///< where this has left the content, until the way back
};

}  // namespace quillora::ui
