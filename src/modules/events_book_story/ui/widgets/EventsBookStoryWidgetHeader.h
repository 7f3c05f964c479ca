#pragma once

#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace quillora::book {

/// A widget's title, which names the chapter. The button to the right of it grows towards it with its text.
class EventsBookStoryWidgetHeader : public engine::Component {
public:
    void Initialize(std::uint32_t eventId) { _eventId = eventId; }
    void Configure(int currentChapterIndex, bool isCompleted, bool needBadge);
    /// The next title comes down in the old one's place.
    engine::Sequence GetTitleAnimation(int currentChapterIndex, bool isCompleted);
    engine::Sequence GetButtonAnimation();

private:
    std::string Title(int currentChapterIndex, bool isCompleted) const;

    engine::Ref<engine::Label> _title, _titleBefore;
    engine::Ref<engine::RectTransform> _buttonRectTransform;  ///< fills its place while its text fits its rectangle
    engine::Ref<engine::Label> _buttonText;
    engine::Ref<engine::CanvasGroup> _buttonBadgeCanvasGroup;
    float _distanceBetweenTitleAndButton = 0;
    std::uint32_t _eventId = 0;

    REFLECT(EventsBookStoryWidgetHeader, (engine::Component), _title, _titleBefore, _buttonRectTransform, _buttonText,
            _buttonBadgeCanvasGroup, _distanceBetweenTitleAndButton)
};

}  // namespace quillora::book
