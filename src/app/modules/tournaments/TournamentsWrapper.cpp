/*
 * Decides when the tournaments may start, and answers the game's questions about the current one.
 * `Initialize` stores the data and sets up the triggers; each of them leads to `TryStart`, which
 * starts the controller once its conditions hold. Queries return false while there is no current
 * tournament.
 */
#include "app/modules/tournaments/TournamentsWrapper.h"

#include "core/time/VTime.h"
#include "modules/tournaments/backend/TournamentsBackendController.h"
#include "modules/tournaments/event/TournamentEvent.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "modules/tournaments/ui/banner/TournamentsBanner.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "shell/scenes/SceneHelper.h"

namespace quillora::app {

void TournamentsWrapper::Initialize(tournaments::TournamentsInitializationData data,
                                    engine::Ref<tournaments::TournamentsSettings> settings) {
    // Stored first, since the subscriptions and `TryStart` read both members.
    _data = std::move(data);
    _tournamentsSettings = std::move(settings);
    // Each new session tries again, because enough days may have passed since the last attempt.
    _data->AppController->SessionStateChanged().subscribe(this, [this](platform::NimboSessionState state) {
        if (state == platform::NimboSessionState::started) TryStart();
    });
    // If the experiments are ready, there is no event to wait for; otherwise their event makes the
    // attempt.
    if (_data->AbController->IsInitialized()) return TryStart();
    _data->AbController->Initialized().subscribe(this, [this](core::IVInitialize&) { TryStart(); });
}

void TournamentsWrapper::TryStart() {
    // `Enabled()` comes first, so that later triggers don't initialize a running controller again.
    if (!Enabled() && _data->AbController->IsInitialized() && SatisfyDaysCondition())
        _controller.Initialize(*_data, _tournamentsSettings);
}

bool TournamentsWrapper::SatisfyDaysCondition() const {
    const core::DateTime installDay = _data->AppController->InstallDate().ToLocalTime().Date();
    // Counts calendar days, not full periods of 24 hours: an install at 23:50 is one day old at
    // 00:10. Both sides are cut to their dates for that.
    return (core::VTime::Now().Date() - installDay).TotalDays() >= DaysToParticipate;
}

bool TournamentsWrapper::HasActiveAndVisibleTournament() const {
    const tournaments::TournamentEvent* tournament = _controller.CurrentTournament();
    // A pending or silent tournament counts as not visible.
    return tournament && !tournament->Silent() && tournament->State() != tournaments::TournamentState::Pending;
}

ui::BannerBase& TournamentsWrapper::CreateBanner(engine::Object& parent) {
    engine::Object& banner = engine::Object::create("TournamentsBanner", &parent);
    // The new object takes up the whole of its parent.
    banner.rect().fillParent();
    return banner.add<tournaments::TournamentsBanner>();
}
void TournamentsWrapper::AllowBanner(ui::BannerBase& banner) {
    // The cast isn't checked, so the banner must be one that `CreateBanner` made. The same goes
    // for `BannerFocusChanged`.
    static_cast<tournaments::TournamentsBanner&>(banner).Allow();
}
void TournamentsWrapper::BannerFocusChanged(ui::BannerBase& banner, bool isFocus) {
    static_cast<tournaments::TournamentsBanner&>(banner).SetInView(isFocus);
}

bool TournamentsWrapper::HasAchievements() const {
    const tournaments::TournamentEvent* tournament = _controller.CurrentTournament();
    return tournament && tournament->HasAchievements();
}

bool TournamentsWrapper::AwaitsResult() const {
    const tournaments::TournamentEvent* tournament = _controller.CurrentTournament();
    // `State()` and `IsFinished()` are separate: the result is awaited when the state is Finished
    // but the event isn't yet marked so. The player must also be calibrated and have points, and a
    // backend request must be under way.
    return tournament && tournament->State() == tournaments::TournamentState::Finished && !tournament->IsFinished() &&
           tournament->IsCalibrated() && tournament->HasPoints() && !tournament->Silent() &&
           _controller.BackendController().HasActiveRequest();
}

void TournamentsWrapper::OpenLeaderboard(std::function<void()> completed, ui::WindowTransition transition) {
    using enum shell::ProjectScenes;
    // Captures a reference to the wrapper and not a bare `this`, since the scene load may take a
    // while.
    const auto open = [self = engine::Ref(this), completed = std::move(completed), transition = std::move(transition)] {
        if (self && self->Enabled()) self->_controller.UiController().OpenLeaderboardWithClientTransition(transition);
        // Called even if no leaderboard was opened, so a caller that waits for it can go on. It
        // follows the opening, not the closing, of the window.
        if (completed) completed();
    };
    // In the menu all this happens before the method returns; elsewhere it waits for the scene.
    if (shell::SceneHelper::CurrentScene() == Menu) return open();
    shell::SceneHelper::LoadSceneAsync(Menu, open);
}

}  // namespace quillora::app
