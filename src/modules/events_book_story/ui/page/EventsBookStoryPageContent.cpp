/*
 * Fills a page of the book from its chapter's data and brings in its story. The page's state
 * decides which parts show: a counter alone, the picture with its level badges, or the picture
 * with scrolling text. Initialize must come before a finished page is filled or its story appears,
 * since the text is looked up by event. A separate fade at the text's edge follows scroll position
 * and text alpha each frame.
 */
#include "modules/events_book_story/ui/page/EventsBookStoryPageContent.h"

#include "modules/common/text/LabelText.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::book {

// ---- The story

void EventsBookStoryTextContainer::SetFinishedState(std::uint32_t eventId, int pageIndex) {
    object().setActive(true);
    // Keys count from 1: page index 0 reads um_book_story_text_1.
    const std::string key = fmt::format("um_book_story_text_{}", pageIndex + 1);
    const float height = modules::ShowShaped(*_text, events::EventText(key, Constants::Type.Id, eventId)).y;
    rect().setHeight(height);
}

engine::Sequence EventsBookStoryTextContainer::CreateAppearanceAnimation(std::uint32_t eventId, int pageIndex,
                                                                         float delay, float duration) {
    constexpr float Way = 20;
    // Runs only after the delay, so the container stays as it was until then. Text and
    // transparency are set in one call, so the story isn't seen at full strength before it fades
    // in.
    const auto begin = [=, this] {
        SetFinishedState(eventId, pageIndex);
        _canvasGroup->setAlpha(0);
        _text->rect().setAnchoredPosition({0, -Way});
    };
    return engine::sequence()
        .wait(delay)
        .call(begin)
        .append(engine::fade(_canvasGroup, 1).over(duration))
        .join(engine::moveY(_text, 0).over(duration));
}

void EventsBookStoryScrollFade::onLateUpdate() {
    constexpr float Tolerance = 0.01f;
    const engine::RectTransform& text = *_scrollRect->content();
    // Clamped, because a scroll pulled past its end would otherwise count as away from it and
    // bring the image back.
    const float position = std::clamp(_scrollRect->verticalNormalizedPosition(), 0.f, 1.f);
    const bool isEnd = std::fabs(position - _scrollPositionForHide) < Tolerance;
    _image->setAlpha(isEnd || !text.object().active() ? 0 : text.get<engine::CanvasGroup>()->alpha());
}

// ---- The page

std::string EventsBookStoryPageContent::FindErrors() const {
    // Only the picture is checked here.
    return _picture ? _picture->FindErrors() : "picture_null";
}

void EventsBookStoryPageContent::SetData(const EventsBookStoryPageData& page, const Shown& shown) {
    using enum EventsBookStoryPageState;
    _pageCounterText->setText(fmt::format("{}/{}", page.Index + 1, shown.PagesCount));
    _locked->setActive(shown.State == Locked);
    _main->setActive(shown.State != Locked);
    // What lies under the hidden main part keeps its old content until the page is next filled
    // unlocked.
    if (shown.State == Locked) return;
    _levelsContainer->setActive(shown.State == InProgress);
    if (shown.State == InProgress) {
        // Picture and badges take separate indexes, so a caller can show a level done before its
        // piece is uncovered.
        _picture->SetInProgressState(page.PictureSprite, page.Levels, shown.PictureLevelIndex);
        _textContainer->SetInProgressState();
        _levelsChain->SetProgress(shown.LevelsChainLevelIndex, shown.LevelsChainLevelProgress, page.LevelsCount(),
                                  shown.LevelsChainLevelIndex == page.LevelsCount());
    } else {
        _picture->SetFinishedState(page.PictureSprite);
        _textContainer->SetFinishedState(_eventId, page.Index);
        // Comes after the text, whose height gives the position its meaning.
        SetScrollPosition(shown.ScrollPosition);
    }
}

void EventsBookStoryPageContent::SetData(const EventsBookStoryPagesData& book, int pageIndex, float scrollPosition) {
    const EventsBookStoryPageData& page = book.Pages.at(pageIndex);
    SetData(page, {.State = page.State,
                   .PagesCount = book.PagesCount(),
                   .PictureLevelIndex = book.CurrentLevelIndexOnPage,
                   .LevelsChainLevelIndex = book.CurrentLevelIndexOnPage,
                   .LevelsChainLevelProgress = book.CurrentLevelProgress,
                   .ScrollPosition = scrollPosition});
}

}  // namespace quillora::book
