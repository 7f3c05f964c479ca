/*
 * Holds the fixed values of the daily challenge: keys of texts, names of files, timings and
 * curves. The data members are static constexpr and so inline, which means that this header is
 * enough and no object is needed; the nested structs only group names. IsDayComplete is the one
 * piece of logic and takes its tolerance from here. Values repeated elsewhere are not tied
 * together: 0.975 is also the default limit of ProgressRing, which a change here does not reach.
 */
#pragma once

#include <cmath>

#include "engine/motion/Ease.h"

namespace quillora::daily {

/// Durations are seconds, lengths are canvas units.
struct Constants {
    // The version is text, so it cannot be ordered as it stands: "3.1.10" sorts before "3.1.4".
    // PackageName repeats the end of PackageId.
    static constexpr char PackageVersion[] = "3.1.4", PackageId[] = "com.quillora.dailychallenge",
                          PackageName[] = "dailychallenge";
    // Bare names, without a folder or an extension.
    static constexpr char ModuleDataFile[] = "ModuleData", CacheManagerDataFile[] = "CacheManagerData",
                          ResourcesManagerDataFile[] = "ResourcesManagerData";
    static constexpr char StreamingPacksFolder[] = "Quillora";
    // Slack for rounding: 0.9999995 counts as 1, 0.99999 does not.
    static constexpr float Epsilon = 1e-6f;

    // Reminders.
    static constexpr int NotificationsCount = 7, NotificationsMinHour = 10, NotificationsMaxHour = 22,
                         NotificationsPreferredHours = 18, NotificationsPreferredMinutes = 58;
    static constexpr char NotificationTitle[] = "dc_notification_title", NotificationBody[] = "dc_notification_body",
                          NotificationLargeIconName[] = "dcnot";

    // Keys of texts; {0} is a month's number in two digits.
    static constexpr char BannerPlay[] = "dc_banner_play", BannerContinue[] = "dc_banner_continue",
                          BannerCompleted[] = "dc_banner_completed";
    // March gives "month_03_day". DayShort has no such place and ends in an underscore: it is the
    // start of a key.
    static constexpr char MonthForBannerAndWinScreen[] = "month_{0}_day", MonthForCalendar[] = "month_{0}_year",
                          MonthForCupScreen[] = "month_{0}_year_in_sentence", DayShort[] = "dc_short_";
    static constexpr char WinDescription[] = "dc_complete_no_reward", CupDescription[] = "dc_complete_reward",
                          LoseScreenProgressTitle[] = "dc_losescreen_title";
    // Two titles but four descriptions: the cup's screen has descriptions of its own and no title.
    static constexpr char ToastTitleError[] = "dc_toast_title", ToastTitleOffline[] = "dc_toast_offline_title",
                          ToastDescriptionError[] = "dc_toast_description",
                          ToastDescriptionOffline[] = "dc_toast_offline_description",
                          ToastCupScreenDescriptionError[] = "dc_win_toast_description",
                          ToastCupScreenDescriptionOffline[] = "dc_win_toast_offline_description";
    // PopupButtonOk holds the same key as TutorialDone below, so a new wording of that text shows
    // in both places.
    static constexpr char NoInternetPopupTitle[] = "dc_no_internet_popup_title",
                          NoInternetPopupText[] = "dc_no_internet_popup_text",
                          DatePopupTitle[] = "um_date_and_time_popup_title",
                          DatePopupText[] = "um_date_and_time_popup_text",
                          SmthWrongPopupTitle[] = "dc_smth_wrong_popup_title",
                          SmthWrongPopupText[] = "dc_smth_wrong_popup_text",
                          SmthWrongPopupButton[] = "um_smth_wrong_popup_button", PopupButtonOk[] = "dc_tutorial_ok";
    struct Localization {
        static constexpr char TutorialTitle[] = "dc_tutorial_title", TutorialNext[] = "dc_tutorial_continue",
                              TutorialDone[] = "dc_tutorial_ok";
    };

    // What isn't complete never looks full.
    static constexpr float ProgressBarMaxProgressValue = 0.975f, BannerProgressBarMaxProgressValue = 0.95f,
                           BannerContentProgressBarMinProgressValue = 0.95f,
                           BannerContentProgressBarMaxProgressValue = 0.95f;

