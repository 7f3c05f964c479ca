/*
 * Runs the book window of an event: it turns the saved progress into page data, hands that to the
 * view and answers what the player presses. Showing the window fills the book and the timer. Input
 * is taken a frame later, when a popup may go first; otherwise the handlers are set and the levels
 * won since the last visit are played. `_hasProgressToShow` and `_needFastAnimation` carry that
 * decision from `ShowBook` to `PlayProgress`.
 */
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenController.h"

#include "core/extensions/Dates.h"
#include "engine/motion/Routine.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_book_story/EventsBookStoryController.h"
#include "sound/PlaybackController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::book {

using Analytics = events::EventsCoreAnalytics;
using Controller = EventsBookStoryScreenController;
using events::ScreenActionType;
using sound::PlaybackController;
using stages::RunState;
using enum EventsBookStoryPageState;

// ---- The book

EventsBookStoryPagesData Controller::GetPagesData() const {
    const SegmentBalance& balance = Ev().Balance();
    const LevelPlace place = balance.GetLevelInChapterInfo(Ev().CurrentLevelIndex()).value_or(LevelPlace());
    const auto chapters = balance.Chapters();
    EventsBookStoryPagesData book{.OpenPageIndex = place.Chapter,
                                  .CurrentLevelIndexOnPage = place.Level,
                                  .CurrentLevelProgress = Ev().Position().CurrentLevelProgress};
    // Chapters before the current one are finished and later ones locked: with `place.Chapter` 2
    // of 4, pages 0 and 1 are Finished, 2 is InProgress and 3 is Locked. A won event makes them
    // all Finished. `at(i)` throws if there are fewer pictures than chapters.
    for (int i = 0; i < static_cast<int>(chapters.size()); ++i)
        book.Pages.push_back({.Index = i,
                              .State = Ev().Saved().IsWon || i < place.Chapter ? Finished
                                       : i == place.Chapter                    ? InProgress
                                                                               : Locked,
                              .PictureSprite = _settings.StoryPictures.at(i),
                              .Levels = {chapters[i].begin(), chapters[i].end()}});
    return book;
}

bool Controller::HasProgressToShow() const {
    const int current = Ev().CurrentLevelIndex(), shown = Ev().Position().LastAwardedLevelIndex;
    // A won event on its last level counts that level as won too, so the mark has to reach
    // `current` itself: of 10 levels, current 9 and shown 8 still leave one to show.
    if (Ev().Saved().IsWon && current + 1 == Ev().LevelsCount()) return shown != current;
    // Here the current level is still to be played. With current 5 and shown 4 nothing is new;
    // with shown 2, levels 3 and 4 are. The lookup also makes sure of the place that `ShowBook`
    // dereferences.
    return current != 0 && shown + 1 != current && Ev().Balance().GetLevelInChapterInfo(shown + 1);
}

bool Controller::NeedFastAnimation(const EventsBookStoryPagesData& book, LevelPlace from) const {
    // Adds up `OpenPiece` over the levels from `from` onwards. From chapter 1, level 4 of 6, to
    // chapter 2, level 1, it visits levels 4 and 5 and then level 0 of the next page. After a win
    // the open page counts to its end.
    int pieces = 0;
    for (int i = from.Chapter; i <= book.OpenPageIndex; ++i) {
        const EventsBookStoryPageData& page = book.Pages[i];
        const bool isWhole = i != book.OpenPageIndex || Ev().Saved().IsWon;
        const int end = isWhole ? page.LevelsCount() : book.CurrentLevelIndexOnPage;
        for (int level = i == from.Chapter ? from.Level : 0; level < end; ++level)
            pieces += page.Levels[level].OpenPiece;
    }
    return pieces > 1;
}

void Controller::Open(const EventsBookStoryScreenUiSettings& settings) {
    // `Ev()` reads the event out of `_settings`, so this comes before all the lines below.
    _settings = settings;
    Ev().Saved().IsEventScreenShown = true;
    Ev().Position().Set(WidgetNews::Badge, false);
    Ev().Save();
    Ev().Onboarding().OpenEventScreen();
    Analytics::Screen(Ev().AnalyticsMeta(), "ge_screen", settings.Placement, Ev().Saved().ContentSegment);
}

