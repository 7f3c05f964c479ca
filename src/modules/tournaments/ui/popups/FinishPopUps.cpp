/*
 * Runs one-button popups from opening to the callback of whoever opened them. Open stores the
 * settings and reports the screen, the button or escape leads to OnActionButton, and once the
 * window is really hidden AfterRealHide hands OnClose on.
 */
#include "modules/tournaments/ui/popups/FinishPopUps.h"

#include "engine/base/WhileAlive.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;

void FinishPopUpBase::Open(const TournamentUISettings& settings) {
    _settings = settings;
    if (settings.Tournament) A::TournamentScreen(settings.Tournament->Name(), AnalyticsPopUpType(), settings.Placement);
}

void FinishPopUpBase::OnSubscribe() {
    const std::function<void()> press = engine::whileAlive(this, [this] { OnActionButton(); });
    _button = _actionButton->onClick.subscribe(this, press);
    Manager().SetOnEscape(press);
}

void FinishPopUpBase::ShowLogic(std::function<void()> onComplete) {
    PlaceAmongCanvases(*_windowCanvas, _settings);
    PopupVcBase::ShowLogic(std::move(onComplete));
}

void FinishPopUpBase::OnActionButton() {
    if (_settings.Tournament)
        A::TournamentScreenAction(_settings.Tournament->Name(), AnalyticsPopUpType(), A::CloseAction::ok);
    PlayClick();
    Manager().Back();
}

void FinishPopUpBase::AfterRealHide() {
    // Emptying _settings first means OnClose is passed on once, and that settings stored by a
    // later Open aren't wiped by this closing.
    CallInNextFrame(std::exchange(_settings, {}).OnClose);
}

void TournamentsCalibrationFinishedPopUpVc::ShowLogic(std::function<void()> onComplete) {
    const auto& app = Tournaments().AppInfoProvider();
    // An empty key leaves the description as it is.
    if (const std::string& key = app.Settings().CalibrationFinishKey; !key.empty()) _description->SetKeyProperty(key);
    FinishPopUpBase::ShowLogic(std::move(onComplete));
}

}  // namespace quillora::tournaments
