/*
 * Decides whether a tournament popup is due, opens it and arranges what follows its closing.
 * Proceed chooses the handler by type, and the result tells whether a popup was opened. The
 * closing callback travels inside the popup's settings or button handlers, and for an ended event
 * it is wrapped and chained so that medals, avatars and the final clean-up follow one another.
 */
#include "modules/tournaments/ui/popups/PopUpHandlers.h"

#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/event/TournamentsEventController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "modules/tournaments/ui/popups/FinishPopUps.h"
#include "modules/tournaments/ui/popups/TournamentsFinishedWithAwards.h"
#include "platform/support/NimboZendesk.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments::PopUpHandlers {

namespace {

using OnClosed = std::function<void()>;

ui::IWindowsManager& Windows() {
    return *Tournaments().UiController().WindowsManager();
}

int SortingOrder() {
    const auto& app = Tournaments().AppInfoProvider();
    return app.Settings().PopUpSortingOrder;
}

/// What all of them are opened with.
template <class Settings>
Settings SettingsFor(TournamentEvent& tournament, OnClosed onClosed) {
    Settings settings;
    settings.Tournament = &tournament;
    // Names the window that is on top now, so the settings have to be built before the popup is
    // opened.
    if (const auto* top = Windows().GetTop()) settings.Placement = top->ScreenId();
    settings.OnClose = std::move(onClosed);
    // A negative order means that the popup keeps its own sorting; 0 and above override it.
    settings.OverrideSorting = SortingOrder() >= 0;
    settings.SortingOrder = SortingOrder();
    return settings;
}

bool OpenCalibrationPassed(TournamentEvent& tournament, OnClosed onClosed) {
    if (!tournament.IsCalibrated() || !tournament.Data().NeedShowCalibration()) return false;
    // Cleared before opening, so that the next request for the same tournament finds nothing to
    // show.
    tournament.Data().SetNeedShowCalibration(false);
    return Windows().Open<TournamentsCalibrationFinishedPopUpVc>(
        SettingsFor<TournamentUISettings>(tournament, std::move(onClosed)), true);
}

/// The ids of the prizes, each once.
template <class T>
std::vector<std::uint32_t> IdsOf(const std::vector<T>& prizes, std::uint32_t T::* id) {
    std::vector<std::uint32_t> ids;
    // Zero counts as no prize, and the order of first appearance stays: 7, 0, 7, 3 gives 7, 3.
    for (const T& prize : prizes)
        if (prize.*id != 0 && std::ranges::find(ids, prize.*id) == ids.end()) ids.push_back(prize.*id);
    return ids;
}

void OpenAvatars(TournamentEvent& tournament, std::vector<std::uint32_t> avatars, OnClosed onClosed) {
    auto settings = SettingsFor<TournamentAwardsPopUpSettings>(tournament, std::move(onClosed));
    settings.Awards = std::move(avatars);
    // The bundle data is used without a check, so it must be loaded by the time rewards are shown.
    settings.Page = Tournaments().EventController().ResourcesLoader().CurrentBundleData()->AwardPagePrefabAvatar;
    settings.OnAvatarApply = [](std::uint32_t avatarId) { Tournaments().AvatarController().SetAvatar(avatarId); };
    Windows().Open<TournamentsFinishedWithAvatars>(settings, true);
}

/// First the medals, then the avatars.
void OpenRewards(TournamentEvent& tournament, std::vector<std::uint32_t> medals, std::vector<std::uint32_t> avatars,
                 OnClosed onClosed) {
    // Runs when the medals close, which can be much later, so the tournament is held by a Ref and
    // tested. If it is gone, or there are no avatars, the chain still ends with onClosed. That is
    // called unchecked and must not be empty; OpenEventEnded passes its own wrapper.
    const auto goOn = [tournament = engine::Ref(&tournament), avatars = std::move(avatars), onClosed] {
        if (tournament && !avatars.empty())
            OpenAvatars(*tournament, avatars, onClosed);
        else
            onClosed();
    };
    // Reported once for the whole chain, before either popup, which is why OpenAvatars doesn't
    // report it.
    Tournaments().EventController().OnEventEndedPopUpShown();
    // Without medals the avatars open at once. With both, goOn becomes the medals popup's OnClose.
    if (medals.empty()) return goOn();
    auto settings = SettingsFor<TournamentAwardsPopUpSettings>(tournament, goOn);
    settings.Awards = std::move(medals);
    settings.Page = Tournaments().EventController().ResourcesLoader().CurrentBundleData()->AwardPagePrefab;
    Windows().Open<TournamentsFinishedWithMedals>(settings, true);
}

/// Who took part hears of the end, but not much later.
bool IsNextTimePopUpDue(const TournamentEvent& tournament) {
    const auto& app = Tournaments().AppInfoProvider();
    const bool tookPart = tournament.Data().VisitedLeaderboards() || tournament.HasPoints();
    // Measured by server time, so the device clock has no say. With a limit of 3600, a player who
    // took part is told at 3600 seconds after the end but not at 3601; ForceShowFinishPopUp passes
    // over both conditions.
    const std::int64_t sinceEnd = Tournaments().TimeStampController().ServerTimeStamp() - tournament.FinishDate();
    return tournament.ForceShowFinishPopUp || (tookPart && sinceEnd <= app.NextTimePopUpSkipInSeconds);
}

// Tries rewards first, then the next-time popup, and otherwise finishes the event silently. In
// that last case it returns false, and neither OnFinishPopUpClosed nor onClosed is called.
bool OpenEventEnded(TournamentEvent& tournament, OnClosed onClosed) {
    if (!tournament.IsFinished()) return false;
    // The controller learns of the closing before the caller does. Since onClosed may be empty,
    // this wrapper also gives OpenRewards something it can call.
    const auto finish = [onClosed = std::move(onClosed)] {
        Tournaments().EventController().OnFinishPopUpClosed();
        if (onClosed) onClosed();
    };
    auto medals = IdsOf(tournament.Achievements(), &AchievementInfo::AwardResourceId);
    auto avatars = IdsOf(tournament.AchievedAvatars(), &TournamentsAchievementAvatarInfo::Id);
    if (!Tournaments().AvatarController().HasAvatars()) avatars.clear();
    const bool hasRewards = !medals.empty() || !avatars.empty();
    if (tournament.IsCalibrated() && hasRewards) {
        OpenRewards(tournament, std::move(medals), std::move(avatars), finish);
        return true;
    }
    // Asks the tournament and not the filtered lists: a player whose prizes were dropped above,
    // say because avatars are switched off, isn't told of having won nothing.
    if (tournament.IsCalibrated() && !tournament.HasAchievements() && !tournament.HasAchievedAvatars() &&
        IsNextTimePopUpDue(tournament)) {
        Tournaments().EventController().OnEventEndedPopUpShown();
        Windows().Open<TournamentsNextTimePopUpVc>(SettingsFor<TournamentUISettings>(tournament, finish), true);
        return true;
    }
    Tournaments().EventController().FinishEventAndClearFinishData();
    return false;
}

/// A message. Its other button, if it has one, leads to the support.
bool OpenMessage(std::string titleKey, std::string textKey, std::string screenId, std::string supportKey,
                 OnClosed onClosed) {
    // Builds a button handler that closes the message before running the button's own action, so
    // that the action doesn't start beneath it or have its window closed by Back. The caller's
    // onClosed comes last, whichever button was pressed.
    const auto close = [onClosed](const OnClosed& then) {
        return [onClosed, then] {
            PlayClick();
            Windows().Back();
            if (then) then();
            if (onClosed) onClosed();
        };
    };
    // Stays empty without a key, and the message then has just the OK button.
    std::optional<ui::NimboPopupButtonData> support;
    if (!supportKey.empty())
        support = {std::move(supportKey), close([] { Tournaments().Data().Zendesk->ShowHelpCenter(0); })};
    Windows().Open<ui::NimboPopupController>(
        ui::NimboPopupData(std::move(titleKey), std::move(textKey), std::move(screenId),
                           {"tournaments_ok", close(nullptr)}, std::move(support), SortingOrder() >= 0, SortingOrder()),
        true);
    return true;
}

}  // namespace

