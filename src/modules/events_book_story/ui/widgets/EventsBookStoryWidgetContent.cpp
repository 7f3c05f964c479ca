/*
 * Shows the event's progress in a widget and plays what the last level has added. OnInit takes the
 * data and checks the event, ShowLogic puts up the panel as it was before that level, and
 * LaunchAnimation builds one sequence from there: the bar fills, a gift may fly to the button, and
 * a win or a new chapter changes the panel. The saved Animation flag links these steps: ShowLogic
 * reads it, LaunchAnimation and OnUnload clear it. LaunchAnimation relies on the panel that
 * ShowLogic has configured.
 */
#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetContent.h"

#include "modules/events_book_story/Constants.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_stages/ui/Pivot.h"

namespace quillora::book {

using Content = EventsBookStoryWidgetContent;

void EventsBookStoryBaseWidgetController::Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) {
    NimboBaseWidgetController::Initialize(std::move(data));
    if (!Data) return;
    // Button and badge belong to the frame, but the content animates them, so they are handed over
    // through the data.
    if (auto* content = dynamic_cast<EventsBookStoryWidgetContentData*>(Data->ContentData.Data.get())) {
        content->ButtonRectTransform = _buttonRectTransform;
        content->ButtonBadgeCanvasGroup = _buttonBadgeCanvasGroup;
        content->AnimationTarget = _animationTarget;
    }
}

bool Content::OnInit(std::shared_ptr<widgets::NimboAbstractWidgetContentData> data) {
    _data = std::dynamic_pointer_cast<EventsBookStoryWidgetContentData>(data);
    // The order of the tests matters: Ev() dereferences the data and its event, so both are
    // checked before it is called.
    IsInitialized = _data && _data->Ev && Ev().IsLevelsValid();
    HasAnimation = IsNeedFocusForAnimation = IsInitialized && HasProgressToShow();
    if (IsInitialized) events::BindToEvent(object(), Constants::Type.Id, Ev().EventId());
    return IsInitialized;
}

/// Before the first level there was nothing that it could begin from.
bool Content::HasProgressToShow() const {
    return Ev().Position().Needs(WidgetNews::Animation) && (Ev().Saved().IsWon || Ev().CurrentLevelIndex() > 0);
}

void Content::SetNews(WidgetNews news, bool on) const {
    // An unchanged flag returns here and spares a save.
    if (Ev().Position().Needs(news) == on) return;
    Ev().Position().Set(news, on);
    Ev().Save();
}

// Makes a new panel on each call, unlike AddCompleted, since a change of chapter needs two at a
// time.
Content::InProgress& Content::AddProgress() const {
    InProgress& added = _contentInProgressPrefab.instantiate(&_innerContentRectTransform->object());
    events::BindToEvent(added.object(), Constants::Type.Id, Ev().EventId());
    added.Initialize(Ev());
    return added;
}

Content::Completed& Content::AddCompleted() {
    if (!_contentCompleted) {
        _contentCompleted = &_contentCompletedPrefab.instantiate(&_innerContentRectTransform->object());
        events::BindToEvent(_contentCompleted->object(), Constants::Type.Id, Ev().EventId());
    }
    return *_contentCompleted;
}

void Content::ShowLogic() {
    if (!IsInitialized) return;
    if (Ev().IsOver() || !Ev().IsLevelsValid()) return OnHide();
    Ev().Saved().IsWidgetShown = true;
    Ev().Save();
    const EventProgressVariantModel& place = Ev().Position();
    const bool isWon = Ev().Saved().IsWon;
    // The news may have changed since OnInit, so this is worked out again at each show.
    HasAnimation = IsNeedFocusForAnimation = HasProgressToShow();
    // A badge whose animation is still due starts hidden, and CreateButtonAnimation fades it in.
    if (_data->ButtonBadgeCanvasGroup)
        _data->ButtonBadgeCanvasGroup->setAlpha(
            place.Needs(WidgetNews::Badge) && !place.Needs(WidgetNews::BadgeAnimation) ? 1 : 0);
    // Cleared after it was read above, so that the next show can have the badge at once.
    SetNews(WidgetNews::BadgeAnimation, false);

    // A win that is still to be animated starts from the progress panel.
    const bool isCompleted = isWon && !HasAnimation;
    if (isCompleted) AddCompleted();
    if (_contentCompleted) _contentCompleted->object().setActive(isCompleted);
    if (!isCompleted) {
        if (!_contentInProgress) _contentInProgress = &AddProgress();
        // First as it was before the last level.
        const int shown = Ev().CurrentLevelIndex() - (HasAnimation && !isWon);
        // With level index 5 and an animation due, this shows index 4. After a win the index is
        // not lowered, as LaunchAnimation then fills from the current level.
        _contentInProgress->Configure(*Ev().Balance().GetLevelInChapterInfo(shown));
    }
    if (_contentInProgress) _contentInProgress->object().setActive(!isCompleted);
    _whileShown = {Ev().StateChanged.subscribe(this, [this](stages::RunState) {
        if (Ev().IsOver()) OnHide();
    })};
}

void Content::HideLogic() {
    _sequence.complete();
    _whileShown.end();
}

void Content::OnUnload() {
    _whileShown.end();
    // Progress that has not been animated by now is not kept for another time.
    if (IsInitialized && !Ev().IsOver()) SetNews(WidgetNews::Animation, false);
    _sequence.stop();
}

// ---- What the last level has added

