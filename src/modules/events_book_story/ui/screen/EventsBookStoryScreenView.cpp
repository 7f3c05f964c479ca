/*
 * Draws the open book and moves it with two page contents, one that lies open and one on the sheet
 * that turns. `SetData` fixes the starting point; after that the progress or a page turn builds a
 * sequence, plays it in `_currentSequence` and waits for it with the input held.
 * `_pagesData.OpenPageIndex` and `_pageJustFinished` have to be read together: while the flag is
 * set, the index is already one page ahead of the page in sight. `Subscribe` keeps the actions,
 * from which the buttons are bound again after a movement.
 */
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenView.h"

#include "modules/events_book_story/Constants.h"
#include "modules/events_core/toolkit/ErrorTexts.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::book {

using View = EventsBookStoryScreenView;
using enum EventsBookStoryPageState;

std::string View::FindErrors() const {
    // A missing content is returned at once, since both are dereferenced below.
    if (!_staticPageContent) return "static_page_content_null";
    if (!_animatedPageContent) return "animated_page_content_null";
    events::ErrorTexts errors;
    const auto add = [&](const char* name, const std::string& error) {
        if (!error.empty()) errors.Add(name + error);
    };
    add("static_page_content_", _staticPageContent->FindErrors());
    add("animated_page_content_", _animatedPageContent->FindErrors());
    return errors.Joined();
}

void View::Configure(const EventsBookStoryScreenUiSettings& settings) {
    const std::uint32_t eventId = settings.Event->EventId();
    // Goes before the binding to the event, which would otherwise miss a main button that is put
    // in here.
    _buttons->Initialize(eventId);
    events::BindToEvent(object(), Constants::Type.Id, eventId);
    for (const auto& content : {_staticPageContent, _animatedPageContent}) content->Initialize(eventId);
    _bookContentConfigurator->Initialize(_windowCanvas, _buttons);
    _swipeDetector->Configure(settings.IsPageFlipBySwipeEnabled);
    if (settings.SortingOrder) {
        // A negative order switches the override off; without a value the canvas is left as it
        // was.
        _windowCanvas->setOverrideSorting(*settings.SortingOrder >= 0);
        _windowCanvas->setSortingOrder(*settings.SortingOrder);
    }
    // The hand is optional, so what every screen needs has to stand above this line. Its sorting
    // order is read after the canvas has got its own.
    if (!_tutorialHand) return;
    _tutorialHand->object().setActive(false);
    _tutorialHand->ConfigureSortingOrder(_windowCanvas->sortingOrder());
}

void View::ConfigureLayout() {
    _staticPageContent->ConfigureLayout();
    _animatedPageContent->ConfigureLayout();
    _bookContentConfigurator->UpdateLayout();
}

void View::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowView::OnOrientationChanged(orientation);
    if (_tutorialHand) _tutorialHand->OnOrientationChanged();
}

void View::SetData(EventsBookStoryPagesData book, const OpenPage& open) {
    _pagesData = std::move(book);
    _prevCurrentPageIndex = open.Index;
    _prevCurrentLevelIndexOnPage = open.LevelIndex;
    _pageJustFinished = false;
    const EventsBookStoryPageData& page = _pagesData.Pages.at(open.Index);
    const bool isOpen = open.Index == _pagesData.OpenPageIndex;
    // When the progress starts on an earlier page, the picture and the chain differ. If 3 levels
    // of a 5-level chapter have been shown and the book is already at the next chapter, the
    // picture starts at 3 and the chain is full at 5.
    _staticPageContent->SetData(
        page, {.State = open.State,
               .PagesCount = _pagesData.PagesCount(),
               .PictureLevelIndex = open.LevelIndex,
               .LevelsChainLevelIndex = isOpen ? _pagesData.CurrentLevelIndexOnPage : page.LevelsCount(),
               .LevelsChainLevelProgress = isOpen ? _pagesData.CurrentLevelProgress : 1});
    for (auto* arrow : {&_buttons->PrevPageButton(), &_buttons->NextPageButton()}) arrow->object().setActive(false);
    if (open.HasFlipButtons) _arrows.play(_buttons->CreateUpdatePageFlipButtonsState(_pagesData, open.Index));
    _buttons->UpdatePlayButtonState(_pagesData, _pageJustFinished);
}

// ---- What the player touches

void View::Subscribe(Actions actions) {
    _actions = std::move(actions);
    // During a movement the routine in progress binds the rest at its end, from the actions stored
    // above.
    if (_currentSequence.isPlaying())
        _back = _backButton->onClick.subscribe(this, _actions.Back);
    else
        SubscribeButtons();
}

void View::SubscribeButtons() {
    if (!_actions.Back) return;  // a popup lies over the book
    const auto swipe = [this](bool toNext) { return [this, toNext] { OnSwipe(toNext); }; };
    _back = _backButton->onClick.subscribe(this, _actions.Back);
    _input = {_infoButton->onClick.subscribe(this, _actions.Info),
              _buttons->PrevPageButton().Button().onClick.subscribe(this, [this] { _actions.FlipToLeft(false); }),
              _buttons->NextPageButton().Button().onClick.subscribe(this, [this] { _actions.FlipToRight(false); })};
    _buttons->MainButton().Subscribe({_actions.Play, _actions.ToCurrentPage, _actions.ToNextPage});
    _swipeDetector->Subscribe(swipe(false), swipe(true));
}