void Controller::ShowBook() {
    View().Configure(_settings);
    View().ConfigureLayout();
    EventsBookStoryPagesData book = GetPagesData();
    _hasProgressToShow = HasProgressToShow();
    _needFastAnimation = false;
    if (_hasProgressToShow) {
        // The book data already stands at the current chapter, while the page shown begins at the
        // first level not shown yet; `PlayProgress` closes the gap. The pace is worked out before
        // the book is moved into the view.
        const LevelPlace from = *Ev().Balance().GetLevelInChapterInfo(Ev().Position().LastAwardedLevelIndex + 1);
        _needFastAnimation = NeedFastAnimation(book, from);
        return View().SetData(
            std::move(book),
            {.Index = from.Chapter, .State = InProgress, .LevelIndex = from.Level, .HasFlipButtons = false});
    }
    if (Ev().Saved().IsWon) book.OpenPageIndex = book.CurrentLevelIndexOnPage = 0;  // to be read from the start
    // Taken out of the book before it is moved away in the next statement.
    const EventsBookStoryScreenView::OpenPage open{
        .Index = book.OpenPageIndex, .State = book.OpenPage().State, .LevelIndex = book.CurrentLevelIndexOnPage};
    View().SetData(std::move(book), open);
}

void Controller::ShowTimer() {
    if (!Ev().IsRunning()) return View().Timer().StopTimer(true);
    View().Timer().Initialize(Constants::Type.Id, Ev().EventId(), Constants::Keys().TimerKeys());
    View().Timer().StartTimer({.Finish = extensions::FromUnixTimestamp(Ev().Saved().FinishTime)});
}

// ---- The window

void Controller::OnShow(bool playAnimation, std::function<void()> onComplete) {
    ShowBook();
    ShowTimer();
    _whileShown = {Ev().StateChanged.subscribe(&View(), [this](RunState state) { OnStateChanged(state); })};
    AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
}

void Controller::OnHide(bool playAnimation, std::function<void()> onComplete) {
    _whileShown.end();
    View().Timer().StopTimer(false);
    AbstractWindowControllerBase::OnHide(playAnimation, std::move(onComplete));
}

void Controller::Unload() {
    AbstractWindowControllerBase::Unload();
    // The callback is taken out of the settings before it runs, so a second `Unload` finds it
    // empty and does not call it again.
    if (const auto unload = std::exchange(_settings.OnUnload, nullptr)) unload();
}

void Controller::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowControllerBase::OnOrientationChanged(orientation);
    View().ConfigureLayout();
}

void Controller::OnStateChanged(RunState state) {
    if (IsGone(state)) return Ev().Type().Ui().ReturnToStartScreen();
    ShowTimer();
}

void Controller::OnSubscribe() {
    View().start([this]() -> engine::Routine {
        // Input may have been withdrawn during this frame, hence the check of `WantsInput` after
        // the wait.
        co_await engine::nextFrame();
        if (WantsInput()) TakeControls();
    });
}

void Controller::OnUnsubscribe() {
    View().HideTutorialHand();
}