void Content::LaunchAnimation(std::function<void()> onComplete) {
    if (!HasAnimation || !_contentInProgress || !Ev().IsLevelsValid() || Ev().IsOver() || !HasProgressToShow())
        return NimboAbstractWidgetContent::LaunchAnimation(std::move(onComplete));
    // Cleared and saved before anything plays, so a second call fails the test above and goes to
    // the base class.
    SetNews(WidgetNews::Animation, false);
    _sequence.complete();
    const SegmentBalance& balance = Ev().Balance();
    const bool isWon = Ev().Saved().IsWon;
    const LevelPlace to = *balance.GetLevelInChapterInfo(Ev().CurrentLevelIndex());
    // Say the first chapter has ten levels and the index is 10 without a win: from is chapter 0,
    // level 9, and to is chapter 1, level 0, so the bar fills from 9 to 10 and the chapter
    // changes. After a win both are the current level.
    const LevelPlace from = *balance.GetLevelInChapterInfo(Ev().CurrentLevelIndex() - !isWon);
    auto all = engine::sequence();
    all.append(_contentInProgress->GetAnimation(from.Level, from.Level + 1,
                                                {.Top = _giftBoxAnimationTarget,
                                                 .End = _data->AnimationTarget,
                                                 .Particles = _giftBoxAnimationParticleSystem,
                                                 .CreateArrival = [this] { return CreateButtonAnimation(); }}));
    if (isWon)
        AppendCompletion(all);
    else if (from.Chapter != to.Chapter)
        AppendNextChapter(all, from, to);
    _sequence.play(std::move(all).onCompleted(std::move(onComplete)));
}

// Scale and pivot are read when the sequence is built, before it moves anything, and are put back
// when it ends.
engine::Sequence Content::CreateButtonAnimation() const {
    constexpr float Size = 1.15f, Duration = 0.3f, BadgeDuration = 0.2f;
    const engine::Ref<engine::RectTransform> button = _data->ButtonRectTransform;
    const engine::Vec3 size = button->scale();  // mirrored in languages from right to left
    const auto scaleTo = [&](float factor) {
        // Multiplying keeps the sign: a mirrored x of -1 goes to -1.15 and back to -1.
        return engine::scale(button, engine::Vec3(size.x * factor, size.y * factor, size.z))
            .over(Duration)
            .ease(Constants::DefaultCurve);
    };
    auto all = engine::sequence();
    all.call([button] { stages::MovePivot(*button, {0.5f, 0.5f}); }).append(scaleTo(Size)).append(scaleTo(1));
    // Joined to the second scaling, so the badge appears while the button shrinks back.
    if (_data->ButtonBadgeCanvasGroup)
        all.join(engine::fade(_data->ButtonBadgeCanvasGroup, 1).over(BadgeDuration).ease(Constants::DefaultCurve));
    return std::move(all).onEnded([button, size, pivot = button->pivot()] {
        button->setScale(size);
        stages::MovePivot(*button, pivot);
    });
}

engine::Sequence Content::CreateChange(engine::CanvasGroup& from, engine::CanvasGroup& to,
                                       engine::RectTransform& icon) const {
    constexpr float Duration = 0.3f, Delay = 0.2f, IconSize = 0.8f;
    auto all = engine::sequence();
    // The panels are held by reference and must outlive the sequence. Their start values are set
    // when this step runs, not when the sequence is built.
    all.call([&] {
        from.object().setActive(true);
        from.setAlpha(1);
        to.object().setActive(true);
        to.setAlpha(0);
        icon.setScale(IconSize);
    });
    all.append(engine::fade(&from, 0).over(Duration).ease(Constants::DefaultCurve));
    // Begins 0.2 seconds into the first fade of 0.3, so the two panels overlap for 0.1.
    all.join(engine::fade(&to, 1).after(Delay).over(Duration).ease(Constants::DefaultCurve));
    all.join(engine::scale(icon, 1.f).after(Delay).over(Duration).ease(_iconAnimationCurve));
    return all;
}

void Content::AppendCompletion(engine::Sequence& all) {
    Completed& completed = AddCompleted();
    // Hidden while the bar still fills; the first step of CreateChange activates it.
    completed.object().setActive(false);
    all.append(CreateChange(_contentInProgress->Group(), completed.Group(), completed.Icon())).call([this] {
        // The change has left this panel at alpha 0, which a later show must not find.
        _contentInProgress->Group().setAlpha(1);
        _contentInProgress->object().setActive(false);
    });
}

void Content::AppendNextChapter(engine::Sequence& all, LevelPlace from, LevelPlace to) {
    // The panel shows the new chapter, and a second one in its place the old chapter until that has faded.
    InProgress& before = AddProgress();
    // from.Level + 1 is the value that the animated panel has reached by then, so this one can
    // take its place unnoticed.
    before.Configure({from.Chapter, from.Level + 1});
    before.object().setActive(false);
    _chapterBefore = &before.object();
    // Waits for the bar and the gift: configured any earlier, the panel would lose the old chapter
    // while that is still being animated.
    all.call([this, to] { _contentInProgress->Configure(to); })
        .append(CreateChange(before.Group(), _contentInProgress->Group(), _contentInProgress->Icon()))
        .onEnded([this] {
            if (_chapterBefore) _chapterBefore->destroy();
            _contentInProgress->Group().setAlpha(1);
            _contentInProgress->Icon().setScale(1);
        });
}

}  // namespace quillora::book
