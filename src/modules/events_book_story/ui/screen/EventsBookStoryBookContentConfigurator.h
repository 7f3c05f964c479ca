#pragma once

#include "engine/ui/Canvas.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenButtons.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::book {

/// Places the book between the countdown and the main button: a phone shows its right-hand page, a tablet that lies
/// shows both.
class EventsBookStoryBookContentConfigurator : public engine::Component {
public:
    void Initialize(engine::Ref<engine::Canvas> windowCanvas, engine::Ref<EventsBookStoryScreenButtons> buttons);
    void UpdateLayout();

protected:
    void onRectChanged() override { UpdateLayout(); }

private:
    /// Its lower and its upper edge, in units of the window.
    struct Span {
        float Bottom = 0, Top = 0;
    };
    Span SpanOf(const engine::RectTransform& rect) const;
    void PlaceBookBetween(float bottom, float top);
    void ConfigureBookForMobile();
    void ConfigureBookTabletsLandscape();
    void ConfigureBookTabletsPortrait();

    engine::Ref<engine::RectTransform> _rightPageTransform, _leftPageTransform, _timerTransform;
    engine::Ref<engine::RectTransform> _bookContent;  ///< both pages and their frame
    engine::Ref<ui::SafeAreaContent> _safeAreaContent;

    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<EventsBookStoryScreenButtons> _buttons;

    REFLECT(EventsBookStoryBookContentConfigurator, (engine::Component), _rightPageTransform, _leftPageTransform,
            _timerTransform, _bookContent, _safeAreaContent)
};

}  // namespace quillora::book
