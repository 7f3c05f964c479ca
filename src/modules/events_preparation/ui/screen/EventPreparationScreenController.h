#pragma once

#include "modules/events_preparation/ui/screen/EventPreparationScreenAnimation.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::preparation {

/// The screen of one holiday: first it shows what the player has earned since the last visit, then it answers.
class EventPreparationScreenController : public ui::AbstractWindowController<EventPreparationScreenView>,
                                         public ui::IOpen<EventPreparationScreenSettings> {
public:
    static constexpr const char* Id = "ge_screen";

    std::string ScreenId() const override { return Id; }
    void Open(const EventPreparationScreenSettings& settings) override;
    void Unload() override;

protected:
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    IPreparationEvent& Ev() const { return *_settings.Event; }
    /// A won event is told as such once its finish has been.
    void ChooseAnimation();
    void TakeControls();
    void OnStateChanged(stages::RunState state);
    void Report(events::ScreenActionType action) const;

    bool TryOpenTutorialPopup();
    void TryOpenFinishWinPopup();
    void OnInfoButton();
    void OnPlayButton();
    void OnMainButton();
    void OnBackButton();

    EventPreparationScreenSettings _settings;
    bool _isCompletedState = false;
    std::unique_ptr<EventPreparationScreenAnimation> _animation;
    engine::Subscriptions _whileShown;

    REFLECT(EventPreparationScreenController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::preparation
