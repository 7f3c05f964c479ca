#pragma once

#include <set>

#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindowSettings.h"
#include "modules/daily_challenge/calendar/window/CalendarBackdrop.h"
#include "modules/daily_challenge/calendar/window/CalendarPlayButton.h"
#include "modules/daily_challenge/calendar/window/StarFlight.h"
#include "ui/framework/controls/tabs/TabBarController.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::daily {

/// The daily challenge's main screen. Before it takes the input it shows what has been won since it was last seen:
/// the star of a day, then the cup of each complete month.
class DailyChallengeCalendarWindow : public ui::AbstractWindowViewController,
                                     public ui::IOpen<DailyChallengeCalendarWindowSettings>,
                                     public ui::IShowAnimation,
                                     public ui::IHideAnimation {
public:
    using Action = std::function<void()>;
    using Page = DailyChallengeCalendarMonthBehaviour;

    std::string ScreenId() const override { return DailyChallengeAnalytics::CalendarScreenId; }
    void Open(const DailyChallengeCalendarWindowSettings& settings) override { _settings = settings; }
    void PlayShow(Action showLogic, Action onComplete) override;
    void PlayHide(Action hideLogic, Action onComplete) override;

    engine::RectTransform& GetPlayButtonRect() const { return _playButton->ButtonRect(); }
    /// None when the list has no view for it.
    Page* GetCurrentMonth() const { return _pager->CurrentPage(); }

protected:
    void OnInit() override;
    void ShowLogic(Action onComplete) override;
    void HideLogic(Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;
    void onRectChanged() override;

private:
    void ConnectMonths();
    void OnCalendarDataChanged();
    void UpdateFlares(bool immediate);

    engine::Routine ShowWhatWasWon(core::DateTime completedDay, Action onComplete);
    engine::Routine HandOverStarAndCups(core::DateTime completedDay, Action onComplete);
    void FlyStar(core::DateTime day);
    engine::Routine HandOverCup(int monthIndex, Action onComplete);
    void OpenCupWindow(engine::Ref<Page> page, core::DateTime month, const Page::Corners& cupCorners);
    void EndCelebration();

    /// The window has the input no more though it stays on top; the back key must not close it meanwhile.
    void SuspendInput();
    void ResumeInput();
    engine::Routine AfterSubscribe();
    void OpenTutorial();
    void OnTabClick(ui::TabBarButtonType tab);
    void OnToastRequest(core::DateTime month, DailyChallengeToastType type);

    engine::Ref<CalendarPager> _pager;
    engine::Ref<CalendarBackdrop> _backdrop;
    engine::Ref<CalendarPlayButton> _playButton;
    engine::Ref<StarFlight> _starFlight;
    engine::Ref<CupToast> _toast;
    engine::Ref<engine::Object> _tabBarRoot;
    engine::Ref<engine::Image> _fadeImage;

    DailyChallengeCalendarWindowSettings _settings;
    engine::Ref<ui::TabBarController> _tabBar;
    engine::Subscription _dataChanged;
    float _pageWidth = 0;
    bool _isLevelCompleted = false;  ///< it is showing the day completed just now
    bool _isCupWindowOpen = false;
    std::set<DailyChallengeToastType> _allowedToasts;  ///< each kind once in a showing
    std::optional<core::DateTime> _pendingToastMonth;
    engine::RoutineHandle _celebration, _handingOver, _afterSubscribe;
    engine::Animation _fade{this};

    REFLECT(DailyChallengeCalendarWindow, (ui::AbstractWindowViewController), _pager, _backdrop, _playButton,
            _starFlight, _toast, _tabBarRoot, _fadeImage)
};

}  // namespace quillora::daily