void View::UnsubscribeButtons(bool exceptBackButton) {
    if (!exceptBackButton) _back.end();
    _input.end();
    _buttons->MainButton().Unsubscribe();
    _swipeDetector->Unsubscribe();
}

/// No click and no swipe arrives until the answer goes.
engine::AtEnd View::HoldButtons(bool exceptBackButton) {
    UnsubscribeButtons(exceptBackButton);
    return engine::AtEnd([this] { SubscribeButtons(); });
}

void View::OnUnsubscribe() {
    // Emptied so that a routine ending later does not bind the buttons again: `SubscribeButtons`
    // stops when there is no `Back`.
    _actions = {};
    UnsubscribeButtons(false);
}

void View::OnSwipe(bool toNext) {
    const int page = _pagesData.OpenPageIndex;
    // The `||` belongs to the backward case alone. Going back is refused after a just finished
    // chapter, because the open index is then one ahead of the page in sight. The arrows need no
    // such check, as they are hidden at the borders.
    if (toNext ? !HasNextPage() : _pagesData.HasReachedLowBorder(page) || IsChapterJustFinished()) return;
    (toNext ? _actions.FlipToRight : _actions.FlipToLeft)(true);
}

void View::ShowHandTutorial() {
    if (_tutorialHand) _tutorialHand->StartAnimation(&_buttons->MainButton().TutorialTapRectTransform());
}

void View::HideTutorialHand() {
    if (_tutorialHand) _tutorialHand->StopAnimation();
}

void View::StopAllAnimations() {
    _arrows.complete();
    _buttons->StopAllAnimations();
    _bookFlip->StopAllAnimations();
    _currentSequence.stop();
}

void View::onDestroyed() {
    // The steps of the sequence capture `this`, so it is stopped before the view goes.
    _currentSequence.stop();
    AbstractWindowView::onDestroyed();
}

// ---- What was won since the last visit

void View::AppendPage(engine::Sequence& all, int pageIndex, bool isEventCompleted, bool isFast) {
    const EventsBookStoryPageData& page = _pagesData.Pages.at(pageIndex);
    const bool isOpen = pageIndex == _pagesData.OpenPageIndex;
    // Picture levels run from `start` to `target`. If the progress began on page 1 at level 3 of 6
    // and the book is now on page 2 at level 2, page 1 runs from 3 to 6 and page 2 from 0 to 2.
    // After a win the open page runs to its end.
    const int target = isOpen && !isEventCompleted ? _pagesData.CurrentLevelIndexOnPage : page.LevelsCount();
    const int start = pageIndex == _prevCurrentPageIndex ? _prevCurrentLevelIndexOnPage : 0;
    EventsBookStoryPicture& picture = _staticPageContent->Picture();
    // Put off until the sequence gets here, because the pages of one progress share the same
    // content.
    all.call([=, this] {
        _staticPageContent->SetData(_pagesData.Pages.at(pageIndex),
                                    {.State = InProgress,
                                     .PagesCount = _pagesData.PagesCount(),
                                     .PictureLevelIndex = start,
                                     .LevelsChainLevelIndex = target,
                                     .LevelsChainLevelProgress = isOpen ? _pagesData.CurrentLevelProgress : 1});
    });
    if (pageIndex != _prevCurrentPageIndex) {
        // The static content already holds the new page, so the turning sheet takes the one before
        // it. The first page lies open from `SetData` and needs no flip.
        all.call([=, this] {
            const EventsBookStoryPageData& before = _pagesData.Pages.at(pageIndex - 1);
            _bookFlip->EnableAnimatedContentParent();
            _animatedPageContent->SetData(before, {.State = before.State,
                                                   .PagesCount = _pagesData.PagesCount(),
                                                   .PictureLevelIndex = before.LevelsCount() - 1,
                                                   .LevelsChainLevelIndex = before.LevelsCount() - 1,
                                                   .LevelsChainLevelProgress = 1,
                                                   .ScrollPosition = _staticPageContent->GetScrollPosition()});
        });
        all.append(_bookFlip->GetFlipRightPage());
    }
    // Built now, before the calls above have run, so it is given the page and its range.
    all.append(picture.CreateProgressAnimation(page, start, target, isFast));
    if (page.State != Finished) {
        all.append(picture.CreateFlareAnimation());
        return;
    }
    EventsBookStoryLevelsChain& levels = _staticPageContent->LevelsChain();
    // When fast, the story appears together with the other steps; otherwise it follows them.
    if (isFast)
        all.append(levels.CreateHideAnimation(0.5f, 0.2f))
            .join(picture.CreateContainerSizeAnimation(0.5f, 0.1f))
            .join(picture.CreateFlareAnimation())
            .join(_staticPageContent->CreateStoryAppearance(pageIndex, 0.2f, 0.4f));
    else
        all.append(levels.CreateHideAnimation(0.5f, 0.3f))
            .join(picture.CreateContainerSizeAnimation(0.5f, 0.3f))
            .join(picture.CreateFlareAnimation())
            .append(_staticPageContent->CreateStoryAppearance(pageIndex, 0, 0.3f));
}

