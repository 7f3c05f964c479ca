#pragma once

#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"

namespace quillora::tournaments {

class TournamentEvent;

/// What the banner shows of one tournament. It comes with that tournament's content.
class TournamentsBannerView : public engine::Component {
public:
    void Configure(const TournamentEvent& tournament);
    const std::string& EventId() const { return _eventId; }
    engine::Button& Button() const { return *_button; }

    /// The time runs, or the tournament is over.
    void ShowActive(bool isActive);
    /// The player's score, and whether there is news of the player's place.
    void ShowProgress();
    void StopTimer() { _timer.stop(); }
    virtual std::string GetBannerTypeString() const { return "Default"; }

protected:
    /// The countdown has its text.
    virtual void SetTimerSize() {}

private:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Object> _descriptionAdditional;  ///< beside a description; may be absent
    engine::Ref<engine::Label> _description;             ///< may be absent
    engine::Ref<engine::Object> _timerTextContainer;
    engine::Ref<engine::Label> _timerText;
    engine::Ref<engine::Object> _badgeContainer, _activeState, _finishedState;

    std::string _eventId;
    engine::RoutineHandle _timer;

    REFLECT(TournamentsBannerView, (engine::Component), _button, _descriptionAdditional, _description,
            _timerTextContainer, _timerText, _badgeContainer, _activeState, _finishedState)
};

/// Keeps a countdown within its round banner.
class TournamentBannerTimerSizeFitter : public engine::Component {
public:
    void Apply();

protected:
    void onRectChanged() override;

private:
    float _maxSize = 60;
    engine::Ref<engine::LayoutElement> _rootLayoutElement;
    engine::Ref<engine::Label> _text;
    float _cachedWidth = 0;

    REFLECT(TournamentBannerTimerSizeFitter, (engine::Component), _maxSize, _rootLayoutElement, _text)
};

class TournamentsBannerRoundView : public TournamentsBannerView {
public:
    std::string GetBannerTypeString() const override { return "Round"; }

private:
    void SetTimerSize() override { _timerFitter->Apply(); }

    engine::Ref<TournamentBannerTimerSizeFitter> _timerFitter;

    REFLECT(TournamentsBannerRoundView, (TournamentsBannerView), _timerFitter)
};

}  // namespace quillora::tournaments