void Controller::TakeControls() {
    if (TryOpenTutorialPopup()) return;  // each popup gives the input back when it closes
    // The win popup waits while there is progress to show; `PlayProgress` opens it after the
    // animation. Both early returns leave `_hasProgressToShow` as it is, so the progress can still
    // play when the controls are next taken.
    if (!_hasProgressToShow && Ev().Type().Ui().TryOpenWinPopup(Ev(), nullptr)) return;
    View().Subscribe({.Back = [this] { OnBackButton(); },
                      .Info = [this] { OnInfoButton(); },
                      .Play = [this] { OnPlayButton(); },
                      .ToCurrentPage =
                          [this] {
                              OnPageTurned("to_current");
                              View().FlipToCurrentPage();
                          },
                      .ToNextPage =
                          [this] {
                              OnPageTurned("to_next");
                              View().FlipToRight(false);
                          },
                      .FlipToLeft =
                          [this](bool isSwipe) {
                              OnPageTurned("previous");
                              View().FlipToLeft(isSwipe);
                          },
                      .FlipToRight =
                          [this](bool isSwipe) {
                              OnPageTurned("next");
                              View().FlipToRight(isSwipe);
                          }});
    Manager().SetOnEscape([this] { OnBackButton(); });
    CommonModuleModel& common = Ev().Type().SavedForAll();
    if (!common.IsTutorialHandShown && Ev().CurrentLevelIndex() == 0) {
        View().ShowHandTutorial();
        common.IsTutorialHandShown = true;
        Ev().Type().Files().Type().Save();
    }
    // Comes after `Subscribe`, because the view holds those buttons, all but "back", while the
    // progress plays and then binds them again from the stored actions.
    if (_hasProgressToShow) PlayProgress();
}

void Controller::PlayProgress() {
    const bool isWon = Ev().Saved().IsWon;
    View().PlayProgressAnimation(isWon, _needFastAnimation,
                                 [this] { Ev().Type().Ui().TryOpenWinPopup(Ev(), nullptr); });
    // Moves the mark to where `HasProgressToShow` turns false: with current 5 it becomes 4, and 4
    // + 1 is the current level. After a win it becomes the current level itself.
    Ev().SetLastAwardedLevel(Ev().CurrentLevelIndex() - (isWon ? 0 : 1));  // it isn't shown again, whatever happens now
    _hasProgressToShow = _needFastAnimation = false;
}

bool Controller::TryOpenTutorialPopup() {
    CommonModuleModel& common = Ev().Type().SavedForAll();
    // The popup is asked for while the flag is unset, and the flag is set after it has opened. One
    // that did not open is tried again next time.
    if (common.IsTutorialPopUpShown || !Ev().Type().Ui().OpenTutorialPopup(Ev(), _settings.TutorialPages, nullptr))
        return false;
    common.IsTutorialPopUpShown = true;
    Ev().Type().Files().Type().Save();
    return true;
}

// ---- Its buttons

void Controller::Report(const events::AnalyticsName& action) const {
    Analytics::ScreenAction(Ev().AnalyticsMeta(), "ge_screen", action, Ev().Saved().ContentSegment);
}

void Controller::OnBackButton() {
    View().HideTutorialHand();
    Report(ScreenActionType::back);
    PlaybackController::StopAllSounds(EventsBookStorySounds::EventsBookStoryFlipAnimation);
    Ev().Type().PlayClickSound(Ev().EventId());
    // "Back" also answers while the progress plays, so something may still be moving here.
    View().StopAllAnimations();
    const events::SubControllerUi& game = Ev().Type().Ui().CoreUi();
    _settings.IsOpenedFromWidget ? game.ReturnToWinScreen() : game.OpenStartScreen();
}

void Controller::OnInfoButton() {
    View().HideTutorialHand();
    Report(ScreenActionType::tutorial);
    Ev().Type().PlayClickSound(Ev().EventId());
    // Opens on every press: unlike `TryOpenTutorialPopup`, it neither reads nor sets the saved
    // flag.
    Ev().Type().Ui().OpenTutorialPopup(Ev(), _settings.TutorialPages, nullptr);
}

void Controller::OnPlayButton() {
    View().HideTutorialHand();
    Report(ScreenActionType::play);
    Ev().Type().PlayClickSound(Ev().EventId());
    Ev().RequestLevel(&View().PlayButtonRectTransform());
}

// Called by the page handlers before the view starts the flip. A swipe comes through the same
// handler as its arrow, so both are reported under the same name.
void Controller::OnPageTurned(const events::AnalyticsName& action) {
    View().HideTutorialHand();
    Report(action);
    Ev().Type().PlayClickSound(Ev().EventId());
    PlaybackController::PlaySound(EventsBookStorySounds::EventsBookStoryFlipAnimation);
}

}  // namespace quillora::book
