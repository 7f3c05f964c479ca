/*
 * Fits the book and the main button into the window below the timer, with one layout for phones
 * and two for tablets. UpdateLayout refreshes the safe area, places button and book, and then the
 * page arrows, which are measured against the pages and so come last. Edges are compared in window
 * units and turned back into world positions to place things. Before Initialize has given the
 * canvas, changes of the rectangle do nothing.
 */
#include "modules/events_book_story/ui/screen/EventsBookStoryBookContentConfigurator.h"

#include "core/screen/ScreenUtils.h"
#include "modules/events_book_story/ui/screen/WindowBox.h"

namespace quillora::book {

using Configurator = EventsBookStoryBookContentConfigurator;

namespace {
/// Where the middle of the right-hand page is, from the book's left.
constexpr engine::Vec2 RightPage{0.749221f, 0.5f};
}  // namespace

void Configurator::Initialize(engine::Ref<engine::Canvas> windowCanvas,
                              engine::Ref<EventsBookStoryScreenButtons> buttons) {
    _windowCanvas = std::move(windowCanvas);
    _buttons = std::move(buttons);
}

void Configurator::UpdateLayout() {
    if (!_windowCanvas) return;
    _safeAreaContent->ApplyForce();
    if (!core::ScreenUtils::IsTablet())
        ConfigureBookForMobile();
    else if (core::ScreenUtils::IsLandscape())
        ConfigureBookTabletsLandscape();
    else
        ConfigureBookTabletsPortrait();
    for (EventsBookStoryScreenPageButton* button : {&_buttons->PrevPageButton(), &_buttons->NextPageButton()})
        button->ConfigureLayout(_windowCanvas->rect(), *_leftPageTransform, *_rightPageTransform);
}

Configurator::Span Configurator::SpanOf(const engine::RectTransform& rect) const {
    const engine::Rect box = BoxIn(_windowCanvas->rect(), rect);
    return {box.yMin(), box.yMax()};
}

void Configurator::PlaceBookBetween(float bottom, float top) {
    // Moves the book's pivot to the middle of the gap and leaves x alone. The callers set a pivot
    // height of 0.5, so this centres the book.
    const engine::Vec2 place = _windowCanvas->rect().worldPoint({0, (bottom + top) / 2});
    _bookContent->setPosition({_bookContent->position().x, place.y, _bookContent->position().z});
}

void Configurator::ConfigureBookForMobile() {
    constexpr float Sides = 48, Gap = 20;
    engine::RectTransform& button = _buttons->MainButton().rect();
    const engine::RectTransform& safe = _safeAreaContent->rect();
    _bookContent->setPivot(RightPage);
    _bookContent->setAnchoredPosition({4.03f, 0});
    const float page = _rightPageTransform->width();
    // Fits the page to the width but never enlarges it: a page of 400 in a safe width of 375 gets
    // (375 - 48) / 400, about 0.82.
    float scale = std::min(1.f, (safe.width() - Sides) / page);

    const float bottom = SpanOf(safe).Bottom, top = SpanOf(*_timerTransform).Bottom, room = top - bottom;
    const float height = _bookContent->height() * scale, buttonHeight = button.height() * button.scale().y;
    button.setAnchors({0.5f, 0}, {0.5f, 0});
    button.setPivot({0.5f, 0});
    // With room 600, a button of 80 and a book of 600, the book shrinks by (600 - 80 - 40) / 600 =
    // 0.8. A book of 400 fits: the button rises by (600 - 400 - 80) / 2 = 60, and centring leaves
    // 30 below and above the book.
    if (height + buttonHeight + 2 * Gap > room) {
        button.setAnchoredPosition({0, Gap});
        scale *= (room - buttonHeight - 2 * Gap) / height;
    } else {
        button.setAnchoredPosition({0, (room - height - buttonHeight) / 2});
    }
    _bookContent->setScale({scale, scale, 1});
    // The button's edge is measured only now, after it has been placed.
    PlaceBookBetween(SpanOf(button).Top, top);
}

void Configurator::ConfigureBookTabletsLandscape() {
    constexpr float Scale = 1.085f, Gap = 10;
    engine::RectTransform& button = _buttons->MainButton().rect();
    _bookContent->setPivot({0.5f, 0.5f});
    _bookContent->setAnchoredPosition({0, -11.7f});
    const float bottom = SpanOf(_windowCanvas->rect()).Bottom, top = SpanOf(*_timerTransform).Bottom;
    const float height = _bookContent->height() * Scale, buttonHeight = button.height() * button.scale().y;
    // The free height is split into three equal gaps: below the button, between it and the book,
    // and above the book. When that would give less than 10 each, the gap under the button is 10
    // and the book's scale is worked out anew.
    const float free = top - bottom - height - buttonHeight;
    const bool isTight = free < 3 * Gap;
    const float middle = bottom + (isTight ? Gap : free / 3) + buttonHeight / 2;
    button.setPivot({0.5f, 0.5f});
    button.setPosition({_windowCanvas->rect().worldPoint({0, middle}), button.position().z});
    const float above = SpanOf(button).Top;
    // Just one Gap is taken off here; centring the book then leaves half of it at either end.
    const float scale = isTight ? (top - above - Gap) / _bookContent->height() : Scale;
    _bookContent->setScale({scale, scale, 1});
    PlaceBookBetween(above, top);
}

void Configurator::ConfigureBookTabletsPortrait() {
    engine::RectTransform& button = _buttons->MainButton().rect();
    const engine::RectTransform& window = _windowCanvas->rect();
    // The book takes half the window's height, whatever its width becomes.
    const float scale = window.height() / 2 / _bookContent->height();
    _bookContent->setPivot(RightPage);
    _bookContent->setAnchoredPosition({5.74f, 30});
    _bookContent->setScale({scale, scale, 1});
    // Needs the book's final scale and position, as the button goes midway between its lower edge
    // and the window's.
    const float middle = (SpanOf(*_bookContent).Bottom + SpanOf(window).Bottom) / 2;
    button.setPivot({0.5f, 0.5f});
    button.setPosition({window.worldPoint({0, middle}), button.position().z});
}

}  // namespace quillora::book
