#include "modules/daily_challenge/results/ResultServices.h"

#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"
#include "modules/daily_challenge/settings/DailyChallengeSoundController.h"

namespace quillora::daily::results {

namespace {

using SelectedDay = DailyChallengeAnalytics::SelectedDay;

engine::Ref<DailyChallengeController> Controller() {
    return DailyChallengeContext::GetInstance<DailyChallengeController>();
}

engine::Ref<DailyChallengeSoundController> Sound() {
    return DailyChallengeContext::GetInstance<DailyChallengeSoundController>();
}

/// The day that was played, as the events name it.
struct PlayedDay {
    explicit PlayedDay(const DailyChallengeController& controller)
        : LevelId(controller.AppStateSender().LevelId()),
          Date(controller.LastRequestedLevelDate.Date()),
          DaysFromToday(static_cast<int>((Date - DailyChallengeTimeManager::Today()).TotalDays())) {}
    SelectedDay Kind() const { return DaysFromToday == 0 ? SelectedDay::current : SelectedDay::past; }

    std::string LevelId;
    core::DateTime Date;
    int DaysFromToday;
};

}  // namespace

void PlayClick() {
    if (const auto sound = Sound()) sound->PlayClick();
}

void PlayFanfare() {
    if (const auto sound = Sound()) sound->PlaySound(DailyChallengeSoundType::CupScreenAnimation);
}

void AllowAutorotation(bool allow) {
    if (const auto controller = Controller())
        allow ? controller->EnableAutorotation() : controller->DisableAutorotation();
}

bool HasStar(core::DateTime day) {
    return Controller() && IsDayComplete(Controller()->GetProgressForDay(day));
}

bool IsStarNew(core::DateTime day) {
    const auto calendar = DailyChallengeContext::GetInstance<DailyChallengeCalendarDataController>();
    return !calendar || (calendar->IsLevelCompleted && calendar->CurrentLevelDate.Date() == day.Date());
}

void ReportWinScreen(const std::vector<std::string>& widgetNames) {
    if (!Controller()) return;
    const PlayedDay day(*Controller());
    DailyChallengeAnalytics::DailyChallengeWinScreen(widgetNames, day.LevelId, day.Date, day.Kind(), day.DaysFromToday);
}

void ReportLoseScreen(const std::vector<std::string>& widgetNames, int completedPercent) {
    if (!Controller()) return;
    const PlayedDay day(*Controller());
    DailyChallengeAnalytics::DailyChallengeLoseScreen(widgetNames, completedPercent, day.LevelId, day.Date, day.Kind(),
                                                      day.DaysFromToday);
}

}  // namespace quillora::daily::results
