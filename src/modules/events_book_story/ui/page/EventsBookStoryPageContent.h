#pragma once

#include "engine/ui/ScrollView.h"
#include "modules/events_book_story/ui/page/EventsBookStoryLevelsChain.h"
#include "modules/events_book_story/ui/page/EventsBookStoryPicture.h"

namespace quillora::book {

/// A chapter's text.
class EventsBookStoryTextContainer : public engine::Component {
public:
    void SetInProgressState() { object().setActive(false); }
    void SetFinishedState(std::uint32_t eventId, int pageIndex);
    engine::Sequence CreateAppearanceAnimation(std::uint32_t eventId, int pageIndex, float delay, float duration);

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Label> _text;  ///< as high as its text is then

    REFLECT(EventsBookStoryTextContainer, (engine::Component), _canvasGroup, _text)
};

/// An image that is there while there is more of the text beyond its edge, and comes with the text.
class EventsBookStoryScrollFade : public engine::Component {
protected:
    void onLateUpdate() override;

private:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::ScrollView> _scrollRect;
    float _scrollPositionForHide = 0;  ///< 1 at the top of the text, 0 at its end

    REFLECT(EventsBookStoryScrollFade, (engine::Component), _image, _scrollRect, _scrollPositionForHide)
};

/// What stands on a page: the picture and its levels, then the picture and its story. A page to come is blank.
class EventsBookStoryPageContent : public engine::Component {
public:
    /// What it shows of a chapter.
    struct Shown {
        EventsBookStoryPageState State = EventsBookStoryPageState::Locked;
        int PagesCount = 0;
        int PictureLevelIndex = 0;      ///< the levels before it have uncovered their pieces
        int LevelsChainLevelIndex = 0;  ///< and are done
        float LevelsChainLevelProgress = 0;
        float ScrollPosition = 1;
    };

    void Initialize(std::uint32_t eventId) { _eventId = eventId; }
    std::string FindErrors() const;
    void ConfigureLayout() { _picture->ConfigureLayout(); }
    void SetData(const EventsBookStoryPageData& page, const Shown& shown);
    /// In the page's own state.
    void SetData(const EventsBookStoryPagesData& book, int pageIndex, float scrollPosition = 1);
    /// 1 at the top.
    float GetScrollPosition() const { return _finishedTextScrollRect->verticalNormalizedPosition(); }
    void SetScrollPosition(float value) { _finishedTextScrollRect->setVerticalNormalizedPosition(value); }

    engine::Sequence CreateStoryAppearance(int pageIndex, float delay, float duration) {
        return _textContainer->CreateAppearanceAnimation(_eventId, pageIndex, delay, duration);
    }
    EventsBookStoryLevelsChain& LevelsChain() const { return *_levelsChain; }
    EventsBookStoryPicture& Picture() const { return *_picture; }

private:
    engine::Ref<engine::Label> _pageCounterText;
    engine::Ref<engine::Object> _locked, _main;
    engine::Ref<EventsBookStoryTextContainer> _textContainer;
    engine::Ref<engine::Object> _levelsContainer;
    engine::Ref<EventsBookStoryLevelsChain> _levelsChain;
    engine::Ref<engine::ScrollView> _finishedTextScrollRect;
    engine::Ref<EventsBookStoryPicture> _picture;
    std::uint32_t _eventId = 0;

    REFLECT(EventsBookStoryPageContent, (engine::Component), _pageCounterText, _locked, _main, _textContainer,
            _levelsContainer, _levelsChain, _finishedTextScrollRect, _picture)
};

}  // namespace quillora::book