// The messages open for any tournament and return true; the other types first check its state.
bool Proceed(PopUpType type, TournamentEvent& tournament, std::function<void()> onClosed) {
    switch (type) {
        case PopUpType::CalibrationPassed:
            return OpenCalibrationPassed(tournament, std::move(onClosed));
        case PopUpType::EventEnded:
            return OpenEventEnded(tournament, std::move(onClosed));
        case PopUpType::NoInternet:
            return OpenMessage("tournaments_no_internet_title", "tournaments_no_internet_description",
                               "tournaments_no_internet_pop_up", "", std::move(onClosed));
        // Shares title and screen id with NoInternet and differs in the text.
        case PopUpType::LeaderboardUpdateFail:
            return OpenMessage("tournaments_no_internet_title", "tournaments_no_internet_description_leaderboards",
                               "tournaments_no_internet_pop_up", "", std::move(onClosed));
        case PopUpType::NoEvent:
        case PopUpType::SmthWrong:
            return OpenMessage("tournaments_smth_wrong_popup_title", "tournaments_smth_wrong_popup_text",
                               "tournaments_issue_waiting_results", "tournaments_smth_wrong_popup_button",
                               std::move(onClosed));
    }
    return false;
}

}  // namespace quillora::tournaments::PopUpHandlers
