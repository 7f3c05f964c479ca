/*
 * Lays out the event window from its settings and switches its parts as the visit goes on.
 * Configure fills texts, field, items, sorting and timer in one pass and keeps a copy of the
 * settings, which the later timer and sorting calls read. Locking and unlocking the controls is
 * separate, so that an animation can hold them until it has finished.
 */
#include "modules/events_preparation/ui/screen/EventPreparationScreenView.h"

#include "core/extensions/Dates.h"
#include "core/screen/ScreenUtils.h"
#include "engine/motion/Routine.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::preparation {

void EventPreparationScreenView::Init() {
    // The particles get the canvas's camera before the base class goes on with its own set-up.
    _particleSystemsContainer->Init(_windowCanvas->camera());
    AbstractWindowView::Init();
}

void EventPreparationScreenView::SubscribeButtons(const Actions& actions) {
    _buttons = {_backButton->onClick.subscribe(this, actions.Back), _helpButton->onClick.subscribe(this, actions.Info),
                _actionButton->onClick.subscribe(this, actions.Play)};
}

void EventPreparationScreenView::Configure(const EventPreparationScreenSettings& settings, bool isCompleted) {
    _settings = settings;
    const std::uint32_t eventId = settings.Event->EventId();
    _title->setActive(!isCompleted);
    _titleCompleted->setActive(isCompleted);
    _tutorialHand->object().setActive(false);
    // Switched off for the first state changes; SetControlsInteractable turns it on again along
    // with the controls.
    _helpButton->ChangeStateWithAnimation = _actionButton->ChangeStateWithAnimation = false;
    events::BindToEvent(object(), IPreparationEvent::EventType, eventId);
    _actionButtonText->setText(
        events::EventText(isCompleted ? "um_holiday_main" : "um_holiday_play", IPreparationEvent::EventType, eventId));
    ConfigureSortingOrder();
    if (SafeArea()) SafeArea()->Apply();

    const EventPreparationFieldSettings& field = *settings.FieldSettings;
    // Without tablet settings both sides stay null and the field has only its centre.
    const auto sides = settings.FieldTabletSettings;
    _field->Init({.Center = field.Background(),
                  .LeftSide = sides ? sides->LeftSide() : nullptr,
                  .RightSide = sides ? sides->RightSide() : nullptr,
                  .LandscapeSize = field.LandscapeSize()});
    // Starts from the last level already awarded, not the current one, so that new items are left
    // for the animation to bring in.
    _itemsContainer->Configure({.Items = field.ItemsSettings()->Items(),
                                .Lighting = field.Lighting(),
                                .Sprites = settings.ItemsSpritesSettings},
                               settings.Event->Balance().ItemsAfter(settings.Event->LastAwardedLevelIndex()));
    ConfigureTimer();
}

void EventPreparationScreenView::ConfigureSortingOrder() {
    // A negative order is treated like a missing one, while 0 is a valid place.
    if (const auto order = _settings.SortingOrder; order && *order >= 0) {
        _windowCanvas->setOverrideSorting(true);
        _windowCanvas->setSortingOrder(*order);
        _particleSystemsContainer->ConfigureSortingOrder(*order);
    }
    if (const auto layer = _settings.ParticlesSortingLayer) _particleSystemsContainer->ConfigureSortingLayer(*layer);
    // Read back from the canvas after the override above, so the hand also fits when the window
    // keeps its own order. With a setting of 20 the hand lands on 21.
    _tutorialHand->ConfigureSortingOrder(_windowCanvas->sortingOrder());
}

void EventPreparationScreenView::ConfigureTimer() {
    const auto& saved = _settings.Event->Saved();
    const core::DateTime finish = extensions::FromUnixTimestamp(saved.FinishTime);
    const bool isRunning = saved.State == stages::RunState::Active || saved.State == stages::RunState::Completed;
    // Called again on state changes, so a timer that is already running has to be stopped when the
    // run is over or the finish time has passed.
    if (!isRunning || core::VTime::Now() >= finish) return StopTimer();
    _timer->Initialize(IPreparationEvent::EventType, _settings.Event->EventId(),
                       {"um_holiday_timer_d", "um_holiday_timer_h", "um_holiday_timer_m", "um_holiday_timer_s"});
    _timer->StartTimer({.Finish = finish});
}

void EventPreparationScreenView::SetControlsInteractable(bool interactable) {
    // The back button isn't among these, so the player can leave while an animation holds the
    // rest.
    for (const auto& button : {_helpButton, _actionButton}) {
        // Set before the state changes, because it decides how that change looks: locking is
        // immediate, unlocking is animated.
        button->ChangeStateWithAnimation = interactable;
        button->setInteractable(interactable);
    }
    _levelsPanel->SetItemsInteractable(interactable);
}

void EventPreparationScreenView::HideLogic(std::function<void()> onComplete) {
    // The panel's animations are stopped before the hiding starts, so they don't go on during it.
    _levelsPanel->StopAnimations();
    AbstractWindowView::HideLogic(std::move(onComplete));
}

void EventPreparationScreenView::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowView::OnOrientationChanged(orientation);
    // Only tablets are laid out anew, and only while the window is active.
    if (!core::ScreenUtils::IsTablet() || !object().activeInHierarchy()) return;
    start([this]() -> engine::Routine {
        co_await engine::nextFrame();  // by then everything around has its new size
        _levelsPanel->OnOrientationChanged();
        _field->ConfigureFieldLayout();
        _itemsContainer->OnOrientationChanged();
    });
}

}  // namespace quillora::preparation
