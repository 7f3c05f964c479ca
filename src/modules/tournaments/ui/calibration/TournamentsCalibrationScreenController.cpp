/*
 * Runs the screen that counts down the calibration games: fills in their number, reports actions
 * to analytics and passes the player on. Open stores the settings, OnShow fills the text and
 * starts to follow tournament updates, and OnHide stops that. The reference to the tournament can
 * be empty after Open, so later uses check it. A next-frame step in OnSubscribe either leaves the
 * screen or brings up the tutorial.
 */
#include "modules/tournaments/ui/calibration/TournamentsCalibrationScreenController.h"

#include "engine/base/Pattern.h"
#include "engine/motion/Routine.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/ui/ThemeSettingTournaments.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;

namespace {

constexpr std::string_view Opening = "<c_desc_h>", Closing = "</c_desc_h>";

/// As tags have it, such as "1f".
std::string Hex(float share) {
    // Expects 0 to 1, since a larger share would index past the digits. 0.5 gives 127 after
    // truncation, which is 7 * 16 + 15, so "7F".
    constexpr char Digits[] = "0123456789ABCDEF";
    const int byte = static_cast<int>(share * 255);
    return {Digits[byte / 16], Digits[byte % 16]};
}

/// The number of levels stands out from the text around it, which the key's text marks.
std::string GetLabelText(int count) {
    using Key = TournamentsThemeColorsKey;
    const auto& settings = Tournaments().AppInfoProvider().Settings();
    const engine::Color title = ui::ThemeManager::GetColorStatic(Key::tn_title);
    const std::string color = "<color=#" + Hex(title.r) + Hex(title.g) + Hex(title.b) + ">";
    const std::string alpha = "<alpha=#" + Hex(ui::ThemeManager::GetColorStatic(Key::tn_description).a) + ">";

    std::string text =
        widgets::Translate(count == 1 ? settings.CalibrationOneLevelLeftKey : settings.CalibrationManyLevelsLeftKey);
    const auto start = text.find(Opening), end = text.find(Closing);
    // Both tags must be there and in order; otherwise the whole text gets the description's
    // opacity and no colour of its own.
    const bool isMarked = start != std::string::npos && end != std::string::npos && start < end;
    // The text for one level is used as it is; only other counts are filled in.
    const auto filled = [count](const std::string& part) {
        return count == 1 ? part : engine::fillPattern(part, count);
    };
    if (!isMarked) return alpha + widgets::Shaped(filled(text));
    const std::string before = text.substr(0, start);
    // With the opening tag at 1 and the closing one at 12, the marked part starts at 1 + 10 = 11
    // and has 12 - 1 - 10 = 1 character.
    const std::string marked = text.substr(start + Opening.size(), end - start - Opening.size());
    // Shaped parts can't be put together on one line again, so the marked one gets a line of its own. The space keeps
    // its colour there when the label puts the lines in order.
    if (widgets::IsArabic())
        return alpha + widgets::Shaped(before) + "\n " + color + widgets::Shaped(filled(marked)) + "</color>";
    // The alpha is given again after the marked part, so that the rest returns to the
    // description's opacity.
    return alpha + filled(before + color + marked + "</color>" + alpha + text.substr(end + Closing.size()));
}

}  // namespace

// The tournament must be there at this point, as it is read without a check.
void TournamentsCalibrationScreenController::Open(const TournamentUISettings& settings) {
    _settings = settings;
    A::TournamentScreen(settings.Tournament->Name(), A::PopupType::tr_calibration, settings.Placement,
                        settings.Tournament->CalibrationGamesLeft());
}

void TournamentsCalibrationScreenController::OnShow(bool playAnimation, std::function<void()> onComplete) {
    if (_settings.Tournament) {
        _settings.Tournament->Data().SetVisitedTournamentScreen();
        ShowGamesLeft();
    }
    // Held from here until OnHide, so a hidden window does not react to updates.
    _whileShown = {
        Tournaments().TournamentUpdated.subscribe(this, &TournamentsCalibrationScreenController::OnTournamentUpdated)};
    AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
}

void TournamentsCalibrationScreenController::OnHide(bool playAnimation, std::function<void()> onComplete) {
    _whileShown.end();
    AbstractWindowControllerBase::OnHide(playAnimation, std::move(onComplete));
}

void TournamentsCalibrationScreenController::OnSubscribe() {
    View().SubscribeButtons({.Back = [this] { OnBackButton(); },
                             .Info = [this] { OnInfoButton(); },
                             .Play = [this](engine::RectTransform& button) { OnPlayButton(button); }});
    Manager().SetOnEscape([this] { OnBackButton(); });
    const bool isGone = !_settings.Tournament;  // while the window opened
    if (!isGone && Tournaments().UiController().IsTutorialPopUpShown()) return;
    View().start([this, isGone]() -> engine::Routine {
        co_await engine::nextFrame();
        // Input may have gone elsewhere during the frame, and then this window must neither go
        // back nor open the tutorial.
        if (!WantsInput()) co_return;
        if (isGone)
            Manager().Back();
        else
            Tournaments().UiController().ShowTutorialPopUp();
    });
}

void TournamentsCalibrationScreenController::Report(A::CloseAction action) const {
    if (_settings.Tournament)
        A::TournamentScreenAction(_settings.Tournament->Name(), A::PopupType::tr_calibration, action);
}

void TournamentsCalibrationScreenController::ShowGamesLeft() {
    View().SetDescriptionText(GetLabelText(_settings.Tournament->CalibrationGamesLeft()));
}

// Stays open only while there is both a current tournament and the one it was opened for.
// Otherwise it reports close, not back, which sets this apart from the player's own way out.
void TournamentsCalibrationScreenController::OnTournamentUpdated() {
    if (Tournaments().CurrentTournament() && _settings.Tournament) return ShowGamesLeft();
    Report(A::CloseAction::close);
    Manager().Back();
}

void TournamentsCalibrationScreenController::OnBackButton() {
    Report(A::CloseAction::back);
    PlayClick();
    Manager().Back();
}

void TournamentsCalibrationScreenController::OnInfoButton() {
    Report(A::CloseAction::info);
    PlayClick();
    Tournaments().UiController().ShowTutorialPopUp();
}

void TournamentsCalibrationScreenController::OnPlayButton(engine::RectTransform& button) {
    Report(A::CloseAction::play);
    PlayClick();
    // The screen does not close itself here; the sender gets the button's rect with the request.
    Tournaments().Data().AppStateSender->PlayLevelRequested(&button);
}

}  // namespace quillora::tournaments
