/*
 * Holds the board of the paper plane widget, with its data and its three states. The controller
 * chooses a state through `SelectState`, and the board answers through two events when one of its
 * waits is over. The routines behind those waits, and the one that delays the animation, are
 * stopped when the widget is hidden or unloaded.
 */
#pragma once

#include "engine/motion/Routine.h"
#include "modules/events_paper_plane/ui/IPaperPlaneEvent.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventPlace.h"
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBar.h"
#include "ui/widgets/NimboAbstractWidgetContent.h"

namespace quillora::paper_plane {

struct PaperPlaneTournamentWidgetContentData : widgets::NimboAbstractWidgetContentData {
    explicit PaperPlaneTournamentWidgetContentData(const IPaperPlaneEvent& ev)
        : NimboAbstractWidgetContentData(ev.WidgetId()), Ev(&ev) {}

    // The event is const here, yet it still gives access to its backend and progress, through
    // which the board requests data and marks a multiplier as seen.
    const engine::Ref<const IPaperPlaneEvent> Ev;
};

enum class PaperPlaneTournamentWidgetStateId { Active, NoInternet, Loading };

/// The multipliers and the player's place; or a wait for them, or that there is no connection.
class PaperPlaneTournamentWidgetContent : public widgets::NimboAbstractWidgetContent {
public:
    using StateId = PaperPlaneTournamentWidgetStateId;

    StateId CurrentState() const { return _state; }
    void SelectState(StateId state);

    /// The wait is over, or the connection has gone: time to choose again.
    engine::Event<> RequestStateUpdate;
    /// There is a connection again.
    engine::Event<> Connected;

    float GetContentHeight() const override;
    bool OnInit(std::shared_ptr<widgets::NimboAbstractWidgetContentData> data) override;
    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void ShowLogic() override {}
    // Stops the wait as well as the delayed animation; a wait left running would go on raising
    // events for a hidden board.
    void HideLogic() override { Stop(); }
    void OnUnload() override { Stop(); }
    void OnOrientationChanged() override {}
    void LaunchAnimation(std::function<void()> onComplete) override;

private:
    engine::Routine WaitForAnswer();
    engine::Routine WaitForConnection();
    engine::Routine WaitForActive(std::function<void()> onComplete);
    void PlayAnimation(std::function<void()> onComplete);
    void Stop();

    engine::Ref<engine::Object> _stateActive, _stateLoading, _stateNoInternet;
    engine::Ref<PaperPlaneTournamentProgressBar> _progressBar;
    engine::Ref<PaperPlaneTournamentEventPlace> _place;
    engine::Ref<engine::Label> _header, _description;  ///< without a connection
    // The padding counts twice in the height without a connection, above and below the texts, and
    // the spacing once, between them.
    float _heightActive = 82, _heightLoading = 66, _minHeight = 66, _paddingY = 11, _spacingY = 4;
    float _maxDelayBeforeAnimation = 0.5f;

    std::shared_ptr<PaperPlaneTournamentWidgetContentData> _data;
    // Starting at Loading makes a first `SelectState` with Active count as a change, which sets
    // the bar's index. An animation launched before that waits for it.
    StateId _state = StateId::Loading;
    // Two handles, because `SelectState` stops `_waiting` on every call, while a delayed animation
    // has to live through the very change to Active that it waits for.
    engine::RoutineHandle _waiting, _animation;

    REFLECT(PaperPlaneTournamentWidgetContent, (widgets::NimboAbstractWidgetContent), _stateActive, _stateLoading,
            _stateNoInternet, _progressBar, _place, _header, _description, _heightActive, _heightLoading, _minHeight,
            _paddingY, _spacingY, _maxDelayBeforeAnimation)
};

}  // namespace quillora::paper_plane
