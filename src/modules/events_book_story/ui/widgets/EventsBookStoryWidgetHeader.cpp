/*
 * Writes the widget's title and shares the header's width between it and the button's text.
 * Configure does both at once, while GetTitleAnimation calls it in the middle of a crossfade, with
 * a second label standing in for the old title. GetButtonAnimation makes the button jump and fades
 * in its badge. Both sequences are returned for the caller to play.
 */
#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetHeader.h"

#include "engine/base/Pattern.h"
#include "modules/common/text/LabelText.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::book {

using Header = EventsBookStoryWidgetHeader;

std::string Header::Title(int currentChapterIndex, bool isCompleted) const {
    const auto text = [this](const std::string& key) {
        return events::EventTexts().GetTranslation(key, Constants::Type.Id, _eventId,
                                                   {.WithFix = false, .UseGeneralAsFallback = true});
    };
    // Chapters count from 0, so index 2 is written as 3. The completed title is taken as it
    // stands.
    return isCompleted ? text(Constants::Keys().Title)
                       : engine::fillPattern(text("um_book_widget_title"), currentChapterIndex + 1);
}

void Header::Configure(int currentChapterIndex, bool isCompleted, bool needBadge) {
    _buttonBadgeCanvasGroup->setAlpha(needBadge ? 1 : 0);
    modules::ShowWritten(*_title, Title(currentChapterIndex, isCompleted));
    const float textWidth = _buttonText->rect().width();
    const float room = rect().width() + textWidth - _distanceBetweenTitleAndButton;
    // The title is served first and the button's text gets what is left. With a header of 600, a
    // text width of 100 and a distance of 150, the room is 550: a title of 480 leaves 70 for a
    // text that would like 90. The button's size delta becomes -30 and its x 15, half of what it
    // lost.
    const float title = std::min(_title->preferredSize().x, room);
    const float text = std::min(_buttonText->preferredSize().x, room - title);
    _title->rect().setWidth(title);
    _buttonRectTransform->setSizeDelta({text - textWidth, _buttonRectTransform->sizeDelta().y});
    _buttonRectTransform->setAnchoredPosition({(textWidth - text) / 2, _buttonRectTransform->anchoredPosition().y});
}

engine::Sequence Header::GetTitleAnimation(int currentChapterIndex, bool isCompleted) {
    constexpr float Way = 8, Duration = 0.3f, Delay = 0.15f;
    const engine::Vec2 place = _title->rect().anchoredPosition();
    // Runs when the sequence starts. The old title's size, colour and text must be copied before
    // Configure, at the end, overwrites them.
    const auto begin = [=, this] {
        _titleBefore->object().setActive(true);
        _titleBefore->rect().setSizeDelta(_title->rect().sizeDelta());
        _titleBefore->rect().setAnchoredPosition(place);
        _titleBefore->setColor(_title->color());
        _titleBefore->setText(_title->text());
        _title->setAlpha(0);
        _title->rect().setAnchoredPosition({place.x, place.y - Way});
        Configure(currentChapterIndex, isCompleted, true);
    };
    const auto over = [=](auto&& tween) { return std::move(tween).over(Duration).ease(Constants::DefaultCurve); };
    // The old title sinks by 8 and fades while the new one rises from there, 0.15 seconds later,
    // so the whole takes 0.45.
    return engine::sequence()
        .call(begin)
        .append(over(engine::fade(_titleBefore, 0)))
        .join(over(engine::moveY(_titleBefore, place.y - Way)))
        .join(over(engine::fade(_title, 1)).after(Delay))
        .join(over(engine::moveY(_title, place.y)).after(Delay))
        .onEnded([=, this] {
            _titleBefore->object().setActive(false);
            _title->rect().setAnchoredPosition(place);
            _title->setAlpha(1);
        });
}

engine::Sequence Header::GetButtonAnimation() {
    constexpr float Size = 1.15f, Duration = 0.3f, BadgeDuration = 0.2f;
    const auto scaleTo = [this](float size) {
        return engine::scale(_buttonRectTransform, size).over(Duration).ease(Constants::DefaultCurve);
    };
    // The badge is joined to the second scaling, so it fades in from 0.3 to 0.5 seconds.
    return engine::sequence()
        .append(scaleTo(Size))
        .append(scaleTo(1))
        .join(engine::fade(_buttonBadgeCanvasGroup, 1).over(BadgeDuration).ease(Constants::DefaultCurve));
}

}  // namespace quillora::book