void View::PlayProgressAnimation(bool isEventCompleted, bool isFast, std::function<void()> onFinished) {
    start(ShowProgress(isEventCompleted, isFast, std::move(onFinished)));
}

engine::Routine View::ShowProgress(bool isEventCompleted, bool isFast, std::function<void()> onFinished) {
    constexpr float Start = 0.3f;
    const int open = _pagesData.OpenPageIndex;
    // Both guards live as long as the routine and go in reverse order: the buttons become
    // interactable first and are subscribed after that.
    const auto buttons = HoldButtons(true);
    const engine::AtEnd grey([this] {
        _buttons->MainButton().SetInteractable(true);
        _infoButton->setInteractable(true);
    });
    _buttons->DisableButtons();
    _infoButton->setInteractable(false);
    auto all = engine::sequence();
    all.wait(Start);
    // Stops one page short when the next chapter has not been played yet. From page 1 with page 3
    // open at level 0, pages 1 and 2 are played and the book stays at 2; at level 2, page 3 is
    // played too.
    for (int page = _prevCurrentPageIndex; page <= open; ++page) {
        AppendPage(all, page, isEventCompleted, isFast);
        if (page != open - 1 || _pagesData.CurrentLevelIndexOnPage != 0) continue;
        _pageJustFinished = true;
        break;
    }
    // Needs the flag that the loop has just set, as do the two arrow checks below.
    _buttons->UpdatePlayButtonState(_pagesData, _pageJustFinished);
    auto arrows = engine::sequence();
    if (!IsChapterJustFinished() && !_pagesData.HasReachedLowBorder(open))
        arrows.join(_buttons->PrevPageButton().CreateAppearanceAnimation());
    if (HasNextPage()) arrows.join(_buttons->NextPageButton().CreateAppearanceAnimation());
    _currentSequence.play(std::move(all).append(std::move(arrows)).onCompleted(std::move(onFinished)));
    // Keeps the guards above alive until the sequence is over.
    co_await _currentSequence;
}

// ---- Turning pages

void View::Turn(FlipMode mode, int fromPage, int toPage) {
    start(ShowTurn(mode, fromPage, toPage));
}

engine::Routine View::ShowTurn(FlipMode mode, int fromPage, int toPage) {
    // Unlike the progress, a turn holds "back" as well.
    const auto buttons = HoldButtons(false);
    _arrows.complete();
    const bool isForth = mode == FlipMode::RightToLeft;
    // Read before the static content gets other data, so that the sheet leaves with the scroll the
    // player had.
    const float scroll = _staticPageContent->GetScrollPosition();
    _pagesData.OpenPageIndex = toPage;
    _bookFlip->EnableAnimatedContentParent();
    // Going forth, the sheet carries the old page away and the new one lies under it at once.
    // Going back, the sheet brings the new page, and the static content keeps the old one until
    // the flip is over.
    _animatedPageContent->SetData(_pagesData, isForth ? fromPage : toPage, isForth ? scroll : 1);
    if (isForth) _staticPageContent->SetData(_pagesData, toPage);
    // From here the open index and the page in sight agree again.
    _pageJustFinished = false;
    auto all = engine::sequence();
    all.append(_bookFlip->CreateFlip(mode))
        .call([=, this] {
            if (!isForth) _staticPageContent->SetData(_pagesData, toPage);
            _buttons->UpdatePlayButtonState(_pagesData, _pageJustFinished);
        })
        .append(_buttons->CreateUpdatePageFlipButtonsState(_pagesData, toPage));
    _currentSequence.play(std::move(all));
    co_await _currentSequence;
}

void View::FlipToRight(bool isSwipe) {
    const int open = _pagesData.OpenPageIndex;
    // The index already stands at the new chapter: after finishing chapter 2 it is 3, so the turn
    // goes from 2 to 3 and not from 3 to 4.
    if (_pageJustFinished) return Turn(FlipMode::RightToLeft, open - 1, open);
    Turn(FlipMode::RightToLeft, open, open + 1);
    _buttons->NextPageButton().PlayPressAnimation(isSwipe);
}

void View::FlipToLeft(bool isSwipe) {
    // Does not check the border itself; `OnSwipe` and the hidden arrow keep it from being called
    // on the first page.
    Turn(FlipMode::LeftToRight, _pagesData.OpenPageIndex, _pagesData.OpenPageIndex - 1);
    _buttons->PrevPageButton().PlayPressAnimation(isSwipe);
}

void View::FlipToCurrentPage() {
    const int open = _pagesData.OpenPageIndex, current = _pagesData.GetPageInProgressIndex();
    // Makes a single flip however far apart the pages are: from 4 to 1 the sheet turns once, left
    // to right.
    Turn(current < open ? FlipMode::LeftToRight : FlipMode::RightToLeft, open, current);
}

}  // namespace quillora::book
