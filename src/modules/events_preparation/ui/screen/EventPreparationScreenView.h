/*
 * Holds the parts of the event window and offers them to the controller and the opening
 * animations. The controller configures it and subscribes the buttons, while the animations reach
 * the field, items, particles and panel through the accessors and move them directly. Configure
 * must run before the timer or the sorting is touched, since both depend on the stored settings.
 */
#pragma once

#include "engine/text/Label.h"
#include "modules/events_core/ui/components/CommonEventsThemedStatesButton.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "modules/events_preparation/ui/effects/EventPreparationParticleSystemsContainer.h"
#include "modules/events_preparation/ui/field/EventPreparationField.h"
#include "modules/events_preparation/ui/panel/EventPreparationLevelsPanel.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenSettings.h"
#include "modules/events_preparation/ui/screen/EventPreparationTutorialHand.h"
#include "ui/framework/windows/AbstractWindowView.h"

namespace quillora::preparation {

using ButtonWithThemedSelectionStates = events::CommonEventsThemedStatesButton;

/// The scene, the strip of rewards and the buttons.
class EventPreparationScreenView : public ui::AbstractWindowView {
public:
    // What the three buttons call. The view decides nothing itself; the controller passes in the
    // behaviour each time it takes the controls.
    struct Actions {
        std::function<void()> Back, Info, Play;
    };
    void SubscribeButtons(const Actions& actions);
    // With isCompleted the other title is shown and the action button gets the text for the main
    // screen instead of play.
    void Configure(const EventPreparationScreenSettings& settings, bool isCompleted);
    /// Runs while there is an end to wait for.
    void ConfigureTimer();
    void StopTimer() { _timer->StopTimer(true); }
    // The hand waits 2 before it appears, against 1 on a reward. Only one target is possible at a
    // time, because a hand that is already playing ignores a new start.
    void ShowPlayButtonTutorial() { _tutorialHand->StartAnimation(_actionButton->rect(), 2); }
    void ShowLevelsPanelItemTutorial(engine::RectTransform& item) { _tutorialHand->StartAnimation(item, 1); }
    void HideTutorialHand() { _tutorialHand->StopAnimation(); }
    /// Help, play and the rewards. Their colours change at once until they answer.
    void SetControlsInteractable(bool interactable);

    // The accessors dereference their references without a check, so these parts have to be
    // assigned in the window.
    EventPreparationField& Field() const { return *_field; }
    EventPreparationItemsContainer& ItemsContainer() const { return *_itemsContainer; }
    EventPreparationParticleSystemsContainer& ParticleSystems() const { return *_particleSystemsContainer; }
    EventPreparationLevelsPanel& LevelsPanel() const { return *_levelsPanel; }
    ButtonWithThemedSelectionStates& ActionButton() const { return *_actionButton; }
    /// Lights up what appears.
    const engine::Ref<engine::Material>& SelectedItemMaterial() const { return _selectedItemMaterial; }

    void Init() override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

protected:
    // The subscriptions last only while the window has the input, so SubscribeButtons has to be
    // called again each time it comes back.
    void OnUnsubscribe() override { _buttons.end(); }
    void HideLogic(std::function<void()> onComplete) override;

private:
    void ConfigureSortingOrder();

    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<EventPreparationField> _field;
    engine::Ref<EventPreparationItemsContainer> _itemsContainer;
    engine::Ref<EventPreparationParticleSystemsContainer> _particleSystemsContainer;
    // Exactly one of the two is active after Configure.
    engine::Ref<engine::Object> _title, _titleCompleted;
    engine::Ref<EventPreparationLevelsPanel> _levelsPanel;
    engine::Ref<events::CommonUiTimer> _timer;
    // A plain button, unlike the two below: it has no themed states and isn't locked during
    // animations.
    engine::Ref<engine::Button> _backButton;
    engine::Ref<ButtonWithThemedSelectionStates> _helpButton, _actionButton;
    engine::Ref<engine::Label> _actionButtonText;
    engine::Ref<EventPreparationTutorialHand> _tutorialHand;
    engine::Ref<engine::Material> _selectedItemMaterial;

    // A copy made in Configure. Its Event is empty before that, so ConfigureTimer can't be called
    // earlier.
    EventPreparationScreenSettings _settings;
    // Held as one group, so all three buttons are released together.
    engine::Subscriptions _buttons;

    REFLECT(EventPreparationScreenView, (ui::AbstractWindowView), _windowCanvas, _field, _itemsContainer,
            _particleSystemsContainer, _title, _titleCompleted, _levelsPanel, _timer, _backButton, _helpButton,
            _actionButton, _actionButtonText, _tutorialHand, _selectedItemMaterial)
};

}  // namespace quillora::preparation