    // The cup's window.
    static constexpr float CupShowBackFadeDuration = 0.4f, CupShowCupMovingDuration = 0.6f,
                           CupShowScreenElementsMovingDuration = 0.6f, CupShowScreenElementsMovingDelay = 0.4f,
                           CupShowAnimationDuration = 0.4f, ParticlesDuration = 3.5f, ParticlesHideDuration = 1;
    // Slow at both ends: after a quarter of the time it has covered 4 * 0.25^3, about 6% of the
    // way.
    static constexpr engine::Ease CupShowAnimationEase = engine::inOutCubic;

    // The star's flight into its day.
    static constexpr engine::Ease StarFlyAnimationEase = engine::inSine, StarFlyMiddleAnimationEase = engine::outCubic;
    // Of the two curves above, inSine gathers speed and outCubic loses it: at half time they have
    // covered about 29% and 88%.
    static constexpr float StarFlyAnimationDuration = 0.6f, StarFlyMiddleAnimationDuration = 0.2f,
                           StarFlyBackResizeDuration = 0.6f, StarFlyBackHideDuration = 0.6f;

    // The calendar.
    static constexpr float PopoverShowDuration = 0.3f, PopoverShowDelay = 1, PopoverPositionOffset = 16;
    static constexpr float DayShowAnimationDelay = 0.005f, DayShowAnimationDuration = 0.8f,
                           DaySelectedDayFadeDuration = 0.2f;
    // The first two are equal but separate, so changing one leaves the other behind.
    static constexpr float CalendarPagesMovingDuration = 0.2f, CalendarPagesMovingTweenDuration = 0.2f,
                           CalendarShowHideFadeDuration = 0.1f;
    static constexpr float CalendarFlaresForLockedMonths = 0.5f, CalendarFlaresForUnlockedMonths = 1;  ///< alpha
    // A ratio, not a length: 16:9, about 1.78, lies just under it, 19.5:9, about 2.17, above.
    static constexpr float ShortDaysAspectLimit = 1.8f;

    // The result screens.
    static constexpr float WinScreenHideDuration = 0.4f, WinScreenHidePauseDuration = 0.8f,
                           WinScreenShowFadeDuration = 0.6f, WinScreenWidgetsShowDelay = 0.6f,
                           WinScreenWidgetsShowOffset = 24, WinScreenWidgetsShowDuration = 0.3f,
                           WinScreenWidgetsShowPause = 0.2f, WinScreenTabletWidgetWidth = 375;

    // What stands in for a cup's picture.
    static constexpr int PlaceholderAnimationIterationCount = 5;
    // 375 units in 1.2 s make 312.5 a second; change distance and duration together to keep that
    // pace.
    static constexpr float PlaceholderToCupTransitionDuration = 0.3f, PlaceholderShowDuration = 0.3f,
                           PlaceholderMoveDuration = 1.2f, PlaceholderMoveDistance = 375;
    // The offset is a length among durations. Where y grows upwards, as in TutorialPopupScaler, a
    // negative one leads down.
    static constexpr float ToastRequestWithoutInternetShowDelay = 0.3f, ToastShowingDuration = 5, ToastTopOffset = -10;

    // The control points of the CSS "ease" curve. Their heights stay between 0 and 1, so it never
    // overshoots, unlike the popups' ShowCurve.
    struct Ui {
        static constexpr engine::Ease DefaultCurve = engine::bezier(0.25f, 0.1f, 0.25f, 1);
    };
    // A relative path without a leading slash, so the address before it has to bring one.
    struct Backend {
        static constexpr char GetContentRequest[] = "api/v1/dc-content";
    };
    // The folder repeats StreamingPacksFolder and PackageId as plain text, so a change to those
    // leaves this path as it is.
    struct Legacy {
        static constexpr char DataKey[] = "DailyChallengeCacheManager.Data",
                              LegacyDataFolder[] = "Quillora/com.quillora.dailychallenge";
    };
};

// The difference counts on both sides of 1, so 1.5 is not complete either, and neither is NaN,
// which fails the comparison.
inline bool IsDayComplete(float progress) {
    return std::abs(1 - progress) < Constants::Epsilon;
}

}  // namespace quillora::daily
