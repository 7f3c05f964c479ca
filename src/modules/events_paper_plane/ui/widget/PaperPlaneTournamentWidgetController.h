#pragma once

#include "modules/events_core/toolkit/EventTimer.h"
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetContent.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"

namespace quillora::paper_plane {

struct PaperPlaneTournamentWidgetData : widgets::NimboBaseWidgetData {
    PaperPlaneTournamentWidgetData(IPaperPlaneEvent& ev, widgets::NimboWidgetContentDataPair content,
                                   widgets::NimboWidgetButtonData button, widgets::NimboWidgetAnalyticsData analytics);

    const engine::Ref<IPaperPlaneEvent> Ev;
};

/// The header's button leads to the event, or tries the connection again. It may be locked.
class PaperPlaneTournamentWidgetButton : public widgets::NimboWidgetButton {
public:
    /// Before it is initialised.
    void SetEvent(const IPaperPlaneEvent& ev) { _ev = &ev; }
    /// For the content's state.
    void ShowState(std::string_view textKey, bool isLocked);
    void SetLockedState(bool isLocked);

private:
    void UpdateButtonColors() override;

    std::string _textDisabledColorKey, _bgDisabledColorKey;

    engine::Ref<const IPaperPlaneEvent> _ev;
    bool _isLocked = false;

    REFLECT(PaperPlaneTournamentWidgetButton, (widgets::NimboWidgetButton), _textDisabledColorKey, _bgDisabledColorKey)
};

/// The player's place and multiplier after a game. It needs the service's latest word, and says so without it.
class PaperPlaneTournamentWidgetController : public widgets::NimboBaseWidgetController {
public:
    void Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) override;
    bool GetWidgetStateOnShow() const override { return NimboBaseWidgetController::GetWidgetStateOnShow() && IsDue(); }
    void Show() override;
    void Hide() override;

private:
    bool IsDue() const;
    void UpdateState();
    void StartCountdown();
    void OnClick();
    PaperPlaneTournamentWidgetContent& Board() const {
        return static_cast<PaperPlaneTournamentWidgetContent&>(*Content);
    }
    PaperPlaneTournamentWidgetButton& HeadButton() const {
        return static_cast<PaperPlaneTournamentWidgetButton&>(*Button);
    }

    engine::Ref<IPaperPlaneEvent> _ev;
    std::function<void()> _open;  ///< what the button does while there is something to see
    engine::Subscriptions _whileShown;
    events::EventTimer _end;

    REFLECT(PaperPlaneTournamentWidgetController, (widgets::NimboBaseWidgetController))
};

}  // namespace quillora::paper_plane
