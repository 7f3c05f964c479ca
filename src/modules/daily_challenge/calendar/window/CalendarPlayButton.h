#pragma once

#include "modules/daily_challenge/calendar/window/CalendarPager.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"
#include "modules/daily_challenge/cup/CupToast.h"

namespace quillora::daily {

/// Starts the selected day. When its month's puzzles aren't there it has them fetched, waits visibly, and then starts
/// the day or has the game tell why not.
class CalendarPlayButton : public engine::Component {
public:
    void Press();
    /// Only meanwhile does it hear of downloads.
    void Subscribe();
    void Unsubscribe();
    void HideLoadingAnimation();
    /// `positionY` is measured downwards.
    void UpdateLayout(float positionY);

    engine::RectTransform& ButtonRect() const { return _button->rect(); }

protected:
    void onCreated() override;

private:
    void ShowLoadingAnimation();
    engine::Sequence MovePopover(float alpha, float offset) const;
    /// The selected day, while its month is waited for.
    std::optional<core::DateTime> AwaitedDay() const;
    void OnQlrDownloaded(const DailyChallengeBackendFileModel& file, bool success);
    void OnContentUpdated();
    void OnDownloadError(const DailyChallengeNimboPopupData& popup, const core::IFallbackData& failure);
    engine::Routine LosePatience();
    void Fail(core::DateTime day, const DailyChallengeNimboPopupData& popup, const core::IFallbackData* failure);

    engine::Ref<CalendarPager> _pager;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::CanvasGroup> _progressBarGroup, _popover;
    engine::Ref<CupToast> _toast;  ///< while it speaks, the popover doesn't
    /// That of phones is added to the screen's.
    float _widthPhone = -40, _widthTabletPortrait = 490, _widthTabletLandscape = 526;

    bool _isLoadingActive = false;
    engine::RoutineHandle _patience;
    std::vector<engine::Subscription> _downloads;
    engine::Animation _progressBarFade{this}, _popoverMove{this};

    REFLECT(CalendarPlayButton, (engine::Component), _pager, _button, _progressBarGroup, _popover, _toast, _widthPhone,
            _widthTabletPortrait, _widthTabletLandscape)
};

}  // namespace quillora::daily
